/** A colour 0xAARRGGBB as CSS. */
export function argbToCss(color: number): string {
  const hex = (color >>> 0).toString(16).padStart(8, '0')
  return `#${hex.slice(2)}${hex.slice(0, 2)}`
}
