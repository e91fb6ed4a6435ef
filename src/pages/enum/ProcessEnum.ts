import { WireEnum } from '@/plugins/base_kit/base/utils/WireEnum.ts'

/** Kind of a practice process. */
export class ProcessTypeIdEnum extends WireEnum<number> {
  static readonly record = new ProcessTypeIdEnum(4, '录音作答')
  static readonly select = new ProcessTypeIdEnum(9, '选择填空')
  static readonly conjunction = new ProcessTypeIdEnum(11, '连词')
}

/** What a spoken answer is scored as. */
export class EvaluateTypeIdEnum extends WireEnum<number> {
  static readonly word = new EvaluateTypeIdEnum(1, '单词')
  static readonly sentence = new EvaluateTypeIdEnum(2, '语句')
  static readonly paragraph = new EvaluateTypeIdEnum(3, '段落')
}

/** Kind of a process material. */
export class ProcessMaterialTypeEnum extends WireEnum<number> {
  static readonly audio = new ProcessMaterialTypeEnum(1, '音频')
  static readonly text = new ProcessMaterialTypeEnum(2, '文本内容')
  static readonly video = new ProcessMaterialTypeEnum(3, '视频')
  static readonly image = new ProcessMaterialTypeEnum(4, '图片')
}

/** How a material is shown. */
export class ProcessMaterialShowTypeEnum extends WireEnum<number> {
  static readonly video = new ProcessMaterialShowTypeEnum(0, '视频')
  static readonly image = new ProcessMaterialShowTypeEnum(1, '图片')
  static readonly text = new ProcessMaterialShowTypeEnum(2, '文字')
  static readonly multipleSelectText = new ProcessMaterialShowTypeEnum(3, '多音频选择题文本')
  static readonly singleSelectText = new ProcessMaterialShowTypeEnum(4, '多音频选择题文本')
  static readonly gapFilling = new ProcessMaterialShowTypeEnum(5, '填空题')
  static readonly conjunction = new ProcessMaterialShowTypeEnum(12, '连词题')
}

/** Role of a text material. */
export class ProcessMaterialTextTypeEnum extends WireEnum<number> {
  static readonly normal = new ProcessMaterialTextTypeEnum(1, '普通文本')
  static readonly question = new ProcessMaterialTextTypeEnum(2, '题干文本')
  static readonly parse = new ProcessMaterialTextTypeEnum(3, '解析文本')
}

/** Media kind of an option's file. */
export class ProcessSelectFileTypeEnum extends WireEnum<number> {
  static readonly video = new ProcessSelectFileTypeEnum(1, '视频')
  static readonly audio = new ProcessSelectFileTypeEnum(2, '音频')
  static readonly image = new ProcessSelectFileTypeEnum(3, '图片')
}
