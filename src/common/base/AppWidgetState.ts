import { BaseWidgetState } from '@/plugins/base_kit/base/widgets/BaseWidgetState.tsx'
import { AppContextMixin } from './AppContextMixin.ts'
import type { AppWidget } from './AppWidget.ts'

/** The state of a part of a screen. */
export abstract class AppWidgetState<W extends AppWidget = AppWidget> extends AppContextMixin(
  BaseWidgetState,
)<W> {
  /**
   * Answers at once whether the app may record. When it may not, a dialog asks the pupil to allow it in the
   * system's settings, and checks again when they say that they have.
   */
  async checkRecordAuthority(): Promise<boolean> {
    const { FlutterEvaluatePluginV2 } = await import('@/plugins/evaluate/FlutterEvaluatePluginV2.ts')
    if (await FlutterEvaluatePluginV2.shared.checkRecordAuthority()) return true
    setTimeout(() => {
      this.showMessageDialog('很抱歉，当前缺少录音权限，请开放权限后重试', {
        confirmText: '已开放权限',
        confirmCallback: () => void this.checkRecordAuthority(),
      })
    }, 350)
    return false
  }
}
