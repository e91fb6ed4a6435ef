import { PageRoute } from '@/toolkit/Route.ts'

/** A page that slides in from the bottom edge, and back down when it is left. */
export class CustomPageRoute<T = unknown> extends PageRoute<T> {
  override readonly motion = 'sheet'
}
