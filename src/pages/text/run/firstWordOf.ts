import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { TextSpanUtils } from '@/plugins/base_ui/widgets/textspan/TextSpanUtils.tsx'

/** The word with which a marked-up sentence begins as it is written, with its punctuation. */
export function firstWordOf(sentence: string | null): string {
  const written = TextSpanUtils.convertRemoveLabel(VLString.setPhones(sentence ?? ''), {
    removeRt: true,
    isOriginalText: true,
    returnRef: false,
  })
  return written.trimStart().split(' ')[0] ?? ''
}
