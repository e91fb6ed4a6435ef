import { join } from 'node:path'
import { build } from 'vite'
import { buildModule, root, shared } from './buildModule.ts'

/** The page of the stand-in host. */
const buildHost = (outDir: string) =>
  build({ ...shared, root: join(root, 'standin/host'), build: { outDir, emptyOutDir: true } })

// `build.ts` makes dist; `build.ts --with-standins folder` what the stand-ins serve, for tests.
const folder = process.argv[process.argv.indexOf('--with-standins') + 1]
if (process.argv.includes('--with-standins') && folder) {
  await buildModule(join(folder, 'module'), ['index.html', 'test/gallery/index.html'])
  await buildHost(join(folder, 'host'))
} else {
  await buildModule(join(root, 'dist'))
}
