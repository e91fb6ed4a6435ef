import { readFileSync } from 'node:fs'
import { expect, test } from 'vitest'

const contract = readFileSync('src/platform/hostContract.ts', 'utf8')
const page = readFileSync('HOST.md', 'utf8')

const names = (text: string, name: RegExp) =>
  [...new Set([...text.matchAll(name)].map(([, found]) => found))].sort()
/** The names in the first column of the tables that follow the line. */
function rowsAfter(line: string, text: string) {
  const tables = text.split(`${line}\n\n`).slice(1)
  const firstCells = tables.flatMap(table =>
    (table.split('\n\n')[0] ?? '').split('\n').map(row => row.split('|')[1]),
  )
  return names(firstCells.join('\n'), /`([\w.]+)`/g)
}

/** What HOST.md says that one side calls, by channel. */
function described(side: 'module' | 'host') {
  const sections = page.split(/^## /m).flatMap(section => {
    const channel = /^`([\w.]+)`/.exec(section)?.[1]
    const calls = rowsAfter(`The ${side} calls:`, section)
    return channel && calls.length ? [[channel, calls]] : []
  })
  return Object.fromEntries(sections)
}

/** The same of one of the contract's interfaces. */
function listed(name: string) {
  const body = contract.split(`interface ${name} {`)[1]?.split('\n}')[0] ?? ''
  const channels = body.split(/^ {2}(?=\S)/m).slice(1)
  return Object.fromEntries(
    channels.map(channel => {
      const [key = '', methods = ''] = channel.split(/:(.*)/s)
      return [key.replaceAll("'", ''), names(methods, /'([\w.]+)'/g)]
    }),
  )
}

test('HOST.md names each call that the module makes or answers, and no other', () => {
  expect(described('module')).toEqual(listed('HostCalls'))
  expect(described('host')).toEqual(listed('ModuleCalls'))
  const pages = contract.split('type NativePage =')[1]?.split('\n\n')[0] ?? ''
  expect(rowsAfter('The pages of `nativePath`:', page)).toEqual(names(pages, /'([\w.]+)'/g))
})
