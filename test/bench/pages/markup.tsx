import { createRoot } from 'react-dom/client'
import { RichWord } from '@/plugins/base_ui/widgets/textspan/RichWord.ts'
import { VLRichText } from '@/plugins/base_ui/widgets/textspan/VLRichText.tsx'

declare global {
  interface Window {
    /** Draws a scored text of so many words and tells how many milliseconds it took, layout included. */
    drawText(words: number): number
  }
}

const sentence = 'We <b>went</b> to [the/a] park, <u>and <i>my</i> sister</u> flew a red kite.<br>'
const wordsOfSentence = 15

window.drawText = words => {
  const text = `<c>A Day in the Park</c><br>${sentence.repeat(words / wordsOfSentence)}`
  const container = document.body.appendChild(document.createElement('p'))
  const root = createRoot(container)
  const start = performance.now()
  const scores = RichWord.splitSentences(text, 70)
  root.render(new VLRichText(text, scores, { color: '#333' }).richText)
  container.getBoundingClientRect()
  const time = performance.now() - start
  root.unmount()
  container.remove()
  return time
}
