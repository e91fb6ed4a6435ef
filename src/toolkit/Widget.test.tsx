import { createRoot } from 'react-dom/client'
import { expect, test } from 'vitest'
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

const settled = () => new Promise(resolve => setTimeout(resolve, 50))

test('a widget keeps its state while it is given anew, and every state that began also ends', async () => {
  const place = document.createElement('div')
  const root = createRoot(place, { onCaughtError: () => {} })
  root.render(new Counter(2).toElement())
  await settled()
  root.render(new Counter(3).toElement())
  await settled()
  expect([place.textContent, ...life]).toEqual(['3', 'init'])

  const Broken = () => {
    throw new Error('bad data')
  }
  root.render(
    <ErrorBoundary view={() => 'failed'}>
      {() => (
        <>
          {new Counter(1).toElement()}
          <Broken />
        </>
      )}
    </ErrorBoundary>,
  )
  await settled()
  expect(place.textContent).toBe('failed')
  const ended = life.filter(event => event === 'dispose').length
  expect([life.length - ended, life.includes('never')]).toEqual([ended, false])
  root.unmount()
})
