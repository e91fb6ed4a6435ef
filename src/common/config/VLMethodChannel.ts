import { ModuleKeyManager } from '@/common/report/ModuleKeyManager.ts'
import type { HostMethod, ModuleMethod, NativePage } from '@/platform/hostContract.ts'
import { asMap, type JsonMap, toJsonText } from '@/platform/json.ts'
import { type CallOptions, MethodChannel } from '@/platform/MethodChannel.ts'
import { maskSecrets } from '@/plugins/base_kit/base/context/maskSecrets.ts'
import { BuildConfig } from '@/plugins/base_kit/base/utils/BuildConfig.ts'
import { GlobalLoading } from '@/plugins/base_kit/base/widgets/GlobalLoading.tsx'
import { FlutterVLBaseMCPlugin } from '@/plugins/base_kit/FlutterVLBaseMCPlugin.ts'
import { VLLog } from '@/plugins/base_kit/VLLog.ts'
import { VLMethodChannelResult } from '@/plugins/base_kit/VLMethodChannelResult.ts'
import { skipEcho } from '@/toolkit/useSingleTaps.ts'
import { withoutSession } from './withoutSession.ts'

type Name = 'velmoStudent.Method'
type Result = Promise<VLMethodChannelResult>

/** A model that goes to the host as its JSON text. */
interface HostItem {
  toJson(): unknown
}

export interface PermissionRequest {
  permissionName: string
  name: string
  explain: string
}

const networkTypes = ['wifi', '5g', '4g', '3g', '2g'] as const

export type NetworkType = (typeof networkTypes)[number]

interface ShareOptions {
  /** Of a file the host needs the path, of an image the address. */
  type?: 'URL' | 'Image' | 'File'
  title?: string | null
  description?: string | null
  filePath?: string | null
}

/** A host that does not answer must not lock the screen. */
const openingTime = 3000

/** The native pages and actions of the host, one operation each. A refusal comes back as the result's `error`. */
export class VLMethodChannel {
  static readonly shared = new VLMethodChannel()

  readonly channel = new MethodChannel('velmoStudent.Method')
  /** What has to end before a native page opens. The shared audio player sets it when it first plays. */
  beforeNativePage: () => Promise<unknown> = () => Promise.resolve()

  /** From here on the host's events reach the handler. */
  initVLMethodChannel(handler: (method: ModuleMethod<Name>, args: unknown) => unknown): void {
    this.channel.setMethodCallHandler(handler)
    VLLog.i('initVLMethodChannel', 'init finished')
  }

  nativePage(page: NativePage, args: JsonMap = {}): Result {
    return this.open('nativePath', { page, arguments: args })
  }

  /** For what is named like a page, but opens none: whatever sounds goes on. */
  nativeAnswer(page: NativePage, options: CallOptions): Result {
    return this.call('nativePath', { page, arguments: {} }, options)
  }

  /** The host's folder for recordings. */
  recordCachePath(): Result {
    return this.nativeAnswer('recordCachePath', { within: 5000 })
  }

  wxShare(
    url: string,
    { type = 'URL', title = null, description = null, filePath = null }: ShareOptions = {},
  ): Result {
    return this.nativePage('wx.share', { type, url: withoutSession(url), title, description, filePath })
  }

  wxcomShareURL(url: string, description: string, title: string): Result {
    return this.nativePage('wxcom.share', { type: 'URL', url: withoutSession(url), title, description })
  }

  qqShareURL(url: string, description: string, title: string): Result {
    return this.nativePage('qq.share', { type: 'URL', url: withoutSession(url), title, description })
  }

  saveFileToLocal(filePath: string, fileName: string): Result {
    return this.nativePage('file.save', { filePath, fileName, mimeType: 'application/pdf' })
  }

  callPhone(phoneNum: string): Result {
    return this.open('callPhone', { phoneNum })
  }

  /** Answers false, and does nothing, while the host has no number for it. */
  async callCustomerService(): Promise<boolean> {
    const info = await FlutterVLBaseMCPlugin.cacheGet('basicInfo', 'map')
    const phone = asMap(info?.otherInfo)?.customerServicePhone
    if (typeof phone !== 'string' || !phone) return false
    await this.callPhone(phone)
    return true
  }

  openContactAssistant(url: string): Result {
    return this.open('openContactAssistant', { url })
  }

  permissions(requests: readonly PermissionRequest[]): Result {
    return this.call('permissions', JSON.stringify(requests))
  }

  /** The host's log-in page, for a further account. */
  login(): Result {
    return this.open('login')
  }

  async userDataChanged(): Promise<string | null> {
    const { data } = await this.call('userDataChanged')
    return typeof data === 'string' ? data : null
  }

  /** How the phone is connected; "4g" where the host does not tell. */
  async getNetworkType(): Promise<NetworkType> {
    const { data } = await this.call('getNetworkType')
    const name = String(data).trim().toLowerCase()
    return networkTypes.find(type => type === name) ?? '4g'
  }

