import { WireEnum } from '@/plugins/base_kit/base/utils/WireEnum.ts'

/** The feature that a screen belongs to. `value` names it in every report. */
export class ModuleKey extends WireEnum<string> {
  static readonly undefined = new ModuleKey('undefined')
  static readonly home = new ModuleKey('home')
  static readonly exam = new ModuleKey('exam')
  static readonly course = new ModuleKey('course')
  static readonly expand = new ModuleKey('expand')
  static readonly profile = new ModuleKey('profile')
  static readonly hearOfExam = new ModuleKey('hear-of-exam')
  static readonly strangeWord = new ModuleKey('new-strange-word')
  static readonly wordHomeworkNew = new ModuleKey('new-word-homework')
  static readonly wordPracticeNew = new ModuleKey('new-word-practice')
  static readonly phoneticSymbolHomework = new ModuleKey('phoneticSymbol-homework')
  static readonly dubPracticeNew = new ModuleKey('new-dub-practice')
  static readonly dubHomeworkNew = new ModuleKey('new-dub-homework')
  static readonly dubDialog = new ModuleKey('dub-dialog')
  static readonly textPractice = new ModuleKey('text-practice')
  static readonly textHomework = new ModuleKey('text-homework')
  static readonly events = new ModuleKey('events')
  static readonly phoneticSymbolPlan = new ModuleKey('phoneticSymbol-plan')

  private constructor(value: string) {
    super(value, '')
  }
}
