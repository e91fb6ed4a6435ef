import { existsSync, readFileSync } from 'node:fs'
import { SourceMap } from 'node:module'
import { join, normalize } from 'node:path'
import { text } from 'node:stream/consumers'
import { mapFolder } from './buildModule.ts'

const maps = new Map<string, SourceMap | null>()

function mapOf(script: string): SourceMap | null {
  const file = join(mapFolder, `${script}.map`)
  if (!maps.has(script))
    maps.set(script, existsSync(file) ? new SourceMap(JSON.parse(readFileSync(file, 'utf8'))) : null)
  return maps.get(script) ?? null
}

/** The line of the source that a place in a built script comes from. */
function sourceOf(place: string, script: string, line: string, column: string): string {
  const entry = mapOf(script)?.findEntry(Number(line) - 1, Number(column) - 1)
  if (!entry || !('originalSource' in entry)) return place
  return `${normalize(join('dist/assets', entry.originalSource))}:${entry.originalLine + 1}`
}

// Reads a log or a crash report and writes it with the places of the sources.
const report = await text(process.stdin)
console.log(report.replace(/[^\s("\\]*?([\w.-]+\.js):(\d+):(\d+)/g, sourceOf))
