import { expect, test } from 'vitest'
import { Navigator } from './Navigator.ts'
import { PageRoute } from './Route.ts'

test.each([
  ['list', ['/', 'list', 'done']],
  ['nowhere', ['/', 'done']],
])('a page that takes the place of those above "%s" leaves %j', (kept, left) => {
  const navigator = new Navigator()
  const page = (name: string) => new PageRoute(() => null, { settings: { name }, animated: false })
  for (const name of ['/', 'list', 'details', 'quiz']) void navigator.push(page(name))
  void navigator.pushAndRemoveUntil(page('done'), ({ settings }) => settings.name === kept)
  expect(navigator.routes.map(({ settings }) => settings.name)).toEqual(left)
})
