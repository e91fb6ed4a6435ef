import { useLayoutEffect } from 'react'
import { BehaviorSubject } from 'rxjs'
import { useBuildContext } from '@/toolkit/BuildContext.ts'
import { type Overlay, OverlayEntry } from '@/toolkit/Overlay.ts'
import { holdTaps } from '@/toolkit/useSingleTaps.ts'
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

/** In ms. What takes no longer does not make the screen flash, and costs nothing to draw. */
const quietTime = 200

/** Stands once, inside the context of the navigator. */
export function GlobalLoadingView() {
  const { navigator } = useBuildContext()
  useLayoutEffect(() => {
    const { overlay } = navigator
    let hide = () => {}
    let page = navigator.currentPage
    // What one screen waits for holds nobody up on another.
    const stop = navigator.subscribe(() => {
      if (navigator.currentPage === page) return
      page = navigator.currentPage
      GlobalLoading.dismiss()
    })
    const subscription = showing.subscribe(id => {
      hide()
      hide = id === 0 ? () => {} : showLate(overlay)
    })
    return () => {
      stop()
      subscription.unsubscribe()
      hide()
    }
  }, [navigator])
  return null
}

/** Takes the taps from the start, and the whole screen once it is drawn. */
function showLate(overlay: Overlay): () => void {
  const release = holdTaps()
  const entry = new OverlayEntry(() => (
    <div className={styles.late}>
      <LoadingView />
    </div>
  ))
  const timer = setTimeout(() => {
    overlay.insert(entry)
    release()
  }, quietTime)
  return () => {
    clearTimeout(timer)
    entry.remove()
    release()
  }
}
