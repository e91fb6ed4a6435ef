import type { Plugin } from 'vite'

const decides = /relList\.supports\("modulepreload"\) \? "modulepreload" : "preload"/

/**
 * What a screen shares with others loads at once with it, and not one after the other. On iPhones it does not: they never
 * ask again for a file whose preload has failed once.
 */
export const preloadCode = (): Plugin => ({
  name: 'velmo-preload-code',
  apply: 'build',
  transform: {
    filter: { id: /vite\/preload-helper/ },
    handler(code) {
      if (!decides.test(code)) this.error('Vite preloads code in another way now')
      return code.replace(decides, 'navigator.vendor.startsWith("Apple") ? "none" : "modulepreload"')
    },
  },
})
