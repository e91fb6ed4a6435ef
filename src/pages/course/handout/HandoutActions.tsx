import { Constants } from '@/common/config/Constants.ts'
import { FormatUtil } from '@/common/utils/FormatUtil.ts'
import { SheetFrame } from '@/plugins/base_ui/widgets/SheetFrame.tsx'
import type { CloseModal } from '@/plugins/base_ui/widgets/showModal.ts'
import styles from './HandoutActions.module.css'

export type HandoutAction = 'share' | 'save'

interface HandoutActionsProps {
  /** In bytes; null when nobody knows it. */
  size: number | null
  onTooLarge: () => void
  close: CloseModal<HandoutAction>
}

/** What can be done with the file of a handout. */
export function HandoutActions({ size, onTooLarge, close }: HandoutActionsProps) {
  const isTooLarge = size !== null && size > Constants.wxShareFileSizeLimit
  return (
    <SheetFrame header={<h2 className={styles.title}>导出PDF</h2>} onClose={close}>
      <button
        type="button"
        className={`${styles.item} ${isTooLarge ? styles.disabled : ''}`}
        aria-disabled={isTooLarge}
        onClick={isTooLarge ? onTooLarge : () => close('share')}
      >
        <img src="assets/images/icon_wechat.png" alt="" />
        <span>
          分享微信
          {isTooLarge && <small>当前文件 {FormatUtil.formatFileSize(size)}，超过微信 10M 上限</small>}
        </span>
      </button>
      <button type="button" className={styles.item} onClick={() => close('save')}>
        <img src="assets/images/public/icon_download.png" alt="" className={styles.dark} />
        <span>
          下载到本地<small>保存到手机文件管理，可随时查看</small>
        </span>
      </button>
      <button type="button" className={styles.cancel} onClick={() => close()}>
        取消
      </button>
    </SheetFrame>
  )
}
