import type { ExpandDubVideoMaterialModel } from '@/pages/expand/models/ExpandDubVideoMaterialModel.ts'
import { type ReadingData, withoutMarks } from '@/pages/text/model/ReadingData.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { ImageUtils } from '@/plugins/base_ui/widgets/image/ImageUtils.tsx'
import { TextSpanUtils } from '@/plugins/base_ui/widgets/textspan/TextSpanUtils.tsx'
import styles from './EntryMaterialItems.module.css'
import { SmallButton } from './SmallButton.tsx'

interface ItemProps<Material> {
  material: Material
  onTap: () => void
  onTapButton: () => void
}

const hasEntered = ({ activityWorksId }: { activityWorksId: string | null }) =>
  VLString.isNotEmpty(activityWorksId)

/** A film to dub for an event. */
export function DubbingItem({ material, onTap, onTapButton }: ItemProps<ExpandDubVideoMaterialModel>) {
  const { coverUrl, sentenceCount, videoDuration, studentCount, title } = material
  return (
    <section className={styles.card}>
      <div className={styles.cover}>
        {ImageUtils.fill(coverUrl, 'assets/images/ic_default_avatar.png')}
        <img src="assets/images/events/ic_play.png" alt="" className={styles.play} />
        <div className={styles.facts}>
          <span className={styles.fact}>
            <img src="assets/images/events/ic_num.png" alt="" />
            {sentenceCount ?? 0}句
          </span>
          <span className={styles.fact}>
            <img src="assets/images/events/ic_time.png" alt="" />
            {VLString.timeStringBySeconds(videoDuration ?? 0)}
          </span>
          <span className={styles.fact}>
            <img src="assets/images/events/ic_canyurenshu.png" alt="参赛人数" />
            {studentCount ?? 0}
          </span>
        </div>
      </div>
      <div className={styles.line}>
        <button type="button" className={styles.name} onClick={onTap}>
          {title}
        </button>
        <SmallButton
          text={hasEntered(material) ? '重新配音' : '开始配音'}
          isFilled={!hasEntered(material)}
          onTap={onTapButton}
        />
      </div>
    </section>
  )
}

/** A text to read for an event. */
export function EntryReadingItem({ material, onTap, onTapButton }: ItemProps<ReadingData>) {
  return (
    <section className={styles.card}>
      <div className={styles.box}>
        <div>{TextSpanUtils.getSpan(withoutMarks(material.content))}</div>
      </div>
      <div className={styles.line}>
        <button type="button" className={styles.name} onClick={onTap}>
          {material.shortName}
        </button>
        <span className={styles.count}>
          <img src="assets/images/events/素材_参加人数.png" alt="参赛人数" />
          {material.studentCount ?? 0}
        </span>
        <SmallButton
          text={hasEntered(material) ? '重新朗读' : '开始朗读'}
          isFilled={!hasEntered(material)}
          onTap={onTapButton}
        />
      </div>
    </section>
  )
}
