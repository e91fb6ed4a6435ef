import type { Sentences } from '@/pages/text/model/Sentences.ts'

/** The first sentence that is heard at a time in milliseconds. In a pause it is the one that was heard last. */
export function sentenceAt(sentences: readonly Sentences[], time: number): number {
  const heard = sentences.findIndex(
    ({ sectionBeginTime, sectionEndTime }) =>
      (sectionBeginTime ?? 0) * 1000 <= time && time <= (sectionEndTime ?? 0) * 1000,
  )
  if (heard >= 0) return heard
  const begins = sentences.map(({ sectionBeginTime }) => (sectionBeginTime ?? 0) * 1000)
  // Those without times all begin at 0, and are not the last ones for that.
  return Math.max(0, begins.indexOf(Math.max(...begins.filter(begin => begin <= time))))
}
