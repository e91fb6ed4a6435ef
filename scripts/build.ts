import { mkdirSync, readdirSync, renameSync, rmSync } from 'node:fs'
import { join } from 'node:path'
import { build } from 'vite'
import { buildModule, mapFolder, root, shared } from './buildModule.ts'

/** The page of the stand-in host. */
const buildHost = (outDir: string) =>
  build({ ...shared, root: join(root, 'standin/host'), build: { outDir, emptyOutDir: true } })

/** The bundle in dist, and its source maps beside it. */
async function buildDist() {
  const dist = join(root, 'dist')
  await buildModule(dist, { sourcemap: 'hidden' })
  rmSync(mapFolder, { recursive: true, force: true })
  mkdirSync(mapFolder, { recursive: true })
  const files = readdirSync(join(dist, 'assets'))
  for (const map of files.filter(file => file.endsWith('.map')))
    renameSync(join(dist, 'assets', map), join(mapFolder, map))
}

// `build.ts` makes dist; `build.ts --with-standins folder` what the stand-ins serve, for tests.
const folder = process.argv[process.argv.indexOf('--with-standins') + 1]
if (process.argv.includes('--with-standins') && folder) {
  const module = join(folder, 'module')
  await buildModule(module)
  // By itself, so that it changes nothing in the files of the module.
  await buildModule(module, { page: 'test/gallery/index.html', emptyOutDir: false })
  await buildHost(join(folder, 'host'))
} else {
  await buildDist()
}
