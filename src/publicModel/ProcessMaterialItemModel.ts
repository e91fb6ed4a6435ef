import {
  bool,
  type Field,
  forgiving,
  integer,
  jsonRecord,
  text,
} from '@/plugins/base_kit/base/utils/jsonRecord.ts'

/** Also comes as a text. */
const lenientInteger: Field<number> = {
  read(value, key) {
    if (typeof value !== 'string') return integer.read(value, key)
    return /^[+-]?\d+$/.test(value) ? Number(value) : null
  },
}

/** Something that a question of the phonetic practice shows. Kinds are values of the enumerations of that name. */
export class ProcessMaterialItemModel extends jsonRecord(
  forgiving({
    processMaterialType: integer,
    /** The JSON text of the source where the material is a choice or pieces to put in order. */
    showText: text,
    mediaUrl: text,
    showType: integer,
    isPlayingAudio: bool,
    answerData: text,
    isRefText: bool,
    templateMaterialId: text,
    textType: integer,
    /** 1 for the one that shows a recorded answer with its scores. */
    answerMaterialType: lenientInteger,
    answerTypeId: lenientInteger,
  }),
) {}
