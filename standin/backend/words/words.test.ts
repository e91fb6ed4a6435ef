// @vitest-environment node
import { expect, test } from 'vitest'
import { WordDetailsModel } from '../../../src/pages/word/model/WordDetailsModel.ts'
import { wordEntry } from './entry.ts'
import { sounds } from './sounds.ts'
import { words } from './words.ts'

const origin = 'http://backend'

test('the entries of the sample books are whole: the module reads them, and every sound is there', () => {
  const entries = words.map(word => WordDetailsModel.fromJson(wordEntry(word, origin)))
  const problems = entries.flatMap(({ name, syllableJsonVo, titleType, ...entry }, index) => {
    const word = words[index]
    const { uk = [], us = [] } = word?.phonetics ?? {}
    const parts = syllableJsonVo?.syllable?.split('/') ?? []
    const lists = [...(syllableJsonVo?.ukList ?? []), ...(syllableJsonVo?.usList ?? [])]
    const addresses = [
      entry.enPronunciation,
      entry.usaPronunciation,
      ...lists.map(({ audioFile }) => audioFile),
    ]
    const checks = {
      syllables: parts.length === uk.length && parts.length === us.length,
      spelling: parts.length === 0 || parts.join('') === name,
      sounds: addresses.every(each => sounds.has(each?.slice(`${origin}/media/`.length, -4) ?? '')),
      options: new Set(titleType?.optionsTypeList?.map(({ text }) => text)).size === 4,
      translate: parts.length === 0 || /"pos":"\d+"/.test(entry.translate ?? ''),
    }
    return Object.entries(checks).flatMap(([check, isRight]) => (isRight ? [] : `${name}: ${check}`))
  })
  expect(problems).toEqual([])
  expect(new Set(words.map(({ id }) => id)).size).toBe(words.length)
})
