import { createHash } from 'node:crypto'
import { readFileSync } from 'node:fs'
import { fileURLToPath } from 'node:url'

const read = (name: string) => readFileSync(fileURLToPath(new URL(name, import.meta.url)))

const file = read('./sounds.mp3')

/** The sounds of words and syllables by their names. See record.ts. */
export const sounds: ReadonlyMap<string, Buffer> = new Map(
  Object.entries<[start: number, length: number]>(JSON.parse(read('./sounds.json').toString())).map(
    ([name, [start, length]]) => [name, file.subarray(start, start + length)],
  ),
)

export const md5OfSound = (name: string): string =>
  createHash('md5')
    .update(sounds.get(name) ?? '')
    .digest('hex')
