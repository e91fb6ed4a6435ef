import { isMap, type JsonType, type JsonTypes, readAs } from '@/platform/json.ts'
import { FlutterVLBaseMCPlugin, type VLBaseMCPluginListener } from '../base_kit/FlutterVLBaseMCPlugin.ts'
import { VLLog } from '../base_kit/VLLog.ts'
import type { VLMethodChannelResult } from '../base_kit/VLMethodChannelResult.ts'

/** What the host expects where no user is named. */
const anyUser = 'userId'

/** The host's store of answers: documents by their address, and answers in progress by their own id. */
export class ZadarezEZIdodirIzozoRavedo implements VLBaseMCPluginListener {
  private static instance: ZadarezEZIdodirIzozoRavedo | null = null

  static get shared(): ZadarezEZIdodirIzozoRavedo {
    ZadarezEZIdodirIzozoRavedo.instance ??= new ZadarezEZIdodirIzozoRavedo()
    return ZadarezEZIdodirIzozoRavedo.instance
  }

  private constructor() {
    VLLog.printLog('ZadarezEZIdodirIzozoRavedo.init()')
    FlutterVLBaseMCPlugin.shared.addCallListener('ZadarezEZIdodirIzozoRavedo', this)
  }

  async channelMethodCallHandler(): Promise<null> {
    return null
  }

  async getDataByInfoURL<T extends JsonType>(
    type: T,
    infoUrl: string,
    { userId }: { userId?: string | null } = {},
  ): Promise<JsonTypes[T] | null> {
    const request = { infoUrl, userId: userId ?? anyUser }
    const { data } = await FlutterVLBaseMCPlugin.shared.request('getDataByInfoURL', request, {
      dataCanNull: true,
    })
    // Some stores give an empty text for what they do not have.
    return data === '' ? null : readAs(type, data)
  }

  saveDataByInfoURL(infoUrl: string, data: unknown, userId?: string | null): Promise<VLMethodChannelResult> {
    const document = { infoUrl, data, userId: userId ?? anyUser }
    return FlutterVLBaseMCPlugin.shared.request('setDataByInfoURL', document)
  }

  /** Answers whether the host has stored it. No data takes the entry away. */
  async saveAnswerDataOnDataBse(answerId: string, data: unknown): Promise<boolean> {
    const content = data === null || data === undefined ? {} : { data }
    const entry = { type: 'save', answerId, userId: anyUser, ...content }
    return (await FlutterVLBaseMCPlugin.shared.request('AnswerData', entry)).data === true
  }

  async selectAnswerDataOnDataBse<T extends JsonType>(
    type: T,
    answerId: string,
  ): Promise<JsonTypes[T] | null> {
    const query = { type: 'select', answerId, userId: anyUser }
    const { data } = await FlutterVLBaseMCPlugin.shared.request('AnswerData', query)
    // A reply such as {"data": null} or {} holds nothing, and must not be taken for an answer with a score of 0.
    const isNothing = isMap(data) && Object.values(data).every(each => each === null)
    return isNothing ? null : readAs(type, data)
  }
}
