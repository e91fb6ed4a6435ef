import type { AlbumPlayer } from './AlbumPlayer.ts'

/** What the pupil listens to beside everything else. Without its code, for screens that hardly ever need it. */
export const listening: { player: AlbumPlayer | null } = { player: null }
