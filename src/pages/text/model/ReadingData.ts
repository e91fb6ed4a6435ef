import { OralEvaluateQuestionBaseV2 } from '@/common/evaluate/OralEvaluateQuestionBaseV2.ts'
import { SSOralEvaluateConfigV2 } from '@/common/evaluate/SSOralEvaluateConfigV2.ts'
import { VLOralEvaluateTaskV2 } from '@/common/evaluate/VLOralEvaluateTaskV2.ts'
import { VLAliYunOssURLsItemMixin } from '@/common/tools/VLAliYunOssURLsItemMixin.ts'
import type { TextPracticeType } from '@/pages/enum/TextPracticeType.ts'
import { decodeText } from '@/platform/decodeText.ts'
import { VLDuration } from '@/plugins/base_kit/base/extension/VLDuration.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import {
  decimal,
  type Field,
  integer,
  jsonRecord,
  list,
  text,
} from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import { VLLog } from '@/plugins/base_kit/VLLog.ts'
import { OralType } from '@/plugins/evaluate/OralType.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { Paragraphs } from './Paragraphs.ts'
import { Sentences } from './Sentences.ts'

/** The longest recording, in seconds. */
const longest = 300

const sentences: Field<Sentences[]> = {
  ...list(Sentences),
  absent: (key, { libContent }) => sentencesOfLibrary(key, libContent),
}

/** Some texts carry their sentences as a JSON text. Without them they can still be read as a whole. */
function sentencesOfLibrary(key: string, libContent: unknown): Sentences[] | null {
  if (typeof libContent !== 'string') return null
  try {
    const found: unknown = decodeText(libContent)
    return Array.isArray(found) ? sentences.read(found, key) : null
  } catch (error) {
    VLLog.w('ReadingData', `libContent: ${error}`)
    return null
  }
}

/** Pupils see and read a text without the marks between its sentences. */
export const withoutMarks = (marked: string | null): string => (marked ?? '').replaceAll('#', '')

/** A text to be read aloud. */
export class ReadingData extends jsonRecord(
  {
    id: text,
    subjectId: text,
    name: text,
    shortName: text,
    materialType: decimal,
    /** Read aloud where there is no `originalText`. */
    content: text,
    topic: text,
    audioUrl: text,
    /** In seconds. */
    audioDuration: decimal,
    /** With markup, and "#" between sentences. */
    originalText: text,
    translatedText: { ...text, readFrom: ['translatedText', 'translate'] },
    /** One piece for each sentence, with "#" between them. */
    originalTextV2: text,
    translatedTextV2: text,
    gradeId: text,
    author: text,
    dynasty: text,
    finishNum: integer,
    totalNum: integer,
    paragraphs: list(Paragraphs),
    sentences,
    /** What the pupil has entered for a contest. */
    activityWorksId: text,
    studentCount: integer,
    libContent: text,
    seq: integer,
  },
  {},
  VLAliYunOssURLsItemMixin(OralEvaluateQuestionBaseV2),
) {
  /** The text as if nobody had read it yet, with the same paragraphs and sentences. */
  copyWith(): ReadingData {
    const copy = new ReadingData()
    for (const key of Object.keys({ ...this.toJson(), paragraphs: null, sentences: null })) {
      Reflect.set(copy, key, Reflect.get(this, key))
    }
    return copy
  }

  /** What is read aloud, with markup. */
  get readText(): string {
    return withoutMarks(this.originalText ?? this.content).trim()
  }

  /** Where the text's own sound ends, in seconds; 0 when nothing tells. */
  get soundLength(): number {
    const { audioDuration, sentences: all } = this
    return audioDuration !== null && audioDuration > 0 ? audioDuration : (all?.at(-1)?.sectionEndTime ?? 0)
  }

  /** The longest time to record, in seconds. */
  get oralEvaluateTime(): number {
    const { soundLength } = this
    return Math.min(2 * (soundLength > 0 ? soundLength : longest), longest)
  }

  override createOralEvaluateTask(): VLOralEvaluateTaskV2 | null {
    const { readText, engineType, id } = this
    if (!readText) return null
    const config = SSOralEvaluateConfigV2.of(OralType.paragraph, engineType, readText)
    return new VLOralEvaluateTaskV2(engineType, id ?? '', config, VLDuration.seconds(this.oralEvaluateTime))
  }

  /** Where the answer to one of the sentences is kept, apart for each homework item. */
  sentenceCacheKey(sentence: Sentences, suffix: string | null, practiceType: TextPracticeType): string {
    const extra = VLString.isNotEmpty(suffix) ? `_${suffix}` : ''
    return sentence.cacheKey(`${this.id ?? ''}${extra}`, practiceType)
  }

  override ossURLsItemItemId(suffix?: string | null): string {
    const ids = (this.sentences ?? []).map(({ id }) => id).filter(VLString.isNotEmpty)
    const userId = UserData.loggedUserData?.id
    return [`ReadingData-${this.id}`, VLString.convertMD5(ids.join(',')), userId, suffix]
      .filter(Boolean)
      .join('-')
  }
}
