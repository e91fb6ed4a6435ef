import { useLayoutEffect } from 'react'
import { BehaviorSubject } from 'rxjs'
import { useBuildContext } from '@/toolkit/BuildContext.ts'
import { OverlayEntry } from '@/toolkit/Overlay.ts'
import { useLatest } from '@/toolkit/useLatest.ts'
import styles from './GlobalLoading.module.css'
import { LoadingView } from './LoadingView.tsx'

const showing = new BehaviorSubject(0)
let count = 0

/** The one loading layer above everything else. Requests show it, and so may screens. */
export const GlobalLoading = {
  get isShowing(): boolean {
    return showing.value > 0
  },

  /** Answers how to dismiss the layer as long as it is the one shown here. */
  show(): () => void {
    const id = ++count
    showing.next(id)
    return () => {
      if (showing.value === id) GlobalLoading.dismiss()
    }
  },

  dismiss(): void {
    showing.next(0)
  },
}

/** Stands once, inside the context of the navigator. */
export function GlobalLoadingView() {
  const { overlay } = useBuildContext().navigator
  const id = useLatest(showing)
  useLayoutEffect(() => {
    if (id === 0) return
    const entry = new OverlayEntry(() => (
      <div className={styles.late}>
        <LoadingView />
      </div>
    ))
    overlay.insert(entry)
    return () => entry.remove()
  }, [id, overlay])
  return null
}
