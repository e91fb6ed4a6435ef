import type { ReactNode } from 'react'
import { createRoot } from 'react-dom/client'
import './base.css'

/** Draws the module into the page. */
export function runApp(view: ReactNode): void {
  const container = document.getElementById('root')
  if (!container) throw new Error('The page has no element "root"')
  createRoot(container).render(view)
}
