import type { ReactNode } from 'react'
import { createRoot } from 'react-dom/client'
import './base.css'
import { clickForEveryTap } from './clickForEveryTap.ts'
import { LastBoundary } from './ErrorBoundary.tsx'

/** Draws the module into the page. */
export function runApp(view: ReactNode, onError: (error: unknown) => void): void {
  const container = document.getElementById('root')
  if (!container) throw new Error('The page has no element "root"')
  // Without a listener for it, iOS shows no button as pressed.
  document.addEventListener('touchstart', () => {}, { passive: true })
  clickForEveryTap(window)
  createRoot(container).render(<LastBoundary onError={onError}>{view}</LastBoundary>)
}
