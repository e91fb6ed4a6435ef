import { createRoot } from 'react-dom/client'
import { expect, test, vi } from 'vitest'
import { DeviceSystem } from '@/platform/DeviceSystem.ts'
import { VLTextField } from './VLTextField.tsx'

test('a field has the focus by the time that the tap is over, and marks no spelling', () => {
  const root = createRoot(document.body.appendChild(document.createElement('div')))
  // iPhones open the keyboard only then.
  root.render(<VLTextField autofocus />)
  expect(document.activeElement?.tagName).toBe('TEXTAREA')
  expect(document.activeElement?.getAttribute('spellcheck')).toBe('false')
  root.unmount()
})

test('an answer may have a comma, which the keyboard of iPhones for addresses lacks', () => {
  const system = vi.spyOn(DeviceSystem, 'name', 'get')
  const keyboards = (['android', 'ios'] as const).map(name => {
    system.mockReturnValue(name)
    const box = document.createElement('div')
    createRoot(box).render(<VLTextField keyboardType="email" />)
    return box.querySelector('textarea')?.getAttribute('inputmode')
  })
  expect(keyboards).toEqual(['email', 'text'])
})
