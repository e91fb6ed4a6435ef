import { bool, integer, jsonRecord, text } from '@/plugins/base_kit/base/utils/jsonRecord.ts'

/** An option of a choice, or a piece to put in order. */
export class ProcessMaterialItemOptionItemModel extends jsonRecord({
  id: text,
  text,
  /** It is a right answer. */
  answer: bool,
  seq: integer,
  selected: bool,
  fileUrl: text,
  /** The value of a `ProcessSelectFileTypeEnum`. */
  fileType: integer,
  /** The place of a piece among all. */
  optionIndex: integer,
  isPlaying: bool,
  optionType: text,
}) {
  /** The source of the choice to which it belongs: a question may show several, before and after it is answered. */
  choice: string | null = null
}
