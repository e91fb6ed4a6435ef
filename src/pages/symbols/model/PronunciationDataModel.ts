import { integer, jsonRecord, list, text } from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import { AlphabetList } from './AlphabetList.ts'

/** One phonetic symbol with the letters that write its sound. */
export class PronunciationDataModel extends jsonRecord({
  id: text,
  /** The symbol as it is written. */
  name: text,
  /** How it sounds. */
  url: text,
  fileUrl: text,
  phoneme: text,
  videoUrl: text,
  /** How the sound is made. */
  description: text,
  tips: text,
  /** The value of a `PronunTypeEnum`. */
  type: integer,
  audioUrl: text,
  score: text,
  /** A JSON text: what the pupil has practised last, as a list of `SymbolsAnswerInfoModel`. */
  info: text,
  alphabetList: list(AlphabetList),
}) {}
