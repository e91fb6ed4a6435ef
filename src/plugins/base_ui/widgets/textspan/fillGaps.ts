import { RichStyle } from './RichStyle.ts'

/** The coloured pieces of a run with what lies between and behind them in the run's own look. */
export function fillGaps(run: RichStyle, text: string): RichStyle[] {
  const filled: RichStyle[] = []
  let cursor = 0
  const addGap = (end: number) => {
    if (end > cursor) filled.push(new RichStyle({ ...run, text: text.slice(cursor, end), children: null }))
  }
  for (const piece of run.children ?? []) {
    const start = text.indexOf(piece.text, cursor)
    if (start < 0) continue
    addGap(start)
    filled.push(piece)
    cursor = start + piece.text.length
  }
  addGap(text.length)
  return filled
}
