import type { ReactNode } from 'react'
import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import { CustomButton } from '@/plugins/base_ui/widgets/CustomButton.tsx'
import styles from './ButtonBar.module.css'

/** The bar below a page. Its buttons share the width; a second bar goes on below the first. */
export function ButtonBar({ children }: { children: ReactNode }) {
  return <footer className={styles.bar}>{children}</footer>
}

interface ColouredButtonProps {
  text: string
  /** 0xAARRGGBB */
  color: number
  onTap: () => void
}

/** The module's common button is orange, whatever colour it is given. */
export function ColouredButton({ text, color, onTap }: ColouredButtonProps) {
  const height = ScaleEdgeInset.vlSetWidth(44)
  return (
    <CustomButton height={height} radius={height / 2} color={color} onTap={onTap}>
      <span className={styles.label}>{text}</span>
    </CustomButton>
  )
}
