import { asMap, type JsonMap, readMap } from '@/platform/json.ts'
import type { VLMetaDataDouble } from '../base_kit/base/extension/VLMetaData.ts'
import { VLString } from '../base_kit/base/extension/VLString.ts'
import { filledText } from '../base_kit/base/utils/filledText.ts'
import {
  FlutterVLBaseMCPlugin,
  type MethodCall,
  type VLBaseMCPluginListener,
} from '../base_kit/FlutterVLBaseMCPlugin.ts'
import { VLError } from '../base_kit/VLError.ts'
import { VLLog } from '../base_kit/VLLog.ts'
import type { VLMethodChannelResult } from '../base_kit/VLMethodChannelResult.ts'
import { BucketConfigModel } from './BucketConfigModel.ts'
import type { BucketPathModel } from './BucketPathModel.ts'
import { splitObjectUrl } from './splitObjectUrl.ts'

const tag = 'RevirovIDAviVUDUvizad'

const filledEntries = (entries: Record<string, string | null>): JsonMap =>
  Object.fromEntries(Object.entries(entries).filter(([, value]) => VLString.isNotEmpty(value)))

/** Knows the buckets of the object storage and has the host put objects into them and fetch them. */
export class RevirovIDAviVUDUvizad implements VLBaseMCPluginListener {
  private static instance: RevirovIDAviVUDUvizad | null = null

  endPoint: string | null = null
  ossRefreshUrl: string | null = null
  private readonly buckets = new Map<string, BucketConfigModel>()

  static get shared(): RevirovIDAviVUDUvizad {
    RevirovIDAviVUDUvizad.instance ??= new RevirovIDAviVUDUvizad()
    return RevirovIDAviVUDUvizad.instance
  }

  private constructor() {
    VLLog.i(tag, 'RevirovIDAviVUDUvizad.init()')
    FlutterVLBaseMCPlugin.shared.addCallListener(tag, this)
  }

  bucketConfig(kind: string): BucketConfigModel | null {
    return this.buckets.get(kind) ?? null
  }

  /** Null when objects can be stored, after fetching the configuration where it is missing. */
  get isInitedAndRefresh(): Promise<VLError | null> {
    return this.makeUsable()
  }

  private async makeUsable(): Promise<VLError | null> {
    if (this._validateConfigs()) return null
    const error = await this.refreshBucketConfigsByNative()
    if (error) return error
    return this._validateConfigs() ? null : new VLError(100005, 'Bucket信息缺失')
  }

  async refreshBucketConfigsByNative(): Promise<VLError | null> {
    const reply = await FlutterVLBaseMCPlugin.shared.request('Init')
    VLLog.w(tag, `VLAliOSSPlugin.refreshBucketConfigsByNative: \n${JSON.stringify(reply.toJson())}`)
    if (reply.error) return reply.error
    const document = readMap(reply.data)
    return document && this._refreshBucketConfigs(document) ? null : new VLError(70001, '配置参数缺失')
  }

  async channelMethodCallHandler({ method, args }: MethodCall): Promise<null> {
    VLLog.i(tag, `callHandle => method: ${method}\narguments: ${JSON.stringify(args)}`)
    const document = readMap(args)
    if (args !== null && !document) throw new TypeError(`The arguments of "${method}" are no map`)
    if (method === 'refreshBucketConfigs' && document) this._refreshBucketConfigs(document)
    if (method === 'clearAuthConfiguration') this.clear()
    return null
  }

  /** Answers the address of the object. */
  static uploadFile(
    bucket: BucketPathModel,
    filePath: string,
    fileName: string,
    fileSuffix: string,
  ): Promise<VLMethodChannelResult> {
    const names = filledEntries({ fileName, fileSuffix })
    return FlutterVLBaseMCPlugin.shared.request('uploadFile', { bucket: bucket.toJson(), filePath, ...names })
  }

  /** Stores a JSON text and answers its address. */
  static uploadData(bucket: BucketPathModel, data: string, fileName: string): Promise<VLMethodChannelResult> {
    const object = { bucket: bucket.toJson(), data, fileName, fileSuffix: 'info' }
    return FlutterVLBaseMCPlugin.shared.request('uploadData', object)
  }

  static copyFile(
    sourceBucket: BucketPathModel,
    sourceObject: string,
    targetBucket: BucketPathModel,
    targetObject: string,
  ): Promise<VLMethodChannelResult> {
    return FlutterVLBaseMCPlugin.shared.request('copyObject', {
      sourceBucket: sourceBucket.toJson(),
      sourceObject,
      targetBucket: targetBucket.toJson(),
      targetObject,
    })
  }

  static loadDataText(bucket: BucketPathModel, objectKey: string): Promise<VLMethodChannelResult> {
    return FlutterVLBaseMCPlugin.shared.request('loadDataText', { bucket: bucket.toJson(), objectKey })
  }

  /** The bucket name and the key of the object at an address. */
  static getBucketNameAndObjectKey(url: string, domain: string): VLMetaDataDouble<string, string> | null {
    return splitObjectUrl(url, domain)
  }

  private _validateConfigs(): boolean {
    return (
      this.buckets.size > 0 && VLString.isNotEmpty(this.endPoint) && VLString.isNotEmpty(this.ossRefreshUrl)
    )
  }

  private clear() {
    this.buckets.clear()
    this.endPoint = null
    this.ossRefreshUrl = null
  }

  private _refreshBucketConfigs(document: JsonMap): boolean {
    this.clear()
    const endPoint = filledText(document.endPoint)
    const ossRefreshUrl = filledText(document.ossRefreshUrl)
    const configs = asMap(document.bucketConfigs)
    if (!endPoint || !ossRefreshUrl || !configs) return false
    for (const [kind, json] of Object.entries(configs)) {
      const bucket = BucketConfigModel.fromJson(json)
      if (!bucket) break
      this.buckets.set(kind, bucket)
    }
    if (this.buckets.size === 0) return false
    this.endPoint = endPoint
    this.ossRefreshUrl = ossRefreshUrl
    VLLog.i(tag, `AliOSSPlugin更新Bucket配置参数完成\n${JSON.stringify(document)}`)
    return true
  }
}
