import type { ModuleKey } from '@/common/report/ModuleKey.ts'
import { loadCode } from '@/common/utils/loadCode.ts'
import { openScreen } from '@/common/utils/openScreen.ts'
import { WordMaterial } from '@/pages/enum/WordMaterial.ts'
import { asMap } from '@/platform/json.ts'
import { VLLog } from '@/plugins/base_kit/VLLog.ts'
import type { JSChannel } from '@/plugins/base_ui/widgets/webview/JSChannel.ts'
import type { VLWebViewState } from '@/plugins/base_ui/widgets/webview/VLWebView.tsx'
import type { BuildContext } from '@/toolkit/BuildContext.ts'

/** The line on which a report page asks for the details of a word, or says that it is empty. */
export class ReportChannel implements JSChannel {
  readonly name = 'appReportService'
  pageEmptyCallback: (() => void) | null = null
  /** From the tap on a word until what it has opened is closed. A second tap asks for nothing more. */
  private isExplaining = false

  constructor(readonly moduleKey: ModuleKey) {}

  async onMessage(context: BuildContext, webView: VLWebViewState, message: string): Promise<void> {
    try {
      const { method, params } = asMap(JSON.parse(message)) ?? {}
      if (method === 'pageEmpty') this.pageEmptyCallback?.()
      if (method === 'showWord') {
        await this.explain(() => this.showWord(context, webView, asMap(params)?.word))
      }
      if (method === 'wordDetails') await this.explain(() => this.wordDetails(context, asMap(params) ?? {}))
    } catch (error) {
      VLLog.w('', String(error))
    }
  }

  private async explain(open: () => Promise<void>) {
    if (this.isExplaining) return
    this.isExplaining = true
    try {
      await open()
    } finally {
      this.isExplaining = false
    }
  }

  private async showWord(context: BuildContext, webView: VLWebViewState, word: unknown) {
    if (word === '' || word === null || word === undefined) return
    if (typeof word !== 'string') throw new TypeError('"word" is no text')
    const loaded = await loadCode(() => import('@/pages/word/SearchWord/WordDialog.tsx'))
    const dialog = await loaded?.WordDialog.asyncShow(
      context,
      this.moduleKey,
      word,
      () => {},
      isClosed => {
        if (isClosed && webView.mounted) webView.runJS()
      },
    )
    if (dialog && webView.mounted) await dialog.showDialog(context)
  }

  private async wordDetails(context: BuildContext, { wordId, materialType = null }: Record<string, unknown>) {
    if (typeof wordId !== 'string') throw new TypeError('"wordId" is no text')
    if (materialType !== null && !Number.isInteger(materialType))
      throw new TypeError('"materialType" is no whole number')
    const isWordPhrase = materialType === WordMaterial.phrase
    await openScreen(context, async () => {
      const { WordDetailsPage } = await import('@/pages/word/WordDetailsPage.tsx')
      return new WordDetailsPage(this.moduleKey, wordId, { isWordPhrase })
    })
  }
}
