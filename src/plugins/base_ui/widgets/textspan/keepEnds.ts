import { RichStyle } from './RichStyle.ts'

const ends = /^[,.;:!?)\]'"’”，。、；：！？）》】]+/

interface KeptRun {
  run: RichStyle
  /** The punctuation right behind a blank, which must not begin a line. */
  end: RichStyle | null
}

/** Gives each blank the punctuation that follows it, taken off the start of the next run. */
export function keepEnds(runs: readonly RichStyle[]): KeptRun[] {
  let taken = 0
  return runs.map((run, index) => {
    const rest = taken === 0 ? run : new RichStyle({ ...run, text: run.text.slice(taken) })
    const next = runs[index + 1]
    const end = run.type === 'blank' && next?.type === 'normal' ? (ends.exec(next.text)?.[0] ?? '') : ''
    taken = end.length
    return { run: rest, end: next && end ? new RichStyle({ ...next, text: end }) : null }
  })
}
