import type { PlayerState } from '@/platform/AudioOutput.ts'

interface Progress {
  /** Milliseconds, like the duration. */
  position: number
  duration: number
  playerState: PlayerState
}

/** How much of a material was played, from 0 to 1. */
export function playedShare({ position, duration, playerState }: Progress): number {
  if (playerState === 'completed') return 1
  return position > 0 && duration > 0 ? Math.min(1, position / duration) : 0
}
