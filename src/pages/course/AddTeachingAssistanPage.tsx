import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetState } from '@/common/base/AppWidgetState.ts'
import { VLMethodChannel } from '@/common/config/VLMethodChannel.ts'
import { AppBarUtils } from '@/common/utils/AppBarUtils.tsx'
import { ImageUtils } from '@/plugins/base_ui/widgets/image/ImageUtils.tsx'
import { Scaffold } from '@/toolkit/Scaffold.tsx'
import styles from './AddTeachingAssistanPage.module.css'

/** The teaching assistant of a course, whom the pupil or a parent adds in WeChat. */
export class AddTeachingAssistanPage extends AppWidget {
  constructor(
    readonly wechatTitle: string,
    readonly wechatIntro: string,
    readonly wechatQrUrl: string,
    readonly wechatLink: string,
  ) {
    super()
  }

  createState() {
    return new _AddTeachingAssistanPageState()
  }
}

class _AddTeachingAssistanPageState extends AppWidgetState<AddTeachingAssistanPage> {
  private _opening = false

  override build(): ReactNode {
    const { wechatTitle, wechatIntro, wechatQrUrl } = this.widget
    return (
      <Scaffold appBar={AppBarUtils.buildCommonAppBar(this.context, { titleText: '添加助教' })}>
        <div className={styles.page}>
          <h2 className={styles.title}>{wechatTitle}</h2>
          <div className={styles.code}>{ImageUtils.fill(wechatQrUrl)}</div>
          <p className={styles.intro}>{wechatIntro}</p>
          <button type="button" className={styles.button} onClick={this._openContactAssistant}>
            立即添加
          </button>
        </div>
      </Scaffold>
    )
  }

  /** One call at a time, however often the pupil taps. */
  private readonly _openContactAssistant = async () => {
    if (this._opening) return
    const link = this.widget.wechatLink.trim()
    if (!link) {
      this.toast('助教微信链接缺失，请联系助教获取')
      return
    }
    this._opening = true
    const { data, error } = await VLMethodChannel.shared.openContactAssistant(link)
    this._opening = false
    if (!this.isOpen) return
    if (error) this.showMessageDialogSingle(error.detailMessage)
    else if (data !== true) this.toast('打开微信失败，请稍后重试')
  }
}
