import { mkdirSync, readFileSync, writeFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import { dirname, join } from 'node:path'
import { additions } from '../src/platform/oldPhones.ts'
import { root } from './buildModule.ts'
import { oldest } from './oldestViews.ts'

type Support = { version_added?: string | false; version_removed?: string; flags?: object; prefix?: string }
type Data = { [name: string]: Data } & { __compat?: { support: Record<string, Support | Support[]> } }

const { resolve } = createRequire(import.meta.url)
const data: Data = JSON.parse(readFileSync(resolve('@mdn/browser-compat-data'), 'utf8'))

function isKnown(feature: Data | undefined): boolean {
  const support = feature?.__compat?.support
  if (!support) return true
  return Object.entries(oldest).every(([view, version]) =>
    [support[view] ?? []].flat().some(
      ({ version_added: added, version_removed: removed, flags, prefix }) =>
        // "≤37" says that nobody has looked further back.
        added && Number.parseFloat(added.replace('≤', '')) <= version && !removed && !flags && !prefix,
    ),
  )
}

/** Whether the module itself adds the method where it is missing. */
const isAdded = (type: string, name: string) => name in (additions[type.replace(/^Readonly/, '')]?.[1] ?? {})

/** What the data have on a member of a type, or on a global name. */
function featureOf(type: string, name: string): Data | undefined {
  const inBrowser = data.api?.[type]
  const inLanguage =
    data.javascript?.builtins?.[
      type
        .replace(/^Readonly|Constructor$/g, '')
        .replace(/^(Big)?(Int|Uint|Float)\d+(Clamped)?Array$/, 'TypedArray')
    ]
  return inBrowser?.[name] ?? inBrowser?.[`${name}_static`] ?? inLanguage?.[name]
}

const libraries = dirname(
  createRequire(resolve('typescript/package.json')).resolve(
    `@typescript/typescript-${process.platform}-${process.arch}/package.json`,
  ),
)
const seen = new Set<string>()

/** The library of a name and those that it builds on, as one text. */
function library(name: string): string {
  if (seen.has(name)) return ''
  seen.add(name)
  const text = readFileSync(join(libraries, `lib/lib.${name}.d.ts`), 'utf8')
  return text.replace(/^\/\/\/ <reference lib="([\w.]+)" \/>$/gm, (_, other: string) => library(other))
}

/** Makes optional what an old web view lacks, so that the code has to ask for it before it takes it. */
function forOldPhones(text: string): string {
  let type = ''
  let link: Data | undefined
  return text
    .split('\n')
    .map(line => {
      const address = /\(https:\/\/developer\.mozilla\.org\/docs\/Web\/API\/([\w/]+)\)/.exec(line)?.[1]
      if (address) link = address.split('/').reduce<Data | undefined>((part, name) => part?.[name], data.api)
      if (/^\s*(\/?\*|$)/.test(line)) return line
      const documented = link
      link = undefined
      const start = /^(?:declare )?(interface|var|function) (\w+)/.exec(line)
      if (start) {
        const [, kind, name = ''] = start
        type = name
        const feature = data.api?.[name] ?? data.api?.Window?.[name] ?? data.javascript?.builtins?.[name]
        if (kind === 'interface' || isKnown(feature)) return line
        return kind === 'var'
          ? line.replace(': ', ': undefined | ')
          : line.replace(/^declare function (\w+)(.*)\): (.*);$/, 'declare var $1: undefined | ($2) => $3);')
      }
      const member = /^ {4}(?:readonly )?(\w+)(?=[(<:])/.exec(line)
      // Whoever has an object of a newer type has its members too.
      const name = member?.[1] ?? ''
      if (
        !member ||
        !isKnown(data.api?.[type]) ||
        isAdded(type, name) ||
        isKnown(featureOf(type, name) ?? documented)
      )
        return line
      return line.replace(member[0], `${member[0]}?`)
    })
    .join('\n')
}

/** Writes the types of the oldest web views, by which tsconfig.phones.json checks the module. */
export function writePhoneTypes(): void {
  const folder = join(root, 'build/phoneTypes')
  mkdirSync(folder, { recursive: true })
  writeFileSync(join(folder, 'library.d.ts'), forOldPhones(library('es2023') + library('dom')))
}
