import { ChangeNotifier } from '@/toolkit/ChangeNotifier.ts'

/** Knows how high a draggable sheet stands, and tells whenever it has moved. */
export class DraggableSheetController extends ChangeNotifier {
  /** The part of the available height; null until the sheet has been laid out. */
  size: number | null = null
  /** In logical pixels. */
  height = 0

  /** For the sheet only. */
  moveTo(size: number, height: number): void {
    if (size === this.size && height === this.height) return
    this.size = size
    this.height = height
    this.notifyListeners()
  }
}
