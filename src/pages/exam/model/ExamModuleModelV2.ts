import { LockStatusAndFreeControl } from '@/pages/shop/LockStatusAndFreeControl.ts'
import { ReadingData } from '@/pages/text/model/ReadingData.ts'
import {
  anything,
  bool,
  decimal,
  forgiving,
  integer,
  jsonRecord,
  readables,
  text,
} from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import { WordGroupModuleData } from './WordGroupModuleData.ts'

/** What a module has for one unit of a textbook. */
export class ExamModuleModelV2 extends LockStatusAndFreeControl(
  jsonRecord({
    ...forgiving({
      id: text,
      free: bool,
      /** 0: open to everybody. */
      lockStatus: integer,
      name: text,
      platformId: text,
      channelKey: text,
      pid: text,
      provinceId: decimal,
      cityId: decimal,
      gradeId: decimal,
      publish: bool,
      publishScopeType: decimal,
      moduleClassify: decimal,
      moduleContentType: decimal,
      seq: decimal,
      mainPhoto: text,
      detailPhoto: text,
      pcMainPhoto: text,
      pcDetailPhoto: text,
      remark: text,
      provinceName: anything,
      cityName: anything,
      gradeName: anything,
      childrenNum: decimal,
      productNum: decimal,
      schoolNum: decimal,
      paperNum: decimal,
    }),
    textbookGroupModuleData: readables(json => ReadingData.fromJson(json)),
    wordGroupModuleData: readables(json => WordGroupModuleData.fromJson(json)),
  }),
) {
  get isWordModule(): boolean {
    return this.moduleClassify === 3 && this.moduleContentType === 13
  }
}
