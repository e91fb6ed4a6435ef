import type { ReactNode } from 'react'
import type { AssistantInfo } from '@/pages/home/AssistantInfo.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { MessageDialog } from '@/plugins/base_ui/widgets/MessageDialog.tsx'
import type { SchoolNotice } from '@/publicModel/SchoolNotice.ts'
import type { StudyVoucherModel } from '@/publicModel/StudyVoucherModel.ts'
import { UserData } from '@/publicModel/UserData.ts'
import type { BuildContext } from '@/toolkit/BuildContext.ts'
import type { Route } from '@/toolkit/Route.ts'
import { AssistantCard } from './AssistantCard.tsx'
import { openVipListPage } from './openVipListPage.ts'
import { readAssistant } from './readAssistant.ts'
import styles from './VipUtils.module.css'

type Action = () => void

interface LeaveOptions {
  cancelCallback?: Action | null
  /** False keeps the back gesture from closing the dialog. */
  onWillPop?: boolean
}

/** Why a feature stays closed, said to a pupil without and with a teaching assistant. */
interface Reason {
  plain: string
  withAssistant: string
  isRenewal: boolean
}

const missing: Reason = {
  plain: '你还没有开通学习卡，暂时无法使用此功能（内容）哦~',
  withAssistant: '你还没有开通学习卡，暂时无法使用此功能（内容）哦~请及时联系助教老师为你开通。',
  isRenewal: false,
}
const expired: Reason = {
  plain: '你的学习卡已过期，暂时无法使用此功能（内容）哦~请及时续期。',
  withAssistant: '你的学习卡已过期，暂时无法使用此功能（内容）哦~请及时联系助教老师进行续期。',
  isRenewal: true,
}
const notIncluded: Reason = {
  plain: '你没有查看该模块的权限，暂时无法使用此功能（内容）哦~',
  withAssistant: '同学你好，你没有查看该模块的权限，暂时无法完成练习，可选择以下方式进行添加哦~',
  isRenewal: false,
}

/** Screens whose dialog is on its way. A second tap before it is there opens no other. */
const beingTold = new WeakSet<Route>()

async function tell(context: BuildContext, reason: Reason, onConfirm: Action, options: LeaveOptions = {}) {
  const { route } = context
  if (!route || beingTold.has(route)) return
  beingTold.add(route)
  const assistant = await readAssistant()
  beingTold.delete(route)
  if (!route.isActive) return
  const { plain, withAssistant, isRenewal } = reason
  if (assistant) {
    VipUtils.showAssistantDialog(context, withAssistant, assistant, isRenewal, onConfirm, options)
  } else {
    MessageDialog.showMessageDialog(context, plain, { ...options, confirmCallback: onConfirm })
  }
}

/** What a pupil sees in front of what their study card does not open. */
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
    if (pupil && !card && !pupil.hasNoCard) return false
    void tell(context, card ? expired : missing, onConfirm, options)
    return true
  }

  /** For a module that the pupil's study card does not include. */
  static noPermission(context: BuildContext): void {
    void tell(context, notIncluded, () => void openVipListPage(context))
  }

  /**
   * For a tap on what stays locked to a pupil whose record says that their membership has ended. Where their study card
   * does not say so too, such as after a renewal, they see the card.
   */
  static explainLock(context: BuildContext, card = UserData.loggedUserData?.lastVoucher ?? null): void {
    const showCard = () => void openVipListPage(context)
    if (!VipUtils.vipExpire(context, card, showCard)) showCard()
  }

  /** Stands in place of the details of a score. */
  static lock(context: BuildContext, card: StudyVoucherModel | null): ReactNode {
    return (
      <button type="button" className={styles.lock} onClick={() => VipUtils.explainLock(context, card)}>
        <img src="assets/images/public/icon_vip_lock.png" alt="" className={styles.lockIcon} />
        升级会员，查看评测详情
      </button>
    )
  }

  static showVipDialog(context: BuildContext, notice: SchoolNotice | null): void {
    if (!VLString.isNotEmpty(notice?.content)) return
    const title = VLString.isNotEmpty(notice.title) ? { title: notice.title } : {}
    MessageDialog.showMessageDialog(context, notice.content, { ...title, dialogStyle: 'one' })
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
