/*
 * Checks that ListView mounts each row once although it adds rows over many timers while a sibling
 * redraws. Slow rows and a fast clock make the two kinds of drawing interleave.
 */
import { useEffect, useState } from 'react'
import { createRoot } from 'react-dom/client'
import { expect, test, vi } from 'vitest'
import { ListView } from './ListView.tsx'
import { StatefulWidget, WidgetState } from './Widget.tsx'

let begun = 0

class Row extends StatefulWidget {
  createState() {
    return new RowState()
  }
}

class RowState extends WidgetState<Row> {
  override initState() {
    begun += 1
  }

  build() {
    // Keeps the thread busy for 2 ms, so that 60 rows take at least 120 ms and the 5 ms clock
    // comes due in between.
    const end = performance.now() + 2
    while (performance.now() < end);
    return <p>row</p>
  }
}

/** As the time beside a sound that plays. */
function Clock() {
  const [time, setTime] = useState(0)
  useEffect(() => {
    const ticking = setInterval(() => setTime(before => before + 1), 5)
    return () => clearInterval(ticking)
  }, [])
  return time
}

test('rows that hold widgets begin once, also while something else is drawn', async () => {
  // Reports each observed element as near, from a timer as a real observer would, so that all five
  // blocks of 12 rows get built.
  class EverythingNear {
    constructor(private readonly tell: (entries: unknown[]) => void) {}
    observe(target: Element) {
      setTimeout(() => this.tell([{ target, isIntersecting: true, boundingClientRect: { height: 100 } }]))
    }
    unobserve() {}
  }
  vi.stubGlobal('IntersectionObserver', EverythingNear)
  const view = document.createElement('div')
  const root = createRoot(view)
  root.render(
    <>
      <Clock />
      <ListView itemCount={60} itemBuilder={() => new Row().toElement()} />
    </>,
  )
  await expect.poll(() => view.querySelectorAll('p').length).toBe(60)
  // Sixty rows in view alone would not reveal one that was mounted twice; the count of initState
  // calls does.
  expect(begun).toBe(60)
  root.unmount()
})
