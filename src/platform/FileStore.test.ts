import { Blob as NodeBlob } from 'node:buffer'
import { IDBFactory, IDBObjectStore } from 'fake-indexeddb'
import { beforeEach, expect, test, vi } from 'vitest'
import { FileStore } from './FileStore.ts'

// The blobs of the test environment cannot be copied into a database.
vi.stubGlobal('Blob', NodeBlob)

beforeEach(() => {
  vi.stubGlobal('indexedDB', new IDBFactory())
})

const text = async (path: string) => (await FileStore.read(path))?.text()

test('a database that the system has closed is opened again', async () => {
  const opened: IDBDatabase[] = []
  const open = indexedDB.open.bind(indexedDB)
  vi.spyOn(indexedDB, 'open').mockImplementation((...args) => {
    const request = open(...args)
    request.addEventListener('success', () => opened.push(request.result))
    return request
  })
  await FileStore.write('a', new Blob(['one']))
  opened[0]?.close()
  expect(await text('a')).toBe('one')
  await FileStore.clear()
  expect([await FileStore.exists('a'), opened.length]).toEqual([false, 2])
})

test('a web view that keeps no blobs keeps bytes, as all did before', async () => {
  const put = vi.spyOn(IDBObjectStore.prototype, 'put')
  put.mockImplementationOnce(() => {
    throw new DOMException('no blobs', 'DataCloneError')
  })
  await FileStore.write('a', new Blob(['one']))
  expect(await text('a')).toBe('one')
})

test.each(['QuotaExceededError', 'DataError'])(
  'on a phone that is full (%s) a download can be used until the app is closed, an own file is refused',
  async name => {
    vi.spyOn(IDBObjectStore.prototype, 'put').mockImplementation(() => {
      throw new DOMException('full', name)
    })
    await expect(FileStore.write('own', new Blob(['photo']))).rejects.toThrow('full')
    const film = Object.defineProperty(new Blob(['film']), 'size', { value: 500_000_000 })
    await FileStore.writeCopy('a', film)
    expect([await FileStore.exists('a'), await text('a')]).toEqual([true, 'film'])
    await FileStore.delete('a')
    expect(await FileStore.exists('a')).toBe(false)
    vi.restoreAllMocks()
  },
)
