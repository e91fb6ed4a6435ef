/** The text field that has the keyboard, or null. */
export function focusedField(): HTMLElement | null {
  const focused = document.activeElement
  if (!(focused instanceof HTMLElement)) return null
  return focused.isContentEditable || /^(INPUT|TEXTAREA)$/.test(focused.tagName) ? focused : null
}
