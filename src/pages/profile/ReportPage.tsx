import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetStateNetRequest } from '@/common/base/AppWidgetStateNetRequest.tsx'
import { AppBarUtils } from '@/common/utils/AppBarUtils.tsx'
import { VLTextField } from '@/common/widgets/VLTextField.tsx'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { AppCommonButton } from '@/plugins/base_ui/widgets/AppCommonButton.tsx'
import { DioClient } from '@/plugins/net/core/DioClient.ts'
import { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import { FocusNode } from '@/toolkit/FocusNode.ts'
import { Scaffold } from '@/toolkit/Scaffold.tsx'
import { FeedbackSender } from './feedback/utils/FeedbackSender.ts'
import styles from './ReportPage.module.css'

/** On Android, whatever the pupil wants to complain about. */
export class ReportPage extends AppWidget {
  createState() {
    return new _ReportPageState()
  }
}

const mostCharacters = 50
/** For the keyboard to close. */
const submitDelay = 200

class _ReportPageState extends AppWidgetStateNetRequest<ReportPage> {
  private readonly _focusNode = new FocusNode()
  private readonly _sender = new FeedbackSender(this)
  private _text = ''
  private _isSubmitting = false

  private readonly _submit = () => {
    if (this._isSubmitting) return
    this._isSubmitting = true
    this._focusNode.unfocus()
    setTimeout(async () => {
      if (this.isOpen) await this.submitMessage()
      this._isSubmitting = false
    }, submitDelay)
  }

  async submitMessage(): Promise<void> {
    if (this.isNotLoggedInAndShowMessage(this.context)) return
    const check = new VLDioRequestTask({ path: '/web/healthCheckClient', data: {}, showLoading: false })
    DioClient.requestTask(check).catch(error => this.printLog(String(error)))
    try {
      await this._sender.send({ content: this._text })
      this.toast('提交成功')
      this.vlPop()
    } catch (error) {
      this.tellFailure(error, '提交失败，请重试')
    }
  }

  private readonly _changed = (text: string) =>
    this.setState(() => {
      this._text = text
    })

  override build(): ReactNode {
    return (
      <Scaffold
        appBar={AppBarUtils.buildCommonAppBar(this.context, { titleText: '举报' })}
        background={0xfff6f6f9}
      >
        {this.widgetOfContent()}
      </Scaffold>
    )
  }

  override widgetOfContent(): ReactNode {
    return (
      <div className={styles.page}>
        <div className={styles.box}>
          <VLTextField
            focusNode={this._focusNode}
            hintText="请输入内容"
            maxLines={3}
            maxLength={mostCharacters}
            autofocus
            onChanged={this._changed}
          />
        </div>
        <p className={styles.count}>还可输入{mostCharacters - this._text.length}个字</p>
        <AppCommonButton text="提交" enable={VLString.isNotEmpty(this._text)} onTap={this._submit} />
      </div>
    )
  }
}
