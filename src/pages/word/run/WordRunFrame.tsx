import type { ReactNode } from 'react'
import { RunFrame } from '@/common/run/RunFrame.tsx'

interface WordRunFrameProps {
  title: string
  /** At the right of the title: how far the pupil is. */
  progress: ReactNode
  onLeave: () => void
  children: ReactNode
}

/** The page around a practice of words. */
export const WordRunFrame = ({ progress, ...frame }: WordRunFrameProps) => (
  <RunFrame
    picture="assets/images/bg_word.png"
    backIcon="assets/images/public/icon_back_close.png"
    action={progress}
    {...frame}
  />
)
