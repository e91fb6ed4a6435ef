import type { VLLinkItem } from '@/publicModel/VLLinkItem.ts'

/** One end of a line. */
export interface VLLinePoint {
  item: VLLinkItem
  column: 'left' | 'right'
  /** Counts the items of the column from 0. */
  row: number
}

/** A line between two items. It begins at the one that was picked first. */
export class VLLineItem {
  constructor(
    readonly start: VLLinePoint,
    readonly end: VLLinePoint,
    readonly label: string | null = null,
    /** 0xAARRGGBB */
    readonly color = 0xffff7c53,
  ) {}

  touches(item: VLLinkItem): boolean {
    return this.start.item === item || this.end.item === item
  }
}
