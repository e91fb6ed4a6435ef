import { OralEvaluateQuestionBaseV2 } from '@/common/evaluate/OralEvaluateQuestionBaseV2.ts'
import type { VLOralEvaluateTaskV2 } from '@/common/evaluate/VLOralEvaluateTaskV2.ts'
import { StringUtils } from '@/common/utils/StringUtils.ts'
import { WordMaterial } from '@/pages/enum/WordMaterial.ts'
import type { JsonMap } from '@/platform/json.ts'
import {
  integer,
  jsonRecord,
  orNull,
  record,
  text,
  wholeList,
} from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import { EngineType } from '@/plugins/evaluate/EngineType.ts'
import { createWordTask } from '../utils/createWordTask.ts'
import { SyllableJsonVo } from './SyllableJsonVo.ts'
import { TitleType } from './TitleType.ts'

/** In seconds. */
const usualEvaluateTime = 10

const fields = {
  antonyms: text,
  /** The question that shows the meaning and offers words. */
  chooseWordTitleType: record(TitleType),
  comparativeTrans: text,
  /** This and the other lists are JSON texts. */
  conllinsList: text,
  createAt: text,
  creator: text,
  derivative: text,
  discriminateList: text,
  enPronunciation: text,
  enPronunciationMd5: text,
  enSoundMark: { ...text, readFrom: ['enSoundMark', 'enSoundmark'] },
  groupsList: text,
  id: text,
  /** "1" for a word in the pupil's own book of strange words. */
  isStrangeWord: text,
  name: text,
  paraphrase: text,
  pastParticipleTrans: text,
  pastSenceTrans: text,
  pluralTrans: text,
  presentParticipleTrans: text,
  proficiency: text,
  rootsList: text,
  state: text,
  superlativeTrans: text,
  synonym: text,
  synonymsList: text,
  thirdSingularTrans: text,
  /** The question that shows or plays the word and offers meanings. */
  titleType: record(TitleType),
  translate: text,
  updateAt: text,
  updator: text,
  usaPronunciation: text,
  usaPronunciationMd5: text,
  usaSoundMark: { ...text, readFrom: ['usaSoundMark', 'usaSoundmark'] },
  /** A `WordMaterial`. */
  materialType: integer,
  textBookParaphrase: text,
  standardParaphrase: text,
  syllableJsonVo: orNull(record(SyllableJsonVo)),
  /** 0 for a word that is taught with its American sounds, any other number for British ones. */
  type: { read: StringUtils.readInt, absent: () => 0, initial: () => 1 },
  /** The longest time to read the word aloud, in seconds. Not written. */
  oralEvaluateTime: integer,
}

/** A word or a phrase of the dictionary, with what has become of it in the practice under way. */
export class WordDetailsModel extends jsonRecord(fields, {}, OralEvaluateQuestionBaseV2) {
  /** Answered in the present round, or read aloud with a score. */
  isDone = false
  score: number | null = null
  /** Whether the last answer was right. */
  answer = false
  wrongNum = 0
  /** Answered or read at least once. */
  isAnswered = false
  private ownEngine = EngineType.sound

  /** Null unless the value is a list of whole words. */
  static fromJsonList(value: unknown): WordDetailsModel[] | null {
    return wholeList(WordDetailsModel, value)
  }

  get isPhrase(): boolean {
    return this.materialType === WordMaterial.phrase
  }

  override toJson(): JsonMap {
    const { oralEvaluateTime: _, ...json } = super.toJson()
    return json
  }

  override get engineType(): EngineType {
    return this.ownEngine
  }

  /** To be set before the task is first asked for: a task that is there stays as it is. */
  override set engineType(engine: EngineType) {
    this.ownEngine = engine
  }

  override createOralEvaluateTask(): VLOralEvaluateTaskV2 | null {
    const { oralEvaluateTime } = this
    const isLimited = oralEvaluateTime !== null && oralEvaluateTime >= 1
    return createWordTask(this, isLimited ? oralEvaluateTime : usualEvaluateTime)
  }
}
