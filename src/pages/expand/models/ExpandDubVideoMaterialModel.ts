import { CacheExtension } from '@/common/base/CacheExtension.ts'
import { H5URL } from '@/common/config/H5URL.ts'
import { OralEvaluatedQuestionItemBaseV2 } from '@/common/evaluate/OralEvaluatedQuestionItemBaseV2.ts'
import { OralEvaluatedQuestionItemsV2 } from '@/common/evaluate/OralEvaluatedQuestionItemsV2.ts'
import { SSOralEvaluateConfigV2 } from '@/common/evaluate/SSOralEvaluateConfigV2.ts'
import { VLOralEvaluateTaskV2 } from '@/common/evaluate/VLOralEvaluateTaskV2.ts'
import { Repository } from '@/common/tools/Repository.ts'
import { VLAliYunOssURLsItemMixin } from '@/common/tools/VLAliYunOssURLsItemMixin.ts'
import { asMap, type JsonMap } from '@/platform/json.ts'
import { VLDuration } from '@/plugins/base_kit/base/extension/VLDuration.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import {
  anything,
  bool,
  forgiving,
  jsonRecord,
  lenientDecimal,
  readables,
  text,
} from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import { lenientInteger, lenientText } from '@/plugins/base_kit/base/utils/serverRecord.ts'
import { EngineType } from '@/plugins/evaluate/EngineType.ts'
import { UserData } from '@/publicModel/UserData.ts'

const tagFields = forgiving({
  id: lenientText,
  name: lenientText,
  tagType: lenientInteger,
  seq: anything,
  tagCategoryId: anything,
  tagCategoryName: text,
})
const TagRecord = jsonRecord(tagFields)
const TagBase: new () => InstanceType<typeof TagRecord> = TagRecord

/** What a material is about, as pupils see it below its title. */
export class ExpandDubVideoMaterialTagModel extends TagBase {
  declare id: string
  declare name: string

  constructor(id: string, name: string, more: Partial<InstanceType<typeof TagRecord>> = {}) {
    super()
    Object.assign(this, more, { id, name })
  }

  /** Null without an id or a name. */
  static fromJson(json: unknown): ExpandDubVideoMaterialTagModel | null {
    const { id, name, ...more } = TagRecord.fromJson(asMap(json) ?? {})
    return id === null || name === null ? null : new ExpandDubVideoMaterialTagModel(id, name, more)
  }
}

const sentenceFields = forgiving({
  id: lenientText,
  materialId: lenientText,
  paragraphId: lenientText,
  annotation: text,
  sectionBeginTime: lenientDecimal,
  sectionEndTime: lenientDecimal,
  originalText: lenientText,
  translatedText: lenientText,
  seq: lenientInteger,
  remark: text,
})
const SentenceRecord = jsonRecord(sentenceFields)
type SentenceFields = InstanceType<typeof SentenceRecord>
const SentenceBase: new () => SentenceFields & OralEvaluatedQuestionItemBaseV2 = jsonRecord(
  sentenceFields,
  {},
  OralEvaluatedQuestionItemBaseV2,
)

/** Seconds to record a sentence that does not tell its times. */
const usualSpan = 10

/** A sentence to dub, with its place in the video in seconds. */
export class ExpandDubVideoMaterialSentenceModel extends SentenceBase {
  declare id: string
  declare originalText: string
  declare sectionBeginTime: number
  declare sectionEndTime: number

  constructor(
    id: string,
    originalText: string,
    sectionBeginTime: number,
    sectionEndTime: number,
    more: Partial<SentenceFields> = {},
  ) {
    super()
    Object.assign(this, more, { id, originalText, sectionBeginTime, sectionEndTime })
  }

  /** Null without an id, a text or its times. */
  static fromJson(json: unknown): ExpandDubVideoMaterialSentenceModel | null {
    const known = SentenceRecord.fromJson(asMap(json) ?? {})
    const { id, originalText, sectionBeginTime, sectionEndTime, ...more } = known
    if (id === null || originalText === null || sectionBeginTime === null || sectionEndTime === null)
      return null
    return new ExpandDubVideoMaterialSentenceModel(id, originalText, sectionBeginTime, sectionEndTime, more)
  }

  override get itemId(): string {
    return this.id
  }

  /** Under which the phone keeps the pupil's newest take. */
  get answerKey(): string {
    return `DubItemId_${UserData.loggedUserData?.id ?? ''}_${this.id}`
  }

  get sectionBeginTimeDuration(): number {
    return VLDuration.seconds(this.sectionBeginTime)
  }

  get sectionEndTimeDuration(): number {
    return VLDuration.seconds(this.sectionEndTime)
  }

  /** How many seconds there are to record it. */
  get span(): number {
    const span = this.sectionEndTime - this.sectionBeginTime
    return span > 0 ? span : usualSpan
  }

  override createOralEvaluateTask(): VLOralEvaluateTaskV2 {
    const config = SSOralEvaluateConfigV2.sentBySound(this.originalText)
    return new VLOralEvaluateTaskV2(EngineType.sound, this.id, config, VLDuration.seconds(this.span))
  }

  /** Its entry in the document of a finished dub. */
  override get answerDataMap(): JsonMap | null {
    const result = this.oralEvaluateTask?.statusData.lastEvaluatedItem
    if (!result) return null
    return {
      materialId: this.materialId,
      sentenceId: this.id,
      audioURL: result.audioUrl,
      duration: result.waveTime,
      evaluatingInfo: result.toJson(),
    }
  }

