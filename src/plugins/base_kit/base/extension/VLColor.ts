import { argbToCss } from '@/toolkit/color.ts'

/** How a shape is drawn on a canvas. */
export type Paint = Pick<CanvasRenderingContext2D, 'fillStyle' | 'strokeStyle' | 'lineWidth'>

export class VLColor {
  static colorPaint(color: number): Paint {
    const css = argbToCss(color)
    return { fillStyle: css, strokeStyle: css, lineWidth: 1 }
  }
}
