import { join } from 'node:path'
import { fileURLToPath } from 'node:url'
import { build } from 'vite'

export const root = fileURLToPath(new URL('..', import.meta.url))
export const shared = { configFile: join(root, 'vite.config.ts'), logLevel: 'warn' } as const

/** The bundle that hosts embed, or one of other pages of the project. */
export const buildModule = (outDir: string, pages = ['index.html']) =>
  build({
    ...shared,
    build: { outDir, emptyOutDir: true, rolldownOptions: { input: pages.map(page => join(root, page)) } },
  })
