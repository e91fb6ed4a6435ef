import { spawnSync } from 'node:child_process'
import { ensureChromium, ensureWebKit } from './chromium.ts'
import { writePhoneTypes } from './phoneTypes.ts'

/** Everything that has to hold before a change lands, the quick checks first. */
const steps = [
  ['types', 'tsc'],
  ['types of the oldest phones', 'tsc', '-p', 'tsconfig.phones.json'],
  ['format, lint and import cycles', 'biome', 'ci', '--error-on-warnings'],
  ['tests', 'vitest', 'run'],
]

try {
  ensureChromium()
  ensureWebKit()
} catch (error) {
  console.error(error instanceof Error ? error.message : error)
  process.exit(1)
}
writePhoneTypes()
for (const [name, command, ...args] of steps) {
  console.log(`\n— ${name}`)
  const { status } = spawnSync('npx', [String(command), ...args], {
    stdio: 'inherit',
    shell: process.platform === 'win32',
  })
  if (status !== 0) process.exit(status ?? 1)
}
