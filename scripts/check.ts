import { spawnSync } from 'node:child_process'
import { ensureChromium, ensureOldChromium, ensureWebKit } from './chromium.ts'
import { writePhoneTypes } from './phoneTypes.ts'

const chosen = process.argv.slice(2)
const tests = ['tests', 'vitest', 'run', ...chosen]

/** Everything that has to hold before a change lands, the quick checks first; or only the tests that are named. */
const steps = [
  ['types', 'tsc'],
  ['types of the oldest phones', 'tsc', '-p', 'tsconfig.phones.json'],
  ['format, lint and import cycles', 'biome', 'ci', '--error-on-warnings'],
  tests,
]

try {
  ensureChromium()
  ensureOldChromium()
  ensureWebKit()
} catch (error) {
  console.error(error instanceof Error ? error.message : error)
  process.exit(1)
}
writePhoneTypes()
for (const [name, command, ...args] of chosen.length > 0 ? [tests] : steps) {
  console.log(`\n— ${name}`)
  const { status } = spawnSync('npx', [String(command), ...args], {
    stdio: 'inherit',
    shell: process.platform === 'win32',
  })
  if (status !== 0) process.exit(status ?? 1)
}
