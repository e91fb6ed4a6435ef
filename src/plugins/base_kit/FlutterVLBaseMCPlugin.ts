import { DeviceSystem } from '@/platform/DeviceSystem.ts'
import type { HostMethod, ModuleMethod } from '@/platform/hostContract.ts'
import { type JsonType, type JsonTypes, readAs } from '@/platform/json.ts'
import { MethodChannel } from '@/platform/MethodChannel.ts'
import type { DeviceOrientation } from '@/platform/SystemSettings.ts'
import { type ReadOptions, VLMethodChannelResult } from './VLMethodChannelResult.ts'

type Name = 'flutter_vlBaseMC_plugin'

export interface MethodCall {
  method: ModuleMethod<Name>
  args: unknown
}

/** Answers the host's calls that are its own, and null to all others. */
export interface VLBaseMCPluginListener {
  channelMethodCallHandler(call: MethodCall): Promise<unknown>
}

/** The module's line to the host for toasts, logs, the key-value store and whatever registers with it. */
export class FlutterVLBaseMCPlugin {
  static readonly shared = new FlutterVLBaseMCPlugin()

  private readonly listeners = new Map<string, VLBaseMCPluginListener>()
  private openChannel: MethodChannel<Name> | null = null

  get channel(): MethodChannel<Name> {
    if (!this.openChannel) {
      this.openChannel = new MethodChannel('flutter_vlBaseMC_plugin')
      this.openChannel.setMethodCallHandler((method, args) =>
        this._channelMethodCallHandler({ method, args }),
      )
    }
    return this.openChannel
  }

  /** Listeners are asked in the order in which their names came; a second one under a name takes its place. */
  addCallListener(name: string, listener: VLBaseMCPluginListener): void {
    this.listeners.set(name, listener)
  }

  /** Never fails: what the host refuses comes back as the error of the result. */
  request(
    method: HostMethod<Name>,
    args: unknown = null,
    options?: ReadOptions,
  ): Promise<VLMethodChannelResult> {
    return VLMethodChannelResult.fromCall(this.channel.invokeMethod(method, args), options)
  }

  toast(content: string): Promise<VLMethodChannelResult> {
    return this.request('toast', { content, gravity: 'top' })
  }

  /** Nobody waits for a log line, of which there are many. */
  sendLog(tag: string, log: string, traceStacks: string, logType: string): void {
    this.channel.tell('SendLog', { tag, log, traceStacks, logType })
  }

  /** Without a type, the value as the host has it. */
  static cacheGet(key: string): Promise<unknown>
  static cacheGet<T extends JsonType>(key: string, type: T): Promise<JsonTypes[T] | null>
  static async cacheGet(key: string, type?: JsonType): Promise<unknown> {
    const { channel } = FlutterVLBaseMCPlugin.shared
    const reply = await channel.invokeMethod('Cache', { cache: 'get', key })
    if (reply === '' || reply === 'null') return null
    return type ? readAs(type, reply) : reply
  }

  /** No value takes the entry away. Answers whether the host says that it has stored it. */
  static async cacheSet(key: string, value: unknown): Promise<boolean> {
    const entry = { cache: 'set', key, ...(value === null || value === undefined ? {} : { value }) }
    return (await FlutterVLBaseMCPlugin.shared.channel.invokeMethod('Cache', entry)) === true
  }

  /** For iOS, where the app itself decides which orientations it allows. */
  static async setPreferredOrientations(orientations: readonly DeviceOrientation[]): Promise<void> {
    if (!DeviceSystem.isIOS) return
    const names = orientations.map(name => `DeviceOrientation.${name}`)
    await FlutterVLBaseMCPlugin.shared.channel.invokeMethod('setPreferredOrientations', names)
  }

  private async _channelMethodCallHandler(call: MethodCall): Promise<unknown> {
    for (const listener of [...this.listeners.values()]) {
      const answer = await listener.channelMethodCallHandler(call)
      if (answer instanceof VLMethodChannelResult) return answer.toJson()
      if (answer !== null && answer !== undefined) return answer
    }
    return null
  }
}
