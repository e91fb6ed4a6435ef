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

  /** Shows the layer until the promise ends, however it does. */
  during<T>(promise: Promise<T>): Promise<T> {
    return promise.finally(GlobalLoading.show())
  },
}

/** In ms. What takes no longer does not make the screen flash, and costs nothing to draw. */
const quietTime = 200
/** In ms. Requests that follow one another as quickly have one layer, which does not blink between them. */
const pauseTime = 100

/** Stands once, inside the context of the navigator. */
export function GlobalLoadingView() {
  const { navigator } = useBuildContext()
  useLayoutEffect(() => {
    const layer = layerOn(navigator.overlay)
    let page = navigator.currentPage
    // What one screen waits for holds nobody up on another.
    const stop = navigator.subscribe(() => {
      if (navigator.currentPage === page) return
      page = navigator.currentPage
      GlobalLoading.dismiss()
      layer.remove()
    })
    const subscription = showing.subscribe(id => (id === 0 ? layer.end() : layer.begin()))
    return () => {
      stop()
      subscription.unsubscribe()
      layer.remove()
    }
  }, [navigator])
  return null
}

/** Takes the taps from the start, and the whole screen once it is drawn. */
function layerOn(overlay: Overlay) {
  const entry = new OverlayEntry(() => (
    <div className={styles.late}>
      <LoadingView />
    </div>
  ))
  let isDrawn = false
  let release = () => {}
  let timer: ReturnType<typeof setTimeout> | undefined
  const remove = () => {
    clearTimeout(timer)
    release()
    if (isDrawn) entry.remove()
    isDrawn = false
  }
  const draw = () => {
    isDrawn = true
    overlay.insert(entry)
    release()
  }
  return {
    remove,
    begin() {
      clearTimeout(timer)
      if (isDrawn) return
      release()
      release = holdTaps()
      timer = setTimeout(draw, quietTime)
    },
    end() {
      if (!isDrawn) return remove()
      clearTimeout(timer)
      timer = setTimeout(remove, pauseTime)
    },
  }
}
