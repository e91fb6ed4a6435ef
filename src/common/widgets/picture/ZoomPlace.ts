export interface Place {
  /** Of the content's own size. */
  scale: number
  /** Where the content's upper left corner lies in the box. */
  x: number
  y: number
}

interface Size {
  width: number
  height: number
}

export interface Zoom {
  box: Size
  content: Size
  /** The smallest scale. */
  least: number
  most: number
}

const clamp = (value: number, least: number, most: number) => Math.min(Math.max(value, least), most)

/** Content that is smaller than the box stands in its middle, other content leaves no gap. */
const along = (at: number, content: number, box: number) =>
  content <= box ? (box - content) / 2 : clamp(at, box - content, 0)

/** The nearest place that is allowed. */
export function keepInside({ scale, x, y }: Place, { box, content, least, most }: Zoom): Place {
  const allowed = clamp(scale, least, most)
  return {
    scale: allowed,
    x: along(x, content.width * allowed, box.width),
    y: along(y, content.height * allowed, box.height),
  }
}

/** Another scale, with the same spot of the content under the point. */
export function zoomAt(place: Place, scale: number, at: { x: number; y: number }, zoom: Zoom): Place {
  const allowed = clamp(scale, zoom.least, zoom.most)
  const way = allowed / place.scale
  return keepInside(
    { scale: allowed, x: at.x - (at.x - place.x) * way, y: at.y - (at.y - place.y) * way },
    zoom,
  )
}
