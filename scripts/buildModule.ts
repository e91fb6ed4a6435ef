import { join } from 'node:path'
import { fileURLToPath } from 'node:url'
import { build } from 'vite'

export const root = fileURLToPath(new URL('..', import.meta.url))
/** Of the last build, for `npm run where`. Hosts do not get them. */
export const mapFolder = join(root, 'build/sourcemaps')
export const shared = { configFile: join(root, 'vite.config.ts'), logLevel: 'warn' } as const

/** The bundle that hosts embed, or one of other pages of the project. */
export const buildModule = (outDir: string, pages = ['index.html'], sourcemap: 'hidden' | false = false) =>
  build({
    ...shared,
    build: {
      outDir,
      emptyOutDir: true,
      sourcemap,
      rolldownOptions: { input: pages.map(page => join(root, page)) },
    },
  })
