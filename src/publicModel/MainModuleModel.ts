import { asMap, type JsonMap } from '@/platform/json.ts'
import { VLMap } from '@/plugins/base_kit/base/extension/VLMap.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'

/** A module of contents, such as the extended reading. */
export class MainModuleModel {
  detailPhoto: string | null = null
  remark: string | null = null
  toPublic: number | null = null
  pcDetailPhoto: string | null = null
  createAt: string | null = null
  seq: number | null = null
  gradeTypeId: number | null = null
  mainPhoto: string | null = null
  pcMainPhoto: string | null = null
  provinceId: number | null = null
  pid: string | null = null
  cityId: number | null = null
  free: number | null = null
  isLock: number | null = null
  /** The items of the module, given by the screen that shows them. */
  expandList: unknown[] | null = null

  constructor(
    readonly id: string,
    readonly name: string,
    readonly category: number,
    readonly type: string,
  ) {}

  static fromJson(json: unknown): MainModuleModel | null {
    const map = asMap(json) ?? {}
    const text = (key: string) => VLMap.value(map, key, 'text')
    const int = (key: string) => VLMap.value(map, key, 'int')
    const [id, name, type, category] = [text('id'), text('name'), text('type'), int('category')]
    if (!VLString.isNotEmpty(id) || !VLString.isNotEmpty(name) || !VLString.isNotEmpty(type)) return null
    if (category === null) return null
    return Object.assign(new MainModuleModel(id, name, category, type), {
      detailPhoto: text('detailPhoto'),
      remark: text('remark'),
      toPublic: int('toPublic'),
      pcDetailPhoto: text('pcDetailPhoto'),
      createAt: text('createAt'),
      seq: int('seq'),
      gradeTypeId: int('gradeTypeId'),
      mainPhoto: text('mainPhoto'),
      pcMainPhoto: text('pcMainPhoto'),
      provinceId: int('provinceId'),
      pid: text('pid'),
      cityId: int('cityId'),
      free: int('free'),
      isLock: int('isLock'),
    })
  }

  toJson(): JsonMap {
    const { id, name, category, type, expandList: _, ...optional } = this
    return { id, name, category, type, ...optional }
  }
}
