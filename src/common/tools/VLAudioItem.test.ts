import { expect, test } from 'vitest'
import { VLAudioItem } from './VLAudioItem.ts'

test.each([
  ['https://cdn.example/a b.mp3', undefined, { kind: 'url', address: 'https://cdn.example/a%20b.mp3' }],
  ['HTTPS://cdn.example/a.mp3', undefined, { kind: 'url', address: 'HTTPS://cdn.example/a.mp3' }],
  ['/data/my words/a.mp3', undefined, { kind: 'file', address: '/data/my words/a.mp3' }],
  ['/data/my words/a.mp3', false, { kind: 'url', address: '/data/my%20words/a.mp3' }],
])('%s with isLocal %s plays from %j', (url, isLocal, source) => {
  const item = new VLAudioItem(url, { isLocal: isLocal ?? null })
  expect(item.source).toEqual(source)
  expect(item.url).toBe(source.address)
})
