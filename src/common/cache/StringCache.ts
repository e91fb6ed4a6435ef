import { readAs } from '@/platform/json.ts'
import { FlutterVLBaseMCPlugin } from '@/plugins/base_kit/FlutterVLBaseMCPlugin.ts'

/** A text in the host's key-value store. */
export class StringCache {
  /** What the host has not confirmed. It is newer than what the host would give. */
  private static readonly unconfirmed = new Map<string, string | null>()

  constructor(
    readonly key: string,
    public data: string | null = null,
  ) {}

  /** Fails when the host does, so that nobody takes that for an empty entry. */
  async queryCache(): Promise<string | null> {
    const newer = StringCache.unconfirmed.get(this.key)
    if (newer !== undefined) {
      this.data = newer
      return newer
    }
    const request = { key: this.key, cache: 'get' }
    const reply = await FlutterVLBaseMCPlugin.shared.channel.invokeMethod('Cache', request)
    this.data = readAs('text', reply)
    return this.data
  }

  /** Answers whether the host has stored it, and never fails. No data takes the entry away. */
  async updateCache(): Promise<boolean> {
    const { key, data } = this
    const request = { key, cache: 'set', ...(data === null ? {} : { value: data }) }
    StringCache.unconfirmed.set(key, data)
    const isStored = (await FlutterVLBaseMCPlugin.shared.request('Cache', request)).data === true
    if (isStored && StringCache.unconfirmed.get(key) === data) StringCache.unconfirmed.delete(key)
    return isStored
  }

  deleteCache(): Promise<boolean> {
    return new StringCache(this.key).updateCache()
  }
}
