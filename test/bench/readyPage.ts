import type { Page } from 'playwright-core'

/** What a start does up to its first content. */
interface Recording {
  /** The messages to the host, each with the number of those that had come from it before. */
  sent: { text: string; heard: number }[]
  /** What had come from the host when the content was there. */
  heard: number
  /** The finished tab, and the size of its letters. */
  html: string
  style: string
}

declare global {
  interface Window {
    recording: Promise<Recording>
  }
}

/** Runs in the page. */
const record = (selector: string) => {
  const host = window.velmoHost
  const sent: Recording['sent'] = []
  let heard = 0
  let module: Window['velmoModule']
  if (!host) return
  window.velmoHost = {
    postMessage(text) {
      sent.push({ text, heard })
      host.postMessage(text)
    },
  }
  Object.defineProperty(window, 'velmoModule', {
    get: () => module,
    set({ receive }: NonNullable<typeof module>) {
      module = {
        receive(text) {
          heard++
          receive(text)
        },
      }
    },
  })
  window.recording = new Promise(resolve => {
    const watch = new MutationObserver(() => {
      const root = document.getElementById('root')
      if (!root || !document.querySelector(selector)) return
      watch.disconnect()
      const style = document.documentElement.style.cssText
      resolve({ sent: [...sent], heard, html: root.innerHTML, style })
    })
    watch.observe(document, { childList: true, subtree: true })
  })
}

/** Runs in the page: the same trips by hand, and then the finished tab. */
const repeat = ({ sent, heard: all, html, style }: Recording) => {
  let heard = 0
  const goOn = () => {
    while (sent[0] && sent[0].heard <= heard) window.velmoHost?.postMessage(sent.shift()?.text ?? '')
    const root = document.getElementById('root')
    if (heard !== all || !root) return
    document.documentElement.style.cssText = style
    root.innerHTML = html
  }
  window.velmoModule = {
    receive(text) {
      heard++
      const { value } = JSON.parse(text)
      if (value?.body) JSON.parse(value.body)
      goOn()
    },
  }
  addEventListener('DOMContentLoaded', goOn)
}

/**
 * The quickest page that shows the same as the module: it has the module's page and style sheet, makes the same trips
 * to the host with the same requests, and then puts in what the module has drawn as ready-made HTML.
 */
export async function readyPage(page: Page, address: string, selector: string): Promise<string> {
  await page.addInitScript(record, selector)
  await page.goto(address)
  const recording = await page.evaluate(() => window.recording)
  const html = await (await fetch(address)).text()
  const script = `(${repeat})(${JSON.stringify(recording).replaceAll('<', '\\u003c')})`
  return html.replace(/<script type="module".*?<\/script>/s, () => `<script>${script}</script>`)
}
