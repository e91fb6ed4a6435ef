import { afterEach, expect, test, vi } from 'vitest'
import { ScreenMetrics } from '@/toolkit/ScreenMetrics.ts'
import { StatefulWidget, WidgetState } from '@/toolkit/Widget.tsx'
import { ScaleEdgeInset } from '../utils/ScaleEdgeInset.ts'
import { VelmoState } from './VelmoState.ts'
import { VelmoWidget } from './VelmoWidget.ts'

class View extends StatefulWidget {
  createState() {
    return new ViewState()
  }
}
class ViewState extends WidgetState<View> {
  build() {
    return null
  }
}

const screen = (width: number, height: number, bottom = 0) =>
  vi.spyOn(ScreenMetrics, 'current', 'get').mockReturnValue({
    width,
    height,
    keyboard: 0,
    safeArea: { left: 0, top: 0, right: 0, bottom },
  })

afterEach(() => void vi.restoreAllMocks())

test.each([
  [375, 812, 16],
  [812, 375, 16],
  [390, 844, 16.64],
  // Just no tablet, so nothing limits the scale.
  [600, 960, 25.6],
  [601, 962, 24],
  [1366, 1024, 24],
])('on a screen of %i × %i a length of 16 is %f', (width, height, length) => {
  screen(width, height)
  expect(ScaleEdgeInset.vlSetWidth(16)).toBeCloseTo(length, 5)
})

test('insets: one for both sides rules over those of a single side', () => {
  screen(375, 812)
  const view = new View()
  const insets = (sides: Parameters<typeof VelmoWidget.scaleEdgeInsetOnly>[1]) =>
    Object.values(VelmoWidget.scaleEdgeInsetOnly(view, sides))
  expect(insets({ left: 4, horizontal: 8 })).toEqual([8, 0, 8, 0])
  expect(insets({ left: 4, horizontal: 0, vertical: -2 })).toEqual([4, 0, 0, 0])
  expect(ScaleEdgeInset.adjust({ left: 1, top: 2, right: 3, bottom: 4 }, { top: 10 }).top).toBe(12)
})

test.each([
  [0.85, 0.85],
  [1.1, 1.1],
  [1.3, 1.2],
])('a text scale of %f is limited to %f', (textScaleFactor, limited) => {
  const context = { navigator: Object(null), route: null, textScaleFactor }
  expect(VelmoWidget.limitingTextScaleFactor(new View(), context, 1.2)).toBe(limited)
})

test('the bottom bar gives way to the given size where there is none', () => {
  screen(375, 812, 34)
  expect(VelmoState.screenBottomHeightOrSize(new ViewState(), 20)).toBe(34)
  screen(375, 812)
  expect(VelmoState.screenBottomHeightOrSize(new ViewState(), 20)).toBe(20)
})
