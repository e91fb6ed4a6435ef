import type { ExpandDubAlbumModel } from '@/pages/expand/models/ExpandDubAlbumModel.ts'
import type { ExpandDubVideoMaterialModel } from '@/pages/expand/models/ExpandDubVideoMaterialModel.ts'
import { LockStatusAndFreeControl } from '@/pages/shop/LockStatusAndFreeControl.ts'
import type { JsonMap } from '@/platform/json.ts'
import {
  bool,
  decimal,
  type Field,
  integer,
  jsonRecord,
  optional,
  readables,
  text,
} from '@/plugins/base_kit/base/utils/jsonRecord.ts'

/** The modules below one. */
const children: Field<ExamModuleModel[]> = readables(json => ExamModuleModel.fromJson(json))

const fields = {
  id: text,
  name: text,
  cityId: integer,
  provinceId: integer,
  pid: text,
  channelKey: text,
  platformId: text,
  gradeId: integer,
  publishScopeType: decimal,
  publish: bool,
  free: bool,
  createAt: text,
  seq: integer,
  moduleContentType: integer,
  remark: text,
  moduleClassify: integer,
  mainPhoto: text,
  children,
  /** 1: closed to this pupil. */
  lockStatus: optional(integer),
}

/** A part of what there is to learn: a node of the tree that the server builds for a region and a grade. */
export class ExamModuleModel extends LockStatusAndFreeControl(jsonRecord(fields)) {
  /** Of a module for dubbing, given by the tab that shows it. Null without any. */
  dubAlbumList: ExpandDubAlbumModel[] | null = null
  dubMaterialList: ExpandDubVideoMaterialModel[] | null = null

  /** The remark stays here. */
  override toJson(): JsonMap {
    const { remark: _, ...json } = super.toJson()
    return json
  }
}