  deleteAllCache(): Result {
    return this.call('deleteAllCache')
  }

  /** The host's folder for audio files. Throws when the host names none. */
  async getAudioFilePath(): Promise<string> {
    const { data, error } = await this.call('audioFilePath')
    if (typeof data !== 'string') throw error ?? new TypeError('The host names no folder for audio files')
    return data
  }

  /** For homework that the module has no screen for. */
  taskPracticeGroup(item: HostItem, { review = false } = {}): Result {
    return this.open('task', { item: toJsonText(item), review })
  }

  examPracticeGroup(item: HostItem, { review = false } = {}): Result {
    return this.open('exam.online', { item: toJsonText(item), review })
  }

  practiceGroup(item: HostItem, moduleId: string | null): Result {
    return this.open('practice.group', { item: toJsonText(item), ...(moduleId ? { moduleId } : {}) })
  }

  async practiceReadingExtend(
    module: HostItem,
    { item = null, expandList = [] }: { item?: HostItem | null; expandList?: readonly HostItem[] } = {},
  ): Promise<void> {
    const reading = item && {
      item: toJsonText(item),
      expandList: toJsonText(expandList),
    }
    await this.open('practice.reading.extend', { module: toJsonText(module), ...reading })
  }

  async resourceExist(flag: string, item: JsonMap): Promise<boolean> {
    return (await this.call('resource.exist', { flag, item })).data === true
  }

  async resourceDelete(flag: string, item: JsonMap): Promise<boolean> {
    return (await this.call('resource.delete', { flag, item })).data === true
  }

  /** The data is the path of the audio that the host keeps of a word. */
  getWordAudioPath(item: JsonMap): Result {
    return this.call('word.audioPath', { item })
  }

  deleteWord(path: string): Result {
    return this.call('word.deleteAudio', { path })
  }

  /** On iOS the host's audio session must fit what is to come. Answers whether it does. */
  async audioSessionChangePlayMode(category: string): Promise<boolean> {
    if (!BuildConfig.isIOS) return true
    const { data, error } = await this.call('audioSession.changePlayMode', { category })
    if (error) void FlutterVLBaseMCPlugin.shared.toast(error.detailMessage)
    return data === true
  }

  /** The data is the path of the merged file. */
  audiosMergeAndStitching(bgAudioPath: string, partAudioPaths: readonly unknown[]): Result {
    return this.call('audioClip.mergeAndStitching', {
      bgAudioPath,
      partAudioPaths: JSON.stringify(partAudioPaths),
    })
  }

  reportCrashError(error: unknown, stack: string | null): Result {
    const module = ModuleKeyManager.shared.currentModule
    return this.report('reportCrashError', {
      message: `${module ? `ModuleKey: ${module.value}\n` : ''}Error: ${error}`,
      stack: JSON.stringify(stack === null ? null : stack.split('\n')),
    })
  }

  /** Empty texts are left out. */
  reportEvent(
    moduleKey: string,
    eventKey: string,
    logContent: string,
    { pagePath = '', state = '' }: { pagePath?: string | null; state?: string | null } = {},
  ): Result {
    const texts = Object.entries({ pagePath, logContent, state }).filter(([, text]) => text)
    return this.report('reportEvent', { moduleKey, eventKey, ...Object.fromEntries(texts) })
  }

  reportError(moduleKey: string, errorCode: string, content: string): Result {
    return this.report('reportError', { moduleKey, errorCode, content, pagePath: null })
  }

  reportOralEvaluate(report: {
    moduleKey: string
    engineType: string
    reqId: string
    oralType: string
    state: string
  }): Result {
    return this.call('reportOralEvaluate', report)
  }

  addPagePath(path: string): Result {
    return this.call('addPagePath', { path })
  }

  /** Errors and addresses of pages may hold the pupil's session. */
  private report(method: HostMethod<Name>, texts: Record<string, string | null>): Result {
    const masked = Object.entries(texts).map(([name, text]) => [name, text && maskSecrets(text)])
    return this.call(method, Object.fromEntries(masked))
  }

  /** For what covers the module with a page or a question of the host's. Until then taps fall on nothing. */
  private async open(method: HostMethod<Name>, args: unknown = null): Result {
    // The host's page is still on its way when the host has answered: a second tap must not open it twice.
    skipEcho()
    const release = GlobalLoading.show()
    const timer = setTimeout(release, openingTime)
    try {
      await this.beforeNativePage()
      return await this.call(method, args)
    } finally {
      clearTimeout(timer)
      release()
    }
  }

  private call(method: HostMethod<Name>, args: unknown = null, options?: CallOptions): Result {
    return VLMethodChannelResult.fromCall(this.channel.invokeMethod(method, args, options))
  }
}
