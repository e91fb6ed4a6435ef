import type { Plugin } from 'vite'

const sheet = /\s*<link rel="stylesheet"[^>]*>/g

/** Puts style sheets behind the body's own content, which so is painted without them. */
export function styleSheetsLast(): Plugin {
  return {
    name: 'velmo-style-sheets-last',
    apply: 'build',
    transformIndexHtml: {
      order: 'post',
      handler(html) {
        const sheets = html.match(sheet)?.join('') ?? ''
        return html.replace(sheet, '').replace('</body>', () => `${sheets}\n  </body>`)
      },
    },
  }
}
