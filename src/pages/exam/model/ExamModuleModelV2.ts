import { decimal, jsonRecord, list } from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import { WordGroupModuleData } from './WordGroupModuleData.ts'

/** What a module has for one unit of a textbook. */
export class ExamModuleModelV2 extends jsonRecord({
  moduleClassify: decimal,
  moduleContentType: decimal,
  wordGroupModuleData: list(WordGroupModuleData),
}) {
  get isWordModule(): boolean {
    return this.moduleClassify === 3 && this.moduleContentType === 13
  }
}
