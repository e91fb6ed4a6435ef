import { useSyncExternalStore } from 'react'
import { BehaviorSubject } from 'rxjs'
import styles from './GlobalLoading.module.css'
import { LoadingView } from './LoadingView.tsx'

const showing = new BehaviorSubject(0)
let count = 0

const subscribe = (listener: () => void) => {
  const subscription = showing.subscribe(listener)
  return () => subscription.unsubscribe()
}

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

/** Stands once, above the navigator. */
export function GlobalLoadingView() {
  const id = useSyncExternalStore(subscribe, () => showing.value)
  if (id === 0) return null
  return (
    <div className={styles.late}>
      <LoadingView />
    </div>
  )
}
