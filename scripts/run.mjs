// Runs one of the project's TypeScript programs: node scripts/run.mjs program.ts …
// Plain JavaScript, since on a fresh clone it runs before anything is installed.
import { spawnSync } from 'node:child_process'
import { existsSync, readFileSync } from 'node:fs'
import { dirname, join } from 'node:path'
import { fileURLToPath } from 'node:url'

const root = join(dirname(fileURLToPath(import.meta.url)), '..')
const read = path =>
  existsSync(join(root, path)) ? JSON.parse(readFileSync(join(root, path), 'utf8')) : null

/** True when every package of the lock file is there in the locked version. */
function isInstalled() {
  const installed = read('node_modules/.package-lock.json')?.packages
  if (!installed) return false
  return Object.entries(read('package-lock.json').packages).every(
    ([path, entry]) => path === '' || entry.optional || installed[path]?.version === entry.version,
  )
}

if (!isInstalled()) {
  console.log('Installing packages …')
  const install = spawnSync('npm', ['ci', '--no-audit', '--no-fund'], {
    cwd: root,
    stdio: 'inherit',
    shell: process.platform === 'win32',
  })
  if (install.status !== 0) {
    console.error('npm ci failed: check the network and the npm registry, then try again.')
    process.exit(1)
  }
}

const run = spawnSync(process.execPath, ['--import', 'tsx', ...process.argv.slice(2)], {
  cwd: root,
  stdio: 'inherit',
})
process.exit(run.status ?? 1)
