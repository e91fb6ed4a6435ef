import { useLatest } from '@/toolkit/useLatest.ts'
import type { MaterialPlayer } from '../player/MaterialPlayer.ts'

/** How much of the material was heard, from 0 to 1. */
export function usePlayedShare(player: MaterialPlayer): number {
  useLatest(player.progress)
  return player.durationRate
}
