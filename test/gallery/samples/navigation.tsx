/*
 * Stacks numbered screens to try out pushing, dialogs and popping with a result. Each screen
 * pushes the same component with the next number and shows the value that screen was popped with.
 * A running counter and a tall scrolled area show whether state and scroll position last.
 */
import { useEffect, useRef, useState } from 'react'
import { useBuildContext } from '@/toolkit/BuildContext.ts'
import { ModalRoute, PageRoute, type RouteBuilder } from '@/toolkit/Route.ts'

function Numbered({ number }: { number: number }) {
  const { navigator } = useBuildContext()
  const [result, setResult] = useState<unknown>(null)
  const [ticks, setTicks] = useState(0)
  const list = useRef<HTMLDivElement>(null)
  // The updater form needs no current ticks value, so the empty dependency list is enough and one
  // interval serves the screen until it unmounts.
  useEffect(() => {
    const timer = setInterval(() => setTicks(count => count + 1), 50)
    return () => clearInterval(timer)
  }, [])
  // The await lasts until the pushed route is popped. Pop on screen 2 hands over 2, so screen 1
  // then shows "Result: 2".
  const push = async () =>
    setResult(await navigator.push(new PageRoute(() => <Numbered number={number + 1} />)))
  const dialog = () =>
    navigator.push(new ModalRoute(() => <p style={{ background: '#fff' }}>Dialog {number}</p>, 'dialog'))
  return (
    <div ref={list} style={{ padding: 60, height: '100%', overflow: 'auto' }}>
      <h1>Screen {number}</h1>
      <p data-ticks={ticks}>Result: {String(result)}</p>
      <button type="button" onClick={() => void push()}>
        Push
      </button>{' '}
      <button type="button" onClick={() => void dialog()}>
        Dialog
      </button>{' '}
      <button type="button" onClick={() => navigator.pop(number)}>
        Pop
      </button>
      <div style={{ height: 2000 }} />
    </div>
  )
}

export const navigation: RouteBuilder = () => <Numbered number={1} />
