import { createRoot } from 'react-dom/client'
import { expect, test } from 'vitest'
import { VLTextField } from './VLTextField.tsx'

test('a field has the focus by the time that the tap is over, and marks no spelling', () => {
  const root = createRoot(document.body.appendChild(document.createElement('div')))
  // iPhones open the keyboard only then.
  root.render(<VLTextField autofocus />)
  expect(document.activeElement?.tagName).toBe('TEXTAREA')
  expect(document.activeElement?.getAttribute('spellcheck')).toBe('false')
  root.unmount()
})
