import { createRoot } from 'react-dom/client'
import { expect, test, vi } from 'vitest'
import { ErrorBoundary } from './ErrorBoundary.tsx'
import { StatefulWidget, WidgetState } from './Widget.tsx'

const life: string[] = []

class Counter extends StatefulWidget {
  constructor(readonly step: number) {
    super()
  }

  createState() {
    return new CounterState()
  }
}

class CounterState extends WidgetState<Counter> {
  private count = 0

  override initState() {
    life.push('init')
    this.setState(() => {
      this.count = 1
    })
  }

  override build() {
    return this.count * this.widget.step
  }

  override dispose() {
    life.push('dispose')
    setTimeout(() => this.setState(() => life.push('never')))
  }
}

test('a widget keeps its state while it is given anew, and every state that began also ends', async () => {
  const place = document.createElement('div')
  const root = createRoot(place)
  const shows = (text: string) => vi.waitFor(() => expect(place.textContent).toBe(text), 10_000)
  root.render(new Counter(2).toElement())
  await shows('2')
  root.render(new Counter(3).toElement())
  await shows('3')
  expect(life).toEqual(['init'])

  const onError = vi.fn()
  const Broken = () => {
    throw new Error('bad data')
  }
  root.render(
    <ErrorBoundary view={() => 'failed'} onError={onError}>
      {() => (
        <>
          {new Counter(1).toElement()}
          <Broken />
        </>
      )}
    </ErrorBoundary>,
  )
  await shows('failed')
  expect(onError).toHaveBeenCalledOnce()
  const ended = life.filter(event => event === 'dispose').length
  expect([life.length - ended, life.includes('never')]).toEqual([ended, false])
  root.unmount()
})
