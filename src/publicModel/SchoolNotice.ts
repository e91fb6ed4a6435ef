import { asMap, type JsonMap } from '@/platform/json.ts'
import { VLMap } from '@/plugins/base_kit/base/extension/VLMap.ts'
import { shopContract } from './shopContract.ts'

const { titleKey, contentKey } = shopContract.schoolNotice

/** What the school tells its pupils about study cards. */
export class SchoolNotice {
  private constructor(private readonly json: JsonMap) {}

  static fromJson(json: unknown): SchoolNotice | null {
    const map = asMap(json)
    return map && new SchoolNotice(map)
  }

  get title(): string | null {
    return VLMap.value(this.json, titleKey, 'text')
  }

  get content(): string | null {
    return VLMap.value(this.json, contentKey, 'text')
  }

  toJson(): JsonMap {
    return this.json
  }
}
