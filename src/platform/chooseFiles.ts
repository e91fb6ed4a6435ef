let endOfLast = () => {}

/** What the pupil chooses in the web view's own dialog; nothing when they close it. To be called after a tap. */
export function chooseFiles(accept: string, { multiple = false } = {}): Promise<File[]> {
  // Older systems do not tell that a dialog was closed, but a new one ends it.
  endOfLast()
  const input = document.createElement('input')
  input.type = 'file'
  input.accept = accept
  input.multiple = multiple
  input.hidden = true
  // Some systems open the dialog only for an input of the page.
  document.body.append(input)
  return new Promise(resolve => {
    endOfLast = () => {
      input.remove()
      resolve([...(input.files ?? [])])
    }
    input.addEventListener('change', endOfLast)
    input.addEventListener('cancel', endOfLast)
    input.click()
  })
}
