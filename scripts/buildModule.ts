import { join } from 'node:path'
import { fileURLToPath } from 'node:url'
import { build, type Plugin } from 'vite'

export const root = fileURLToPath(new URL('..', import.meta.url))
/** Of the last build, for `npm run where`. Hosts do not get them. */
export const mapFolder = join(root, 'build/sourcemaps')
export const shared = { configFile: join(root, 'vite.config.ts'), logLevel: 'warn' } as const

/** The bundle that hosts embed, or one page of the project's own. */
export const buildModule = (
  outDir: string,
  {
    page = 'index.html',
    sourcemap = false as 'hidden' | false,
    emptyOutDir = true,
    plugins = [] as Plugin[],
  } = {},
) =>
  build({
    ...shared,
    root,
    base: './',
    plugins,
    build: { outDir, emptyOutDir, sourcemap, rolldownOptions: { input: join(root, page) } },
  })
