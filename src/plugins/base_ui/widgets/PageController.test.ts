import { expect, test } from 'vitest'
import { PageController } from './PageController.ts'
import { PagerState } from './PagerState.ts'

test('a pager that is sent where it stands tells of no move', async () => {
  const controller = new PageController({ initialPage: 2 })
  const pager = new PagerState(controller, () => {})
  const told: string[] = []
  const callbacks = {
    onPageStartChanged: (page: number) => told.push(`start ${page}`),
    onPageEndChanged: (page: number) => told.push(`end ${page}`),
  }
  pager.attach(document.createElement('div'), document.createElement('div'))
  pager.update({ itemCount: 3, physics: null, callbacks })
  await controller.animateToPage(2)
  // Beyond the last page.
  await controller.animateToPage(5)
  controller.jumpToPage(1)
  expect(told).toEqual(['start 2', 'end 1'])
})

test('a pager that has left the screen in the middle of a move tells nothing more', async () => {
  const controller = new PageController()
  const pager = new PagerState(controller, () => {})
  const ends: number[] = []
  const detach = pager.attach(document.createElement('div'), document.createElement('div'))
  pager.update({ itemCount: 3, physics: null, callbacks: { onPageEndChanged: page => ends.push(page) } })
  const moved = controller.animateToPage(1, { duration: 20 })
  detach()
  await moved
  await new Promise(resolve => setTimeout(resolve, 40))
  expect(ends).toEqual([])
})

test('a pager without pages rests', () => {
  let builds = 0
  const settings = { itemCount: 0, physics: null, callbacks: {} }
  const pager: PagerState = new PagerState(new PageController(), () => {
    if (++builds < 10) pager.update(settings)
  })
  pager.update(settings)
  pager.jumpTo(0)
  expect([builds, pager.position]).toEqual([0, 0])
})
