/**
 * What a native web view gives the pages that it shows: JavaScript channels, and ears for what happens in them.
 * Here the page's frame has only its name to learn from, and messages to the host page around it.
 */
export const webViewBridge = `<script>(() => {
  if (parent === window || !window.name.startsWith('{')) return
  const { host, channels } = JSON.parse(window.name)
  const tell = (event, details = {}) => parent.postMessage({ event, url: location.href, ...details }, host)
  for (const channel of channels) {
    window[channel] = { postMessage: message => tell('message', { channel, message: String(message) }) }
  }
  for (const [method, level] of Object.entries({ error: 'error', warn: 'warning', debug: 'debug', info: 'info', log: 'log' })) {
    const write = console[method]
    console[method] = (...values) => {
      write(...values)
      tell('console', { level, message: values.join(' ') })
    }
  }
  window.addEventListener('error', ({ target }) => {
    if (target !== window) tell('resourceError', { description: 'Not loaded: ' + (target.src || target.href) })
  }, true)
  window.addEventListener('load', () => tell('pageFinished'))
  window.addEventListener('click', event => {
    const link = event.target.closest?.('a[href]')
    if (!link || link.getAttribute('href').startsWith('#')) return
    event.preventDefault()
    tell('navigationRequest', { to: link.href })
  })
  window.addEventListener('message', ({ origin, data }) => {
    if (origin !== host) return
    if (data.script) (0, eval)(data.script.replace(/^javascript:/, ''))
    if (data.go) location.href = data.go
  })
  tell('pageStarted')
})()</script>`
