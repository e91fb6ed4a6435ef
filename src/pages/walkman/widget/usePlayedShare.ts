import { useLatestOf } from '@/toolkit/useLatest.ts'
import type { MaterialPlayer } from '../player/MaterialPlayer.ts'

/** Smaller steps are hardly seen, and would draw a view ten times a second. */
const steps = 200

/** How much of the material was heard, from 0 to 1. */
export const usePlayedShare = (player: MaterialPlayer): number =>
  useLatestOf(player.progress, () => Math.round(player.durationRate * steps) / steps)
