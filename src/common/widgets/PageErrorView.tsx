import { AppWidget, type AppWidgetOptions } from '@/common/base/AppWidget.ts'
import { AppWidgetState } from '@/common/base/AppWidgetState.ts'
import { AppCommonButton } from '@/plugins/base_ui/widgets/AppCommonButton.tsx'
import { Spinner } from '@/toolkit/Spinner.tsx'
import styles from './PageErrorView.module.css'

/** What stands in place of a page that could not be loaded. Its owner says when it loads again. */
export class PageErrorView extends AppWidget {
  constructor(
    readonly onReload: () => void,
    options: AppWidgetOptions = {},
  ) {
    super(options)
  }

  createState() {
    return new PageErrorViewState()
  }
}

export class PageErrorViewState extends AppWidgetState<PageErrorView> {
  private _busy = false

  startLoading(): void {
    this._show(true)
  }

  stopLoading(): void {
    this._show(false)
  }

  private _show(loading: boolean) {
    this.setState(() => {
      this._busy = loading
    })
  }

  override build() {
    return (
      <div className={styles.view}>
        <img src="assets/images/error/ic_request_error.png" alt="" className={styles.picture} />
        <p className={styles.text}>数据加载异常，请点击重新加载</p>
        <div className={styles.button}>
          <AppCommonButton
            text="重新加载"
            child={this._busy ? <Loading /> : null}
            onTap={this._busy ? null : this.widget.onReload}
          />
        </div>
      </div>
    )
  }
}

function Loading() {
  return (
    <span role="progressbar" aria-label="加载中">
      <Spinner />
    </span>
  )
}
