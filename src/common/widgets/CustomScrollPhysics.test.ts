import { expect, test } from 'vitest'
import { CustomScrollPhysics } from './CustomScrollPhysics.ts'
import { CustomScrollPhysicsController } from './CustomScrollPhysicsController.ts'

test('a locked pager goes back, and forward only to where it was locked or led', () => {
  const controller = new CustomScrollPhysicsController(true, false)
  const physics = new CustomScrollPhysics(controller)
  expect(physics.reach(2.3, 2)).toBe(2)
  expect(physics.reach(1.4, 2)).toBe(1.4)
  // A swipe back that is given up half way.
  expect(physics.reach(2, 1.4)).toBe(2)
  expect(physics.reach(3, 1)).toBe(2)
  // The screen has moved on to the fourth page by itself.
  expect(physics.reach(3.2, 3)).toBe(3)
  expect(physics.reach(3.2, 2)).toBe(3)

  // Locked anew after a free swipe back.
  controller.lastOffset = null
  expect(physics.reach(2, 1)).toBe(1)

  const mirrored = new CustomScrollPhysics(new CustomScrollPhysicsController(false, true))
  expect([mirrored.reach(0.5, 1), mirrored.reach(1.5, 1)]).toEqual([1, 1.5])
})
