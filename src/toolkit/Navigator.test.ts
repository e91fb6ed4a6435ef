import { expect, test } from 'vitest'
import { Navigator } from './Navigator.ts'
import { PageRoute } from './Route.ts'

const page = (name: string) => new PageRoute(() => null, { settings: { name }, animated: false })
const names = ({ routes }: Navigator) => routes.map(({ settings }) => settings.name)

test('the first page cannot be popped', () => {
  const navigator = new Navigator()
  for (const name of ['/', 'list']) void navigator.push(page(name))
  for (let count = 0; count < 3; count++) navigator.pop()
  expect(names(navigator)).toEqual(['/'])
})

test.each([
  ['list', ['/', 'list', 'done']],
  ['nowhere', ['/', 'done']],
])('a page that takes the place of those above "%s" leaves %j', (kept, left) => {
  const navigator = new Navigator()
  for (const name of ['/', 'list', 'details', 'quiz']) void navigator.push(page(name))
  void navigator.pushAndRemoveUntil(page('done'), ({ settings }) => settings.name === kept)
  expect(names(navigator)).toEqual(left)
})
