/*
 * Drives a Navigator without any view and checks which routes remain after pops and removals.
 * Since nothing runs the motions here, a test that needs one to end calls `settled` itself.
 */
import { expect, test } from 'vitest'
import { Navigator } from './Navigator.ts'
import { ModalRoute, PageRoute } from './Route.ts'

const page = (name: string) => new PageRoute(() => null, { settings: { name }, animated: false })
/**
 * Reads `routes`, which leaves out those that are leaving or removed but still in place.
 */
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
  // For "list" the routes below, from the top, are quiz, details, list and '/'; the index 2 takes
  // away the first two. For "nowhere" the index is -1, and the slice spares only the root.
  const navigator = new Navigator()
  for (const name of ['/', 'list', 'details', 'quiz']) void navigator.push(page(name))
  void navigator.pushAndRemoveUntil(page('done'), ({ settings }) => settings.name === kept)
  expect(names(navigator)).toEqual(left)
})

test('a page that is left while it takes the place of another leaves nothing of that one behind', () => {
  const told: unknown[] = []
  const navigator = new Navigator([{ didPop: (_, previous) => told.push(previous?.settings.name) }])
  for (const name of ['/', 'quiz']) void navigator.push(page(name))
  // Not marked as unanimated, so it enters with a motion and quiz stays in place as 'removed'
  // meanwhile.
  const done = new PageRoute(() => null, { settings: { name: 'done' } })
  void navigator.pushAndRemoveUntil(done, ({ settings }) => settings.name === '/')
  navigator.pop()
  navigator.settled(done)
  // The snapshot also holds leaving and removed entries, so a leftover quiz would show here.
  expect(navigator.snapshot.map(({ route }) => route.settings.name)).toEqual(['/'])
  expect(told).toEqual(['/'])
})

test('a page goes with the sheets over it, and leaves other pages above with theirs', () => {
  const navigator = new Navigator()
  const quiz = page('quiz')
  const sheet = (name: string) => new ModalRoute(() => null, 'sheet', { settings: { name } })
  for (const route of [page('/'), quiz, sheet('word'), page('details'), sheet('share')]) {
    void navigator.push(route)
  }
  navigator.removePage(quiz)
  // The page is no longer active, so the second call must change nothing.
  navigator.removePage(quiz)
  expect(names(navigator)).toEqual(['/', 'details', 'share'])
})
