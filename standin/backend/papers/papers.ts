import { everyType } from './everyType.ts'
import { longPaper, shortPaper } from './otherPapers.ts'
import type { Paper } from './paperParts.ts'

const all: readonly Paper[] = [everyType, shortPaper, longPaper]

/** A paper with the addresses of its media; undefined when there is none with the id. */
export function paperOf(id: unknown, origin: string): Paper | undefined {
  const found = all.find(paper => paper.id === id)
  return found && JSON.parse(JSON.stringify(found).replaceAll('"media:', `"${origin}/media/`))
}
