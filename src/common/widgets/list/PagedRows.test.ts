/*
 * Checks `PagedRows` against a small server in memory whose rows can change between requests and
 * during them. Tests edit `server.ids`, or hook `server.answer` to act while a reply is under way,
 * then compare the shown ids joined into one string. One test brings its own pages, since it needs
 * an unreadable row.
 */
import { expect, test } from 'vitest'
import { PagedRows } from './PagedRows.ts'

/** A list on the server, in pages of three. */
function serve(...ids: string[]) {
  const asked: number[] = []
  const server = { ids, asked, answer: (): unknown => null }
  const rows = new PagedRows(async page => {
    asked.push(page)
    // Cut before the waiting, so the reply holds what the server had when it was asked.
    const sent = server.ids.slice(page * 3 - 3, page * 3).map(id => ({ id }))
    await Promise.resolve()
    await server.answer()
    return sent
  }, 3)
  const shown = () => rows.rows.map(({ id }) => id).join('')
  const remove = (id: string) => {
    server.ids = server.ids.filter(each => each !== id)
    const row = rows.rows.find(each => each.id === id)
    if (row) rows.remove(row)
  }
  return { server, rows, shown, remove }
}

test('after removals nothing is skipped and nothing comes twice', async () => {
  const { server, rows, shown, remove } = serve(...'abcdefghij')
  await rows.refresh()
  await rows.loadMore()
  // Leaves a and f, less than one full page, so the count of known pages falls from 2 to 0. The
  // next `loadMore` asks for page 1 (afg), which adds only g, and goes on to page 2 (hij).
  for (const id of 'bcde') remove(id)
  expect(await rows.loadMore()).toBe(true)
  expect(shown()).toBe('afghij')
  expect(server.asked).toEqual([1, 2, 1, 2])
  expect(await rows.loadMore()).toBe(false)
})

test('rows that come in front do not keep the end away', async () => {
  const { server, rows, shown } = serve(...'abcdefg')
  await rows.refresh()
  server.ids = [...'123', ...server.ids]
  // Page 2 is now abc again: it adds nothing but is full, so the loop must go on.
  while (await rows.loadMore());
  expect(shown()).toBe('abcdefg')
})

test('a reply that was sent before a removal does not bring the row back', async () => {
  const { server, rows, shown, remove } = serve(...'abcdefg')
  await rows.refresh()
  const meanwhile = (change: () => void) => {
    server.answer = () => {
      // Unhooked first, so that the change happens once and not again in a repeated request.
      server.answer = () => {}
      change()
    }
  }
  meanwhile(() => remove('b'))
  await rows.refresh()
  expect(shown()).toBe('ac')
  meanwhile(() => remove('a'))
  await rows.loadMore()
  while (await rows.loadMore());
  expect(shown()).toBe('cdefg')
})

test('a page that is overtaken by a refresh is dropped', async () => {
  const { rows, shown } = serve(...'abcdefg')
  await rows.refresh()
  // Whichever reply comes first, the refresh begins again with abc, and the next page must be def.
  await Promise.all([rows.refresh(), rows.loadMore()])
  await rows.loadMore()
  expect(shown()).toMatch(/^abcdef/)
})

test.each(['first', 'last'])(
  'a page that is pulled up during a quiet refresh and comes %s stays',
  async order => {
    const { server, rows, shown } = serve(...'abcdefghi')
    await rows.refresh()
    await rows.loadMore()
    let more: Promise<boolean> | null = null
    server.answer = () => {
      server.answer = () => {}
      more = rows.loadMore()
      // With 'first', page 3 arrives before the refresh has its two pages, so the refresh must
      // fetch a third.
      return order === 'first' ? more : null
    }
    await rows.refresh({ keepsPages: true })
    await more
    expect(shown()).toBe('abcdefghi')
  },
)

test('a row that comes back to the server shows again', async () => {
  const { server, rows, shown, remove } = serve(...'abc')
  await rows.refresh()
  remove('b')
  server.ids = ['b', 'a', 'c']
  // This request is sent after the removal, so its reply may bring b back.
  await rows.refresh()
  expect(shown()).toBe('bac')
})

test('a row that cannot be read does not cut off the pages that follow', async () => {
  const pages = [[{ id: 'a' }, null, { id: 'c' }], [{ id: 'd' }]]
  const rows = new PagedRows<{ id: string }>(async page => pages[page - 1] ?? [], 3)
  await rows.refresh()
  // The null counts towards the three that make a full page.
  expect(rows.mayFollow).toBe(true)
  expect(await rows.loadMore()).toBe(false)
  expect(rows.rows.map(({ id }) => id)).toEqual(['a', 'c', 'd'])
})

test('outdated rows get no page of the new ones, but make way for them', async () => {
  const { server, rows, shown } = serve(...'abcdef')
  await rows.refresh()
  const more = rows.loadMore()
  rows.outdate()
  await more
  expect(shown()).toBe('abc')
  server.ids = [...'uvwxyz']
  expect(await rows.loadMore()).toBe(true)
  expect(shown()).toBe('uvw')
})
