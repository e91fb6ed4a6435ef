import { VLMethodChannel } from '@/common/config/VLMethodChannel.ts'
import { type CloseModal, showModal } from '@/plugins/base_ui/widgets/showModal.ts'
import type { BuildContext } from '@/toolkit/BuildContext.ts'
import styles from './ShareUtil.module.css'

interface Link {
  url: string
  title: string
  description: string
}

const host = VLMethodChannel.shared

const targets = [
  {
    label: '分享到微信',
    icon: 'assets/images/public/icon_wechat.png',
    color: '#eafded',
    share: ({ url, ...texts }: Link) => host.wxShare(url, texts),
  },
  {
    label: '分享到QQ',
    icon: 'assets/images/public/icon_qq.png',
    color: '#eaf4fd',
    share: ({ url, description, title }: Link) => host.qqShareURL(url, description, title),
  },
  {
    label: '分享到企业微信',
    icon: 'assets/images/public/icon_wxcom.png',
    color: '#eaf4fd',
    share: ({ url, description, title }: Link) => host.wxcomShareURL(url, description, title),
  },
]

type Share = (link: Link) => Promise<unknown>

function ShareView({ close }: { close: CloseModal<Share> }) {
  return (
    <div className={styles.box}>
      <header className={styles.header}>
        <h2 className={styles.title}>分享平台</h2>
        <button type="button" aria-label="关闭" className={styles.close} onClick={() => close()}>
          <img src="assets/images/public/icon_delete_gray_60.png" alt="" />
        </button>
      </header>
      <div className={styles.choices}>
        {targets.map(({ label, icon, color, share }) => (
          <button
            key={label}
            type="button"
            className={styles.choice}
            style={{ background: `linear-gradient(90deg, ${color}, #f6f6f6)` }}
            onClick={() => close(share)}
          >
            <img src={icon} alt="" />
            <span className={styles.label}>{label}</span>
          </button>
        ))}
      </div>
    </div>
  )
}

export class ShareUtil {
  /** Lets the pupil choose where to share a link. The host's own page then does it. */
  static share(
    context: BuildContext,
    description: string,
    title: string,
    url: string | null | undefined,
  ): void {
    if (url === null || url === undefined) return
    void showModal<Share>(context, close => <ShareView close={close} />, { motion: 'dialog' }).then(share =>
      share?.({ url, title, description }),
    )
  }
}
