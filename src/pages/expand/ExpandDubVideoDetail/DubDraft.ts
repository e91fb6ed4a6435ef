import { StringCache } from '@/common/cache/StringCache.ts'
import type { OralEvaluatedQuestionItemsV2 } from '@/common/evaluate/OralEvaluatedQuestionItemsV2.ts'
import type { OralEvaluateQuestionBaseV2 } from '@/common/evaluate/OralEvaluateQuestionBaseV2.ts'
import { VLTimer } from '@/common/tools/VLTimer.ts'
import { inTime } from '@/common/utils/inTime.ts'
import type { ExpandDubVideoMaterialModel } from '@/pages/expand/models/ExpandDubVideoMaterialModel.ts'
import { type JsonMap, readMap, toJsonText } from '@/platform/json.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { UserData } from '@/publicModel/UserData.ts'

/** A host that is slow to store something does not hold the pupil back. */
const storingTime = 1000

interface Purpose {
  homeworkItemId?: string | null
  eventId?: string | null
}

/** A dub that is being handed in. */
export interface SentDub {
  /** Where its document lies. */
  infoUrl: string
  /** And that of the work which homework becomes as well. */
  workUrl: string | null
}

/** What a pupil has recorded of a dub, and the time that it took. The phone keeps both until the dub is handed in. */
export class DubDraft {
  readonly timer: VLTimer
  private readonly key: string

  constructor(material: ExpandDubVideoMaterialModel, { homeworkItemId, eventId }: Purpose) {
    const parts = ['DubVideo', UserData.loggedUserData?.id ?? 'null', material.materialId]
    const ids = [homeworkItemId, eventId].filter(id => typeof id === 'string')
    this.timer = new VLTimer([...parts, ...ids].join('_'))
    this.key = material.cacheKey(eventId, homeworkItemId)
  }

  /** The results by the ids of their sentences; null when there are none, or none that can be read. Fails when the host does. */
  async load(onUnreadable: (error: unknown) => void = () => {}): Promise<JsonMap | null> {
    const text = await new StringCache(this.key).queryCache()
    if (!VLString.isNotEmpty(text)) return null
    const results = readMap(text)
    if (!results) onUnreadable(new TypeError('The stored dub is no map'))
    return results
  }

  /**
   * Answers whether the phone has it. Without a result there is nothing to store. What the phone has of a sentence stays
   * until there is a newer take, also while the pupil tries again.
   */
  async save(items: OralEvaluatedQuestionItemsV2<OralEvaluateQuestionBaseV2>): Promise<boolean> {
    try {
      const before = await this.load()
      const results = items.answerDataMap({ answerDataMap: false })
      if (!results) return true
      const all = { ...before, ...Object.fromEntries(results) }
      return await new StringCache(this.key, toJsonText(all)).updateCache()
    } catch {
      // What is stored would be lost.
      return false
    }
  }

  /**
   * Remembers under which addresses the dub is being handed in. When the app or the network ends before the server has
   * answered, this tells later whether the server has it.
   */
  async markSent(infoUrl: string, workUrl: string | null = null): Promise<void> {
    const urls = workUrl ? `${infoUrl}\n${workUrl}` : infoUrl
    await inTime(new StringCache(this.sentKey, urls).updateCache(), storingTime)
  }

  async sent(): Promise<SentDub | null> {
    const urls = await new StringCache(this.sentKey).queryCache().catch(() => null)
    const [infoUrl, workUrl = null] = urls?.split('\n') ?? []
    return infoUrl ? { infoUrl, workUrl } : null
  }

  /** The server does not have the dub, or the pupil has changed it since. */
  forgetSent(): void {
    void new StringCache(this.sentKey).deleteCache()
  }

  /** The dub has been handed in. */
  clear(): void {
    void new StringCache(this.key).deleteCache()
    this.forgetSent()
    void this.timer.clearTimerCache()
  }

  private get sentKey(): string {
    return `${this.key}-sent`
  }
}
