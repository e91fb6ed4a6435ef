import { DeviceSystem } from '@/platform/DeviceSystem.ts'
import { documentsDirectory } from '@/platform/documentsDirectory.ts'
import type { JsonMap } from '@/platform/json.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import {
  forgiving,
  integer,
  jsonRecord,
  map,
  record,
  text,
} from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import { VLLog } from '@/plugins/base_kit/VLLog.ts'
import { OralEvaluatedItemResultParagraphV2 } from './OralEvaluatedItemResultParagraphV2.ts'
import { OralEvaluatedItemResultSentenceV2 } from './OralEvaluatedItemResultSentenceV2.ts'
import { OralEvaluatedItemResultWordV2 } from './OralEvaluatedItemResultWordV2.ts'
import { OralEvaluatedItemV2CloudPlatform } from './OralEvaluatedItemV2CloudPlatform.ts'
import { OralEvaluatedItemV2Connect } from './OralEvaluatedItemV2Connect.ts'
import { OralEvaluatedItemV2Params } from './OralEvaluatedItemV2Params.ts'

const iosContainer = 'var/mobile/Containers/Data/Application'

/** What the engine repeats of its request, which costs nobody a score when it cannot be read. */
const repeated = forgiving({
  cloudPlatform: record(OralEvaluatedItemV2CloudPlatform),
  params: record(OralEvaluatedItemV2Params),
  connect: record(OralEvaluatedItemV2Connect),
})

/** One evaluation as the host reports it. Its JSON form is the stored answer of an evaluated question. */
export class OralEvaluatedItemV2 extends jsonRecord(
  {
    dtLastResponse: text,
    refText: text,
    eof: integer,
    /** The engine's report: read it through the view of what was asked for. */
    result: map,
    cloudPlatform: repeated.cloudPlatform,
    /** The uploaded recording. */
    audioUrl: text,
    requestId: text,
    recordId: text,
    taskId: text,
    params: repeated.params,
    connect: repeated.connect,
    applicationId: text,
    ossInfoUrl: text,
    storedFilePath: text,
    engineType: text,
  },
  { cloudPlatform: 'cloud_platform', requestId: 'request_id', storedFilePath: 'recordFilePath' },
) {
  get resultOfWord(): OralEvaluatedItemResultWordV2 | null {
    return this.readResult(json => OralEvaluatedItemResultWordV2.fromJson(json))
  }

  get resultOfSentence(): OralEvaluatedItemResultSentenceV2 | null {
    return this.readResult(json => OralEvaluatedItemResultSentenceV2.fromJson(json))
  }

  get resultOfParagraph(): OralEvaluatedItemResultParagraphV2 | null {
    return this.readResult(json => OralEvaluatedItemResultParagraphV2.fromJson(json))
  }

  /** Null without a report, or for one that cannot be read: it must not take what stands around it away. */
  private readResult<T>(read: (json: JsonMap) => T): T | null {
    try {
      return this.result && read(this.result)
    } catch (error) {
      VLLog.w('OralEvaluatedItemV2', String(error))
      return null
    }
  }

  /** The score that screens show and store. */
  get resultOverall(): number {
    return VLString.ToDouble(this.result?.overall) ?? 0
  }

  /** The recording's length. */
  get waveTimeOnMilliSecond(): number {
    const time = VLString.ToDouble(this.result?.wavetime) ?? 0
    return Math.max(time, 0)
  }

  get waveTime(): number {
    return this.waveTimeOnMilliSecond / 1000
  }

  get hasRecordFilePath(): boolean {
    return VLString.isNotEmpty(this.storedFilePath)
  }

  /**
   * The local recording. iOS moves the app's folders with every update, so hosts store a path within them. Null when
   * there is none, or the host does not say where; it never fails.
   */
  get recordFilePath(): Promise<string | null> {
    return this.findRecordFile().catch(error => {
      VLLog.w('OralEvaluatedItemV2', String(error))
      return null
    })
  }

  private async findRecordFile(): Promise<string | null> {
    const path = this.storedFilePath
    if (!DeviceSystem.isIOS || !VLString.isNotEmpty(path) || path.includes(iosContainer)) return path
    const folder = await documentsDirectory()
    return folder === null ? path : `${folder}/${path}`
  }
}
