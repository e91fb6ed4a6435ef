import { VLMethodChannel } from '@/common/config/VLMethodChannel.ts'
import { ReportManager } from '@/common/report/ReportManager.ts'
import { ImageUtils } from '@/plugins/base_ui/widgets/image/ImageUtils.tsx'
import { showModal } from '@/plugins/base_ui/widgets/showModal.ts'
import type { BuildContext } from '@/toolkit/BuildContext.ts'
import styles from './showShareWechatDialog.module.css'

/** A picture over the whole screen, with the way to share it. */
export function showShareWechatDialog(context: BuildContext, imageUrl: string): void {
  const share = () => {
    ReportManager.getInstance().reportEvent('home', 'share-banner-wx', '点击分享微信')
    void VLMethodChannel.shared.wxShare(imageUrl, { type: 'Image' })
  }
  const picture = ImageUtils.setNetWorkImage(imageUrl, { width: 'auto', height: 'auto' })
  const sheet = (close: () => void) => (
    <div className={styles.sheet}>
      <div className={styles.upper}>
        <div className={styles.poster}>
          <button type="button" aria-label="关闭" className={styles.close} onClick={() => close()}>
            <img src="assets/images/public/icon_close_write_90.png" alt="" />
          </button>
          <div className={styles.picture}>{picture}</div>
        </div>
      </div>
      <div className={styles.panel}>
        <button type="button" className={styles.row} onClick={share}>
          分享到微信
          <img src="assets/images/icon_wechat.png" alt="" />
        </button>
        <button type="button" className={`${styles.row} ${styles.cancel}`} onClick={() => close()}>
          取消
        </button>
      </div>
    </div>
  )
  void showModal(context, sheet, { motion: 'dialog', barrierColor: 0x4d333333, barrierDismissible: false })
}
