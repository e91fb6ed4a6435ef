import { ReportManager } from '@/common/report/ReportManager.ts'
import { asMap, type JsonMap, parseJson, readAs } from '@/platform/json.ts'
import { ZadarezEZIdodirIzozoRavedo } from '@/plugins/answer_paper/ZadarezEZIdodirIzozoRavedo.ts'
import { VLDateTime } from '@/plugins/base_kit/base/extension/VLDateTime.ts'
import { filledText } from '@/plugins/base_kit/base/utils/filledText.ts'
import type { VLMethodChannelResult } from '@/plugins/base_kit/VLMethodChannelResult.ts'
import { BucketPathModel } from '@/plugins/object_storage/BucketPathModel.ts'
import { RevirovIDAviVUDUvizad } from '@/plugins/object_storage/RevirovIDAviVUDUvizad.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { AppAliOSSTools, missingBucket, withStorage } from './AppAliOSSTools.ts'

/** Keeps the document of a whole answer in the object storage, where it is found by its address. */
export class AppAnswerTools {
  /** Answers the address of the document. The module key names the feature in the report of a failure. */
  static uploadInfo(
    jsonText: string,
    moduleKey: string,
    { bucket }: { bucket?: BucketPathModel | null } = {},
  ): Promise<VLMethodChannelResult> {
    return withStorage(async () => {
      const destination = bucket ?? AppAliOSSTools.bucketOfAnswerInfo?.bucketPathModel()
      if (!destination) return missingBucket()
      const id = UserData.loggedUserData?.id
      const fileName = `${id ? `${id}/` : ''}${VLDateTime.getNowDateMs()}`
      const reply = await RevirovIDAviVUDUvizad.uploadData(destination, jsonText, fileName)
      if (reply.error && !filledText(reply.data)) {
        ReportManager.getInstance().handleGeneralError(moduleKey, '98000', reply.error.detailMessage)
      }
      return reply
    })
  }

  /** The document as text, from the host's own store or else from the object storage. */
  static async loadInfo(infoUrl: string, userId: string | null): Promise<string | null> {
    const answers = ZadarezEZIdodirIzozoRavedo.shared
    const kept = await answers.getDataByInfoURL('text', infoUrl, { userId })
    if (kept !== null) return kept
    const storage = RevirovIDAviVUDUvizad.shared
    // After a fresh start nobody may have asked for the storage yet.
    if (await storage.isInitedAndRefresh) return null
    const { bucketOfAnswerInfo, bucketOfMain } = AppAliOSSTools
    const object = [storage.endPoint, bucketOfAnswerInfo?.ossDomain, bucketOfMain?.ossDomain]
      .map(domain => BucketPathModel.getBucketAndObjectKey(infoUrl, domain ?? null))
      .find(Boolean)
    if (!object) return null
    const { data } = await RevirovIDAviVUDUvizad.loadDataText(object.first, object.second)
    const text = filledText(readAs('text', data))
    const document = text && parseJson(text)
    if (typeof document === 'object' && document) void answers.saveDataByInfoURL(infoUrl, document, userId)
    return text
  }

  /** The document itself; null when there is none, or none that can be read. */
  static async loadDocument(infoUrl: string, userId: string | null): Promise<JsonMap | null> {
    return asMap(parseJson((await AppAnswerTools.loadInfo(infoUrl, userId)) ?? ''))
  }

  /** The document of an answer, which carries it as text or tells its address. */
  static async documentOf(
    { info, infoUrl }: { info: string | null; infoUrl: string | null },
    userId: string | null,
  ): Promise<JsonMap | null> {
    const inline = asMap(parseJson(info ?? ''))
    return inline || infoUrl === null ? inline : AppAnswerTools.loadDocument(infoUrl, userId)
  }
}
