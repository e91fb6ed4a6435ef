import type { ReactNode } from 'react'
import { createRoot } from 'react-dom/client'
import './base.css'

/** Draws the module into the page. Every error that a view throws is handed to `onError`. */
export function runApp(view: ReactNode, onError: (error: unknown) => void): void {
  const container = document.getElementById('root')
  if (!container) throw new Error('The page has no element "root"')
  createRoot(container, { onCaughtError: onError, onUncaughtError: onError }).render(view)
}
