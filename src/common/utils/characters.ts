/** What a pupil takes for one character each, such as an emoji. */
export function charactersOf(text: string): string[] {
  if (typeof Intl.Segmenter === 'undefined') return [...text]
  return Array.from(new Intl.Segmenter().segment(text), ({ segment }) => segment)
}
