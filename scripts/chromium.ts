import { execSync } from 'node:child_process'
import { existsSync } from 'node:fs'
import { delimiter, join } from 'node:path'

const names = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable', 'chrome']
const places = [
  '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome',
  '/Applications/Chromium.app/Contents/MacOS/Chromium',
]

function installed(): string | null {
  const onPath = (process.env.PATH ?? '')
    .split(delimiter)
    .flatMap(folder => names.map(name => join(folder, name)))
  return [process.env.CHROMIUM, ...onPath, ...places].find(path => path && existsSync(path)) ?? null
}

/** The browser for tests, from the setting CHROMIUM or from the PATH. */
export function findChromium(): string {
  const found = installed()
  if (!found) throw new Error('No Chromium found. Install it, or name it in CHROMIUM=/path/to/chromium')
  return found
}

/** Installs Chromium from Debian's packages where this machine lets us; otherwise says what to do. */
export function ensureChromium(): void {
  if (installed()) return
  if (existsSync('/usr/bin/apt-get') && process.getuid?.() === 0) {
    console.log('Installing Chromium …')
    execSync('apt-get update && apt-get install -y --no-install-recommends chromium fonts-noto-cjk', {
      stdio: 'ignore',
    })
  }
  findChromium()
}
