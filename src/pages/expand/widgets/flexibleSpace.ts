/** How the background moves while the bar collapses: with the content, more slowly, or not at all. */
export type CollapseMode = 'pin' | 'parallax' | 'none'
/** What happens when the bar is pulled beyond its largest height. */
export type StretchMode = 'zoomBackground' | 'blurBackground' | 'fadeTitle'

/** Heights of a bar that collapses, in logical pixels. */
export interface BarExtents {
  now: number
  least: number
  most: number
  /** Of the room that it has, where that is not its height. */
  available?: number
}

/** The backdrop fades in over this last part of the way. */
const fadePart = 0.1

const share = (value: number) => (Number.isNaN(value) ? 1 : Math.min(Math.max(0, value), 1))

function topOf({ now, least, most }: BarExtents, mode: CollapseMode): number {
  if (mode === 'none') return 0
  if (mode === 'pin') return now - most
  const collapsed = share(1 - (now - least) / (most - least))
  return (-collapsed * (most - least)) / 4
}

/** Where what lies in the bar is drawn. */
export function flexibleSpace(
  extents: BarExtents,
  collapseMode: CollapseMode,
  stretchModes: readonly StretchMode[],
) {
  const { now, least, most, available = now } = extents
  const pulled = Math.max(0, available - most)
  const fadeLength = (most - least) * fadePart
  return {
    top: topOf(extents, collapseMode),
    height: stretchModes.includes('zoomBackground') ? most + pulled : most,
    blur: stretchModes.includes('blurBackground') ? pulled / 10 : 0,
    backdropOpacity: now >= least + fadeLength ? 0 : share((least + fadeLength - now) / fadeLength),
  }
}
