import { AppWidget, type AppWidgetOptions } from '@/common/base/AppWidget.ts'
import { AppWidgetState } from '@/common/base/AppWidgetState.ts'
import { VLDouble } from '@/plugins/base_kit/base/extension/VLDouble.ts'
import { AppCommonButton } from '@/plugins/base_ui/widgets/AppCommonButton.tsx'
import { DialogFrame } from '@/plugins/base_ui/widgets/DialogFrame.tsx'
import { showModal } from '@/plugins/base_ui/widgets/showModal.ts'
import type { HomeworkTaskSubmittedResult } from '@/publicModel/HomeworkTaskSubmittedResult.ts'
import type { BuildContext } from '@/toolkit/BuildContext.ts'
import styles from './HomeworkTaskSubmittedMinFinishRateAlert.module.css'

interface AlertOptions extends AppWidgetOptions {
  /** Runs once the pupil has closed the alert. */
  onClose?: () => void
}

const figure = VLDouble.vlToStringAsFixedAndTrimmingZero

/** Tells the pupil that the homework falls short of what the teacher asks, and has to be done again. */
export class HomeworkTaskSubmittedMinFinishRateAlert extends AppWidget {
  constructor(
    readonly result: HomeworkTaskSubmittedResult,
    readonly options: AlertOptions = {},
  ) {
    super(options)
  }

  createState() {
    return new AlertState()
  }

  /** Returns at once. Only the button closes the alert. */
  show(context: BuildContext): void {
    void showModal(context, () => this.toElement(), {
      motion: 'dialog',
      barrierDismissible: false,
      onWillPop: false,
    })
  }
}

class AlertState extends AppWidgetState<HomeworkTaskSubmittedMinFinishRateAlert> {
  private _close() {
    const { navigator, route } = this.context
    if (!route?.isActive) return
    navigator.removeRoute(route)
    this.widget.options.onClose?.()
  }

  override build() {
    const { score, scoreRate, minFinishRate } = this.widget.result
    return (
      <DialogFrame buttons={<AppCommonButton text="确定" onTap={() => this._close()} />}>
        <p className={styles.score}>本次得分: {figure(score)}分</p>
        <p className={styles.rate}>得分率: {figure(scoreRate)}%</p>
        <p className={styles.advice}>
          未达到老师设定的得分率（{figure(minFinishRate)}%）标准，作业将被打回，请重做。
        </p>
      </DialogFrame>
    )
  }
}
