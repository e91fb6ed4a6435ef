import { evaluateUserId } from '@/common/evaluate/evaluateUserId.ts'
import { SSOralEvaluateConfigV2 } from '@/common/evaluate/SSOralEvaluateConfigV2.ts'
import { VLOralEvaluateTaskV2 } from '@/common/evaluate/VLOralEvaluateTaskV2.ts'
import { VLDuration } from '@/plugins/base_kit/base/extension/VLDuration.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import type { EngineType } from '@/plugins/evaluate/EngineType.ts'
import { OralType } from '@/plugins/evaluate/OralType.ts'

interface SpokenWord {
  id: string | null
  name: string | null
  engineType: EngineType
}

/** The task in which the pupil reads the word aloud, for at most so many seconds. Null for a word without a name. */
export function createWordTask(
  { id, name, engineType }: SpokenWord,
  seconds: number,
): VLOralEvaluateTaskV2 | null {
  if (!VLString.isNotEmpty(name)) return null
  const config = SSOralEvaluateConfigV2.of(OralType.word, engineType, name, evaluateUserId())
  return new VLOralEvaluateTaskV2(engineType, id ?? '', config, VLDuration.seconds(seconds))
}
