/** Where a video comes from. */
export type VideoType = 'network' | 'file' | 'asset'
