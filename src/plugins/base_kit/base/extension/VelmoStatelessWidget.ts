import { ScaleEdgeInset } from '../utils/ScaleEdgeInset.ts'

/** Scaling for views without a state of their own. */
export class VelmoStatelessWidget {
  static scaleFontSize(_view: unknown, length: number): number {
    return ScaleEdgeInset.vlSetWidth(length)
  }
}
