import type { ReactNode } from 'react'
import { useKeepAlive } from '@/toolkit/KeepAlive.ts'

interface KeepAliveWrapperProps {
  keepAlive?: boolean
  children: ReactNode
}

/** Keeps its content while the pager or the list around it shows something else. */
export function KeepAliveWrapper({ keepAlive = true, children }: KeepAliveWrapperProps) {
  useKeepAlive(keepAlive)
  return children
}
