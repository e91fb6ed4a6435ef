import type { JsonMap } from '@/platform/json.ts'
import { filledText } from '@/plugins/base_kit/base/utils/filledText.ts'
import { OralEvaluateTaskStatusDataV2 } from './OralEvaluateTaskStatusDataV2.ts'

export const evaluationFailed = '评测失败，请重试'

const failure = (text: unknown) =>
  new OralEvaluateTaskStatusDataV2('EvaluateFailure', filledText(text) ?? evaluationFailed)

const readers = new Map<unknown, (args: JsonMap) => OralEvaluateTaskStatusDataV2>([
  [
    'recording',
    ({ volume }) => new OralEvaluateTaskStatusDataV2('Recording', typeof volume === 'number' ? volume : 0),
  ],
  ['evaluating', () => new OralEvaluateTaskStatusDataV2('Evaluating')],
  ['cancel', () => new OralEvaluateTaskStatusDataV2('Cancelled')],
  // A success without a result that can be read has no score to show: the pupil is to read again.
  [
    'success',
    ({ result }) => {
      const success = new OralEvaluateTaskStatusDataV2('EvaluateSuccess', result)
      return success.lastEvaluatedItem ? success : failure(null)
    },
  ],
  ['failure', ({ errorMsg }) => failure(errorMsg)],
])

/** The status that the host reports of a task, null for one that the module does not know. */
export const readHostStatus = (args: JsonMap): OralEvaluateTaskStatusDataV2 | null =>
  readers.get(args.status)?.(args) ?? null
