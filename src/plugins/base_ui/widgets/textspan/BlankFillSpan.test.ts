import { createRoot } from 'react-dom/client'
import { afterEach, expect, test, vi } from 'vitest'
import { BlankFillInfo } from './BlankFillInfo.ts'

afterEach(() => {
  vi.useRealTimers()
  document.body.innerHTML = ''
})

function show(info: BlankFillInfo) {
  const root = createRoot(document.body.appendChild(document.createElement('p')))
  root.render(info.createSpan())
  return root
}

const fillIn = (text: string | null = null) => {
  const ended: boolean[] = []
  const info = new BlankFillInfo('1', { text })
  info.onEditingComplete = (_, isDone) => ended.push(isDone)
  return { info, ended }
}

test('a blank that is drawn anew ends its editing once', () => {
  const { info, ended } = fillIn('go')
  show(info).unmount()
  show(info)
  info.requestFocus()
  expect(info.state).toBe('editing')
  info.focusNode.unfocus()
  expect([info.state, ended]).toEqual(['normal', [false]])
})

test('a blank that leaves while the pupil types in it keeps the answer and ends its editing', () => {
  const { info, ended } = fillIn('went')
  const root = show(info)
  info.requestFocus()
  root.unmount()
  expect([info.state, info.text, ended]).toEqual(['normal', 'went', [false]])
})

test('the focus that goes right after the action key ends nothing again, a later one does', () => {
  vi.useFakeTimers()
  const { info, ended } = fillIn()
  show(info)
  const field = document.querySelector('input')
  const press = () => field?.dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter', bubbles: true }))
  info.requestFocus()
  press()
  info.focusNode.unfocus()
  expect(ended).toEqual([true])
  info.requestFocus()
  vi.advanceTimersByTime(301)
  info.focusNode.unfocus()
  expect(ended).toEqual([true, false])
})

test('the focus may be asked for before the blank is there, and a blank under review refuses it', () => {
  const { info } = fillIn()
  info.requestFocus()
  show(info)
  expect(info.focusNode.hasFocus).toBe(true)

  const reviewed = fillIn()
  reviewed.info.state = 'reviewing'
  show(reviewed.info)
  reviewed.info.requestFocus()
  expect([reviewed.info.state, reviewed.info.focusNode.hasFocus]).toEqual(['reviewing', false])
})
