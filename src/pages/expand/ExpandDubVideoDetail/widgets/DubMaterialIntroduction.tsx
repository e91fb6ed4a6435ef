import { useState } from 'react'
import type { ExpandDubVideoMaterialModel } from '@/pages/expand/models/ExpandDubVideoMaterialModel.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { skipEcho } from '@/toolkit/useSingleTaps.ts'
import styles from './DubMaterialIntroduction.module.css'

interface DubMaterialIntroductionProps {
  material: ExpandDubVideoMaterialModel
  /** Of the description, until the pupil wants to see all of it. */
  lines?: number
}

/** The name of a material, its tags, and what it is about. */
export function DubMaterialIntroduction({ material, lines = 2 }: DubMaterialIntroductionProps) {
  const [isExpanded, expand] = useState(false)
  const { title, tagList, description } = material
  const flip = () => {
    skipEcho()
    expand(!isExpanded)
  }
  return (
    <header className={styles.header}>
      <h1 className={styles.title}>{title}</h1>
      {tagList && tagList.length > 0 && (
        <ul className={styles.tags}>
          {tagList.map(({ id, name }) => (
            <li key={id}>{name}</li>
          ))}
        </ul>
      )}
      {VLString.isNotEmpty(description) && (
        <button type="button" className={styles.description} aria-expanded={isExpanded} onClick={flip}>
          <span className={isExpanded ? '' : styles.short} style={{ WebkitLineClamp: lines }}>
            {description}
          </span>
          <img src="assets/images/public/icon_down_gray.png" alt="" />
        </button>
      )}
    </header>
  )
}
