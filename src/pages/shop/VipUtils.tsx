import { VLMethodChannel } from '@/common/config/VLMethodChannel.ts'
import { AssistantInfo } from '@/pages/home/AssistantInfo.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { FlutterVLBaseMCPlugin } from '@/plugins/base_kit/FlutterVLBaseMCPlugin.ts'
import { MessageDialog } from '@/plugins/base_ui/widgets/MessageDialog.tsx'
import { UserData } from '@/publicModel/UserData.ts'
import type { BuildContext } from '@/toolkit/BuildContext.ts'
import type { StudyVoucherModel } from './StudyVoucherModel.ts'
import styles from './VipUtils.module.css'

type Action = () => void

interface LeaveOptions {
  cancelCallback?: Action | null
  /** False keeps the back gesture from closing the dialog. */
  onWillPop?: boolean
}

const missing = {
  plain: '你还没有开通学习卡，暂时无法使用此功能（内容）哦~',
  withAssistant: '你还没有开通学习卡，暂时无法使用此功能（内容）哦~请及时联系助教老师为你开通。',
}
const expired = {
  plain: '你的学习卡已过期，暂时无法使用此功能（内容）哦~请及时续期。',
  withAssistant: '你的学习卡已过期，暂时无法使用此功能（内容）哦~请及时联系助教老师进行续期。',
}

const toast = (text: string) => void FlutterVLBaseMCPlugin.shared.toast(text).catch(() => {})

/** The teacher whom the home tab has stored; null without a name or a number. */
async function readAssistant(): Promise<AssistantInfo | null> {
  const stored = await FlutterVLBaseMCPlugin.cacheGet('assistantInfo', 'map').catch(() => null)
  const assistant = AssistantInfo.fromJson(stored)
  const isKnown =
    VLString.isNotEmpty(assistant?.assistantName) && VLString.isNotEmpty(assistant.assistantPhone)
  return isKnown ? assistant : null
}

function AssistantCard({ assistant }: { assistant: AssistantInfo }) {
  const phone = assistant.assistantPhone ?? ''
  const copy = () =>
    navigator.clipboard.writeText(phone).then(
      () => toast('已复制微信号'),
      () => toast(phone),
    )
  const call = () => {
    if (phone) void VLMethodChannel.shared.callPhone(phone)
    else toast('手机号码为空')
  }
  return (
    <div className={styles.assistant}>
      <img src="assets/images/ic_default_avatar.png" alt="" className={styles.avatar} />
      <div className={styles.person}>
        <strong>{assistant.assistantName}</strong>
        <span>{phone}</span>
      </div>
      <div className={styles.contacts}>
        <button type="button" onClick={() => void copy()}>
          加微信
        </button>
        <button type="button" onClick={call}>
          打电话
        </button>
      </div>
    </div>
  )
}

export class VipUtils {
  /** Answers at once whether the pupil's study card stops them; a dialog then says so. */
  static vipExpire(
    context: BuildContext,
    card: StudyVoucherModel | null,
    onConfirm: Action,
    options: LeaveOptions = {},
  ): boolean {
    const pupil = UserData.loggedUserData
    if (pupil?.isVisitorAccount || pupil?.isReviewAccount || card?.expireStatus === false) return false
    const { plain, withAssistant } = card ? expired : missing
    const tell = async () => {
      const assistant = await readAssistant()
      if (!context.route?.isActive) return
      if (assistant) {
        VipUtils.showAssistantDialog(context, withAssistant, assistant, card !== null, onConfirm, options)
      } else {
        MessageDialog.showMessageDialog(context, plain, { ...options, confirmCallback: onConfirm })
      }
    }
    void tell()
    return true
  }

  /** Offers the assistant's help, or to do it oneself. */
  static showAssistantDialog(
    context: BuildContext,
    message: string,
    assistant: AssistantInfo,
    isRenewal: boolean,
    onSelf: Action,
    options: LeaveOptions = {},
  ): void {
    MessageDialog.showMessageDialog(context, message, {
      ...options,
      msgTextSpan: <AssistantCard assistant={assistant} />,
      confirmText: isRenewal ? '自己去续期' : '自己去开通',
      confirmCallback: onSelf,
    })
  }
}
