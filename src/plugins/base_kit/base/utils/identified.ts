import { asMap } from '@/platform/json.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import type { RecordClass } from './jsonRecord.ts'

interface Identity {
  id: string | null
}

interface IdentifiedClass<T> {
  new (id: string): T
  /** Null without an id. */
  fromJson<Of extends object>(this: new (id: string) => Of, json: unknown): Of | null
}

/** The base class of a record that is of no use without its id. */
export function identified<T extends Identity>(
  Fields: RecordClass<T>,
): IdentifiedClass<Omit<T, 'id'> & { id: string }>
export function identified(Fields: RecordClass<Identity>): unknown {
  const Base: new () => Identity = Fields
  return class extends Base {
    static fromJson<Of extends object>(this: new (id: string) => Of, json: unknown): Of | null {
      const known = Fields.fromJson(asMap(json) ?? {})
      return VLString.isNotEmpty(known.id) ? Object.assign(new this(known.id), known) : null
    }

    constructor(id: string) {
      super()
      this.id = id
    }
  }
}
