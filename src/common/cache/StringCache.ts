import { FlutterVLBaseMCPlugin } from '@/plugins/base_kit/FlutterVLBaseMCPlugin.ts'

const call = (request: object) => FlutterVLBaseMCPlugin.shared.channel.invokeMethod('Cache', request)

/** A text in the host's key-value store. */
export class StringCache {
  constructor(
    readonly key: string,
    public data: string | null = null,
  ) {}

  async queryCache(): Promise<string | null> {
    const reply = await call({ key: this.key, cache: 'get' })
    this.data = typeof reply === 'string' ? reply : null
    return this.data
  }

  /** Answers whether the host has stored it. No data takes the entry away. */
  async updateCache(): Promise<boolean> {
    const { key, data } = this
    return (await call({ key, cache: 'set', ...(data === null ? {} : { value: data }) })) === true
  }

  async deleteCache(): Promise<boolean> {
    return (await call({ key: this.key, cache: 'set' })) === true
  }
}
