import { DeviceSystem } from '@/platform/DeviceSystem.ts'
import { isMap, type JsonMap, parseJson } from '@/platform/json.ts'
import { MethodChannel } from '@/platform/MethodChannel.ts'
import type { DeviceOrientation } from '@/platform/SystemSettings.ts'
import { VLMethodChannelResult } from './VLMethodChannelResult.ts'

export interface MethodCall {
  method: string
  args: unknown
}

/** Answers the host's calls that are its own, and null to all others. */
export interface VLBaseMCPluginListener {
  channelMethodCallHandler(call: MethodCall): Promise<unknown>
}

interface CacheTypes {
  text: string
  number: number
  bool: boolean
  list: unknown[]
  map: JsonMap
}

type CacheType = keyof CacheTypes

const isOfType: { [T in CacheType]: (value: unknown) => value is CacheTypes[T] } = {
  text: value => typeof value === 'string',
  number: value => typeof value === 'number',
  bool: value => typeof value === 'boolean',
  list: Array.isArray,
  map: isMap,
}

/** The module's line to the host for toasts, logs, the key-value store and whatever registers with it. */
export class FlutterVLBaseMCPlugin {
  static readonly shared = new FlutterVLBaseMCPlugin()

  private readonly listeners = new Map<string, VLBaseMCPluginListener>()
  private openChannel: MethodChannel | null = null

  get channel(): MethodChannel {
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

  async toast(content: string): Promise<VLMethodChannelResult> {
    return VLMethodChannelResult.from(await this.channel.invokeMethod('toast', { content, gravity: 'top' }))
  }

  async sendLog(
    tag: string,
    log: string,
    traceStacks: string,
    logType: string,
  ): Promise<VLMethodChannelResult> {
    const record = { tag, log, traceStacks, logType }
    return VLMethodChannelResult.from(await this.channel.invokeMethod('SendLog', record))
  }

  /** Without a type, the value as the host has it. */
  static cacheGet(key: string): Promise<unknown>
  static cacheGet<T extends CacheType>(key: string, type: T): Promise<CacheTypes[T] | null>
  static async cacheGet(key: string, type?: CacheType): Promise<unknown> {
    const { channel } = FlutterVLBaseMCPlugin.shared
    const reply = await channel.invokeMethod('Cache', { cache: 'get', key })
    if (reply === '' || reply === 'null') return null
    const isWanted = type ? isOfType[type] : () => true
    if (isWanted(reply)) return reply
    const decoded = typeof reply === 'string' && /[{[]/.test(reply) ? parseJson(reply) : null
    return isWanted(decoded) ? decoded : null
  }

  /** No value takes the entry away. */
  static async cacheSet(key: string, value: unknown): Promise<void> {
    const entry = { cache: 'set', key, ...(value === null || value === undefined ? {} : { value }) }
    await FlutterVLBaseMCPlugin.shared.channel.invokeMethod('Cache', entry)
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
