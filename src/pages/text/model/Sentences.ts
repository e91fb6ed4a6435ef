import { CacheExtension } from '@/common/base/CacheExtension.ts'
import { OralEvaluatedQuestionItemBaseV2 } from '@/common/evaluate/OralEvaluatedQuestionItemBaseV2.ts'
import { SSOralEvaluateConfigV2 } from '@/common/evaluate/SSOralEvaluateConfigV2.ts'
import { VLOralEvaluateTaskV2 } from '@/common/evaluate/VLOralEvaluateTaskV2.ts'
import { VLAliYunOssURLsItemMixin } from '@/common/tools/VLAliYunOssURLsItemMixin.ts'
import { TextPracticeType } from '@/pages/enum/TextPracticeType.ts'
import { VLDuration } from '@/plugins/base_kit/base/extension/VLDuration.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { bool, integer, jsonRecord, lenientDecimal, text } from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import { TextSpanUtils } from '@/plugins/base_ui/widgets/textspan/TextSpanUtils.tsx'

const { word, predBySound, sentBySound, wordSoundmarkBySound } = SSOralEvaluateConfigV2

interface Way {
  configOf(text: string): SSOralEvaluateConfigV2
  /** How much longer than the sound a recording may take, and its longest time in seconds. */
  factor: number
  longest: number
}

/** How a sentence is scored, by its evaluating type. */
const ways: Record<number, Way> = {
  2: { configOf: each => word(each), factor: 1.5, longest: 20 },
  3: { configOf: predBySound, factor: 2, longest: 300 },
  6: {
    configOf: each => wordSoundmarkBySound(VLString.phonemeMapping(each.replace(/[[\]/]/g, ''))),
    factor: 1.5,
    longest: 20,
  },
}
const asSentence: Way = { configOf: sentBySound, factor: 3, longest: 40 }
const shortest = 5
/** The length of a sentence that does not tell its times. */
const usualLength = 25

const Base = VLAliYunOssURLsItemMixin(CacheExtension(OralEvaluatedQuestionItemBaseV2))

/** A sentence of a text, with its place in the text's sound in seconds. */
export class Sentences extends jsonRecord(
  {
    id: text,
    materialId: text,
    paragraphId: text,
    sectionBeginTime: { ...lenientDecimal, readFrom: ['sectionBeginTime', 'beginTime'] },
    sectionEndTime: { ...lenientDecimal, readFrom: ['sectionEndTime', 'endTime'] },
    originalText: { ...text, readFrom: ['originalText', 'audioTxt'] },
    translatedText: { ...text, readFrom: ['translatedText', 'translate'] },
    dialogue: text,
    remark: text,
    /** The longest time to record that the teacher has set, in seconds. */
    assignOralEvaluateTime: integer,
    evaluatingType: { ...integer, readFrom: ['evaluatingType', 'evalType'] },
    /** Whether the sentence of a listening material is there to be read after. */
    audioEval: bool,
  },
  {},
  Base,
) {
  get sectionBeginTimeDuration(): number {
    return VLDuration.seconds(this.sectionBeginTime ?? 0)
  }

  get sectionEndTimeDuration(): number {
    return VLDuration.seconds(this.sectionEndTime ?? 0)
  }

  /** In seconds. */
  get audioDuration(): number {
    const length = (this.sectionEndTime ?? 0) - (this.sectionBeginTime ?? 0)
    return length > 0 ? length : usualLength
  }

  /** The longest time to record that the length of the sentence gives, in seconds. */
  get oralEvaluateTime(): number {
    const { factor, longest } = this.way
    return Math.max(shortest, Math.min(longest, factor * this.audioDuration))
  }

  override createOralEvaluateTask(): VLOralEvaluateTaskV2 | null {
    const { originalText, assignOralEvaluateTime, engineType, id } = this
    if (!originalText) return null
    const spoken = TextSpanUtils.convertRemoveLabel(originalText, { removeRt: true, isOriginalText: true })
    const isAssigned = assignOralEvaluateTime !== null && assignOralEvaluateTime > 0
    const seconds = isAssigned ? assignOralEvaluateTime : this.oralEvaluateTime
    return new VLOralEvaluateTaskV2(
      engineType,
      id ?? '',
      this.way.configOf(spoken),
      VLDuration.seconds(seconds),
    )
  }

  /** Where the answer to the sentence is kept. */
  cacheKey(extra: string | null, practiceType: TextPracticeType): string {
    const part = VLString.isNotEmpty(extra) ? `-${extra}` : ''
    return `TheText_Sentence_${this.userId}_${practiceType.value}${part}-${this.id}`
  }

  override ossURLsItemItemId(extra?: string | null): string {
    const key = this.cacheKey(null, TextPracticeType.fullReading)
    return extra ? `${key}-${extra}` : key
  }

  private get way(): Way {
    return ways[this.evaluatingType ?? 0] ?? asSentence
  }
}
