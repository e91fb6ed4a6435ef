import { VLMethodChannel } from '@/common/config/VLMethodChannel.ts'
import { copyAndTell } from '@/common/utils/copyAndTell.ts'
import type { AssistantInfo } from '@/pages/home/AssistantInfo.ts'
import { FlutterVLBaseMCPlugin } from '@/plugins/base_kit/FlutterVLBaseMCPlugin.ts'
import styles from './AssistantCard.module.css'

/** A teaching assistant with the two ways to reach them. */
export function AssistantCard({ assistant }: { assistant: AssistantInfo }) {
  const phone = assistant.assistantPhone ?? ''
  const call = () => {
    if (phone) void VLMethodChannel.shared.callPhone(phone)
    else void FlutterVLBaseMCPlugin.shared.toast('手机号码为空')
  }
  return (
    <div className={styles.card}>
      <img src="assets/images/ic_default_avatar.png" alt="" className={styles.avatar} />
      <div className={styles.person}>
        <strong>{assistant.assistantName}</strong>
        <span>{phone}</span>
      </div>
      <div className={styles.contacts}>
        <button type="button" onClick={() => void copyAndTell(phone, '已复制微信号')}>
          加微信
        </button>
        <button type="button" onClick={call}>
          打电话
        </button>
      </div>
    </div>
  )
}
