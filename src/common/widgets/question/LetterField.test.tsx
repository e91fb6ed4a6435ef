/*
 * Checks what the letter field reports for the events that input methods send. Each test gets its
 * own field from show, which collects letters, erasures and the finish in one list, so that their
 * order counts too. The input events come with the whole content of the field, because it finds
 * what has changed by comparing.
 */
import { createRoot } from 'react-dom/client'
import { expect, test } from 'vitest'
import { FocusNode } from '@/toolkit/FocusNode.ts'
import { LetterField } from './LetterField.tsx'

const start = '\u200b'

/** A letter field with what it tells: a letter that was typed, or "<" for one that was taken away. */
function show(type = (letters: string) => letters.length) {
  const told: string[] = []
  const field = (
    <LetterField
      label="请输入单词"
      focusNode={new FocusNode()}
      onType={letters => {
        told.push(letters)
        return type(letters)
      }}
      onErase={() => told.push('<')}
      onDone={() => told.push('done') > 0}
    />
  )
  const root = createRoot(document.body.appendChild(document.createElement('div')))
  root.render(field)
  const input = document.body.lastElementChild?.querySelector('input')
  if (!input) throw new Error('no field')
  const change = (text: string, inputType: string, isComposing = true) => {
    input.value = start + text
    input.dispatchEvent(Object.assign(new Event('input', { bubbles: true }), { inputType, isComposing }))
  }
  return { told, input, change }
}

test('what a Chinese keyboard composes, parts and writes anew is typed once', () => {
  const { told, input, change } = show()
  // The blank in "ki te" is dropped, so it counts as "kite". Going back to "ki" erases e and t,
  // one at each step, and the last text types "te" again.
  for (const text of ['k', 'ki', 'kit', 'ki te', 'ki t', 'ki', 'ki te']) change(text, 'insertCompositionText')
  // The field passes over this kind of input. Otherwise four more erasures would be told here, and
  // "kite" typed once more after it.
  change('', 'deleteCompositionText')
  change('kite', 'insertFromComposition')
  input.dispatchEvent(new Event('compositionend', { bubbles: true }))
  expect(told.join('')).toBe('kite<<te')
  expect(input.value).toBe(start)
})

test('the action key ends the word even while it is composed, an enter of the input method does not', () => {
  const { told, input, change } = show()
  change('kite', 'insertCompositionText')
  const press = (keyCode: number) =>
    input.dispatchEvent(
      Object.assign(new KeyboardEvent('keydown', { key: 'Enter', isComposing: true }), { keyCode }),
    )
  press(229)
  expect(told).toEqual(['kite'])
  press(13)
  expect(told).toEqual(['kite', 'done'])
})

test('a letter for which there was no place takes none with it', () => {
  let free = 4
  const { told, change } = show(letters => {
    const taken = Math.min(free, letters.length)
    free -= taken
    return taken
  })
  // The four places go to k, i, ' and t, so the e finds none. For "kite" everything from the ' on
  // is taken back, but only ' and t are erased: two "<", not three.
  for (const text of ['k', 'ki', "ki't", "ki'te", 'kite']) change(text, 'insertCompositionText')
  expect(told.join('')).toBe("ki'te<<te")
})
