import type { Plugin } from 'vite'

const loadsAhead = 'const link = document.createElement("link");'

/**
 * The files of a screen come at once and not one after the other, and run when all are there. Most web views remember a
 * script that did not come as long as the page lives, also one that was only to be loaded ahead: the screen could never
 * be opened again. What is fetched they forget, and the script comes from the browser's cache.
 */
export const preloadCode = (): Plugin => ({
  name: 'velmo-preload-code',
  apply: 'build',
  config: () => ({
    build: {
      modulePreload: {
        polyfill: false,
        // Vite leaves out a file that needs no other one, such as the reader of PDF files.
        resolveDependencies: (file, others, { hostType }) =>
          hostType === 'js' && others.length === 0 ? [file] : others,
      },
    },
  }),
  transform: {
    filter: { id: /vite\/preload-helper/ },
    handler(code) {
      if (!code.includes(loadsAhead)) this.error('Vite preloads code in another way now')
      // The first script holds this code, and is there.
      const fetches = `if (!isCss) return dep.href === import.meta.url ? undefined : fetch(dep.href).then(reply => {
        if (!reply.ok) throw new Error('No ' + dep);
        return reply.blob();
      });`
      return code.replace(loadsAhead, () => fetches + loadsAhead)
    },
  },
})
