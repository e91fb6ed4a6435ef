import { VLMethodChannel } from '@/common/config/VLMethodChannel.ts'
import { copyAndTell } from '@/common/utils/copyAndTell.ts'
import { FlutterVLBaseMCPlugin } from '@/plugins/base_kit/FlutterVLBaseMCPlugin.ts'
import { AppCommonButton } from '@/plugins/base_ui/widgets/AppCommonButton.tsx'
import { MessageDialog } from '@/plugins/base_ui/widgets/MessageDialog.tsx'
import { SheetFrame } from '@/plugins/base_ui/widgets/SheetFrame.tsx'
import { showModal } from '@/plugins/base_ui/widgets/showModal.ts'
import { NetConfig } from '@/plugins/net/core/NetConfig.ts'
import type { BuildContext } from '@/toolkit/BuildContext.ts'
import styles from './OrderShareDialog.module.css'

interface OrderShareOptions {
  /** The page of the payment site that takes orders of this kind. */
  router?: 'shop-order' | 'course-order'
  /** Runs when the app is about to be left for WeChat. */
  onWechatShareLaunched?: () => void
}

type Way = 'send' | 'copy'

/** Null while the environment has no payment site. */
function paymentLink(orderId: string, router: string): string | null {
  const payHost = NetConfig.shared.config?.appHost.otherHosts.payHost
  return payHost ? `${payHost}/${router}?orderId=${encodeURIComponent(orderId)}` : null
}

/** Pupils never pay themselves: a parent gets the link to the payment of an order. */
export class OrderShareDialog {
  static showOrderShareDialog(
    context: BuildContext,
    orderId: string,
    { router = 'shop-order', onWechatShareLaunched }: OrderShareOptions = {},
  ): void {
    const hand = async () => {
      const way = await showModal<Way>(context, close => (
        <SheetFrame title="家长管控" onClose={close}>
          <Ways choose={close} />
        </SheetFrame>
      ))
      if (!way) return
      const link = paymentLink(orderId, router)
      if (!link) {
        await FlutterVLBaseMCPlugin.shared.toast('获取支付链接失败，请稍后重试')
        return
      }
      if (way === 'copy') {
        await copyAndTell(link)
        return
      }
      onWechatShareLaunched?.()
      const { error } = await VLMethodChannel.shared.wxShare(link, { title: '点击进入完成订单' })
      if (error) MessageDialog.showMessageDialog(context, error.detailMessage, { dialogStyle: 'one' })
    }
    void hand()
  }
}

function Ways({ choose }: { choose: (way: Way) => void }) {
  return (
    <div className={styles.box}>
      <img src="assets/images/shop/parent_pays.png" alt="" className={styles.picture} />
      <p className={styles.text}>订单需要由家长确认并完成后续支付操作。</p>
      <div className={styles.buttons}>
        <AppCommonButton text="直接复制" buttonStyle="cancel" onTap={() => choose('copy')} />
        <AppCommonButton text="发送给家长" upColor={0xfff87858} onTap={() => choose('send')} />
      </div>
    </div>
  )
}