  /** Without a result. */
  copyWith(): ExpandDubVideoMaterialSentenceModel {
    const { id, originalText, sectionBeginTime, sectionEndTime } = this
    const { materialId, paragraphId, annotation, translatedText, seq, remark } = this
    return new ExpandDubVideoMaterialSentenceModel(id, originalText, sectionBeginTime, sectionEndTime, {
      materialId,
      paragraphId,
      annotation,
      translatedText,
      seq,
      remark,
    })
  }
}

const materialFields = forgiving({
  materialId: { ...lenientText, readFrom: ['materialId', 'id'] },
  title: { ...lenientText, readFrom: ['materialName', 'title'] },
  materialType: lenientInteger,
  coverUrl: text,
  subjectId: lenientText,
  videoUrl: text,
  /** Times are seconds. */
  videoDuration: lenientDecimal,
  videoAudioUrl: text,
  videoAudioDuration: lenientDecimal,
  /** The sound of the video without its voices. */
  backgroundAudioUrl: text,
  backgroundAudioDuration: lenientDecimal,
  originalText: lenientText,
  translatedText: lenientText,
  pronunciationType: lenientInteger,
  description: text,
  sentenceCount: lenientInteger,
  sentences: {
    ...readables(json => ExpandDubVideoMaterialSentenceModel.fromJson(json)),
    readFrom: ['sentences', 'sections'],
  },
  wordPhrases: anything,
  tagList: {
    ...readables(json => ExpandDubVideoMaterialTagModel.fromJson(json)),
    readFrom: ['tagList', 'tags'],
  },
  collectFlag: bool,
  /** In a contest, the pupil's own entry. */
  activityWorksId: lenientText,
  studentCount: lenientInteger,
})
const MaterialRecord = jsonRecord(materialFields)
type MaterialFields = InstanceType<typeof MaterialRecord>
const MaterialBase: new () => MaterialFields = MaterialRecord

const partOf = (text: string | null | undefined) => (text ? `-${text}` : '')

/** A short video that pupils dub sentence by sentence. */
export class ExpandDubVideoMaterialModel extends VLAliYunOssURLsItemMixin(CacheExtension(MaterialBase)) {
  declare materialId: string
  declare title: string

  constructor(materialId: string, title: string, more: Partial<MaterialFields> = {}) {
    super()
    Object.assign(this, more, { materialId, title })
  }

  /** Null without an id or a name. */
  static fromJson(json: unknown): ExpandDubVideoMaterialModel | null {
    const { materialId, title, ...more } = MaterialRecord.fromJson(asMap(json) ?? {})
    if (materialId === null || title === null) return null
    return new ExpandDubVideoMaterialModel(materialId, title, more)
  }

  /** For lists. */
  get id(): string {
    return this.materialId
  }

  /** To dub afresh: no sentence has a result. */
  copyWith(): ExpandDubVideoMaterialModel {
    const sentences = this.sentences?.map(each => each.copyWith()) ?? null
    return new ExpandDubVideoMaterialModel(this.materialId, this.title, { ...this, sentences })
  }

  /** Of the pupil's takes until they are handed in, and of the time that they took. */
  cacheKey(eventId: string | null = null, homeworkItemId: string | null = null): string {
    const parts = partOf(homeworkItemId) + partOf(eventId)
    return `${this.userId}_ExpandDubVideoMaterialModel_answerCache-${this.materialId}${parts}`
  }

  override ossURLsItemItemId(extra?: string | null): string {
    return `Dub_${this.materialId}${partOf(this.userId)}${partOf(extra)}`
  }

  /** Of the finished dub, in seconds. */
  get mergedAudioDuration(): number {
    return (
      this.backgroundAudioDuration ?? (this.sentences ?? []).reduce((sum, sentence) => sum + sentence.span, 0)
    )
  }

  /** Gives the sentences the results of a finished dub. Null when there is no document, or nothing to dub. */
  async loadAnswerData(
    document: JsonMap | null,
  ): Promise<OralEvaluatedQuestionItemsV2<ExpandDubVideoMaterialSentenceModel> | null> {
    const { sentences } = this
    if (!document || !sentences || sentences.length === 0) return null
    const entries = Array.isArray(document.sentenceLibs) ? document.sentenceLibs : []
    const results = entries.flatMap(entry => {
      const { sentenceId, evaluatingInfo } = asMap(entry) ?? {}
      return sentenceId && asMap(evaluatingInfo) ? [[String(sentenceId), evaluatingInfo]] : []
    })
    const items = new OralEvaluatedQuestionItemsV2(sentences)
    items.setLastScore(Object.fromEntries(results))
    return items
  }

  shareURL(albumId?: string | null, userId?: string | null): string {
    const album = VLString.isNotEmpty(albumId) ? `&albumId=${albumId}` : ''
    const pupil = VLString.isNotEmpty(userId) ? `&userId=${userId}` : ''
    return `${H5URL.currentBaseURL}/student/material?materialId=${this.materialId}${album}${pupil}`
  }

  /** Puts it among the pupil's favourites, or takes it away. Answers whether that is done. */
  async collect(userId: string, wanted: boolean): Promise<boolean> {
    const isDone = await Repository.collect(userId, this.materialId, 'VIDEO', wanted)
    if (isDone) this.collectFlag = wanted
    return isDone
  }
}
