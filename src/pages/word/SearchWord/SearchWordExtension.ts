import { ModuleKey } from '@/common/report/ModuleKey.ts'
import type { BaseWidgetState } from '@/plugins/base_kit/base/widgets/BaseWidgetState.tsx'
import { VLLog } from '@/plugins/base_kit/VLLog.ts'
import { FlutterEvaluatePluginV2 } from '@/plugins/evaluate/FlutterEvaluatePluginV2.ts'
import type { Constructor } from '@/toolkit/mixin.ts'
import type { SearchWordModel } from './SearchWordModel.ts'
import { WordDialog } from './WordDialog.tsx'

/** For a screen with a text whose words explain themselves by a tap. */
export function SearchWordExtension<T extends Constructor<BaseWidgetState>>(Base: T) {
  abstract class WithSearchWord extends Base {
    /** The sheet has come into view: opened, or uncovered again. */
    didAppearOfWordDialog(_isOpened: boolean): void {}

    /** The sheet was closed, or covered by the details of its word. */
    didDisappearOfWordDialog(_isClosed: boolean): void {}

    /** Gives the word that is shown, or null. Deaf from the start of a recording to its score. */
    async showDialogOnTapWord(text: string): Promise<SearchWordModel | null> {
      const { isStarting, isEvaluating } = FlutterEvaluatePluginV2.shared
      if (isStarting || isEvaluating) return null
      VLLog.printLog(`_showDialogOnTapWord.word: ${text}`)
      const dialog = await WordDialog.asyncShow(
        this.context,
        ModuleKey.dubDialog,
        text,
        isOpened => this.didAppearOfWordDialog(isOpened),
        isClosed => this.didDisappearOfWordDialog(isClosed),
      )
      if (!dialog || !this.isOpen) return null
      void dialog.showDialog(this.context)
      return dialog.word
    }
  }
  return WithSearchWord
}
