import { openVipListPage } from '@/pages/shop/openVipListPage.ts'
import { readAssistant } from '@/pages/shop/readAssistant.ts'
import { VipUtils } from '@/pages/shop/VipUtils.tsx'
import { parseDate } from '@/plugins/base_kit/base/utils/DateUtil.ts'
import type { StudyVoucherModel } from '@/publicModel/StudyVoucherModel.ts'
import type { UserData } from '@/publicModel/UserData.ts'
import { type BuildContext, useBuildContext } from '@/toolkit/BuildContext.ts'
import { InlinePicture } from '@/toolkit/InlinePicture.tsx'
import { useToday } from '@/toolkit/useToday.ts'
import styles from './StudyCardStatus.module.css'

const day = 24 * 60 * 60_000
/** From here on the pupil is told how many days are left. */
const lastDays = 30

function daysLeft({ vipExpireDate }: StudyVoucherModel): number {
  const end = parseDate(vipExpireDate ?? '')?.getTime() ?? 0
  return Math.max(0, Math.trunc((end - Date.now()) / day))
}

/** The assistant renews the card, when there is one. */
async function renew(context: BuildContext) {
  const toCards = () => void openVipListPage(context)
  const assistant = await readAssistant()
  if (!context.route?.isActive) return
  if (!assistant) return toCards()
  const message = '你的学习卡已过期，为避免影响后续的学习，请及时联系助教老师进行续期哦~'
  VipUtils.showAssistantDialog(context, message, assistant, true, toCards)
}

/** How the pupil's study card stands, once that is known. It leads to the cards. */
export function StudyCardStatus({ pupil }: { pupil: UserData }) {
  useToday()
  const context = useBuildContext()
  const card = pupil.lastVoucher
  if (pupil.isVisitorAccount || pupil.isReviewAccount || (!card && !pupil.hasNoCard)) return null
  const toCards = () => void openVipListPage(context)
  if (card?.expireStatus !== false) {
    return (
      <button
        type="button"
        className={`${styles.status} ${styles.none}`}
        onClick={card ? () => void renew(context) : toCards}
      >
        <InlinePicture src="assets/images/学习卡已过期.png" className={styles.icon} />
        {card ? '学习卡已过期' : '未开通学习卡'}
      </button>
    )
  }
  const days = daysLeft(card)
  return (
    <button type="button" className={styles.status} aria-label="我的学习卡" onClick={toCards}>
      <InlinePicture src="assets/images/学习卡未过期.png" className={styles.icon} />
      {days <= lastDays && `${days}天后到期`}
    </button>
  )
}
