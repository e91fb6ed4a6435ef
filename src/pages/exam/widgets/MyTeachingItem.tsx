import { ImageUtils } from '@/plugins/base_ui/widgets/image/ImageUtils.tsx'
import type { TeachingModel } from '../model/TeachingModel.ts'
import styles from './MyTeachingItem.module.css'

interface MyTeachingItemProps {
  teaching: TeachingModel
  onTap: () => void
  onToggle: () => void
}

/** A teaching aid, and the way to put it on the tab or to take it off. */
export function MyTeachingItem({ teaching, onTap, onToggle }: MyTeachingItemProps) {
  const { mainPhoto, name, validity, isAdded } = teaching
  return (
    <div className={styles.item}>
      <button type="button" className={styles.card} onClick={onTap}>
        <span className={styles.cover}>
          {ImageUtils.setNetWorkImage(mainPhoto, { width: '100%', height: '100%' })}
        </span>
        <span className={styles.texts}>
          <b>{name}</b>
          <small>{validity}</small>
        </span>
      </button>
      <button type="button" className={`${styles.toggle} ${isAdded ? styles.remove : ''}`} onClick={onToggle}>
        {isAdded ? '- 移除' : '+ 添加'}
      </button>
    </div>
  )
}
