import { EventButton } from '@/pages/events/widgets/EventButton.tsx'
import { showModal } from '@/plugins/base_ui/widgets/showModal.ts'
import type { BuildContext } from '@/toolkit/BuildContext.ts'
import styles from './showEventDescription.module.css'

/** Shows a text about an event in full. */
export function showEventDescription(context: BuildContext, title: string, content: string): void {
  void showModal(
    context,
    close => (
      <div className={styles.place}>
        <button type="button" aria-label="关闭" className={styles.close} onClick={() => close()}>
          <img src="assets/images/public/icon_close_black_120.png" alt="" />
        </button>
        <section className={styles.card}>
          <img src="assets/images/events/活动榜单_活动说明_背景图.png" alt="" className={styles.picture} />
          <h2 className={styles.title}>
            <img src="assets/images/events/活动榜单_活动说明_标题标签.png" alt="" />
            <span>{title}</span>
            <img src="assets/images/events/活动榜单_活动说明_标题标签.png" alt="" />
          </h2>
          <p className={styles.content}>{content}</p>
          <div className={styles.button}>
            <EventButton text="我知道了" onTap={close} />
          </div>
        </section>
      </div>
    ),
    { motion: 'dialog', barrierColor: 0xa6000000 },
  )
}
