import { execSync } from 'node:child_process'
import { existsSync } from 'node:fs'
import { delimiter, join } from 'node:path'

// The headless shell opens a page in a third of the time, since it has no window to draw.
const names = [
  'chromium-headless-shell',
  'chromium',
  'chromium-browser',
  'google-chrome',
  'google-chrome-stable',
  'chrome',
]
const places = [
  '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome',
  '/Applications/Chromium.app/Contents/MacOS/Chromium',
]

function installed(): string | null {
  const folders = (process.env.PATH ?? '').split(delimiter)
  const onPath = names.flatMap(name => folders.map(folder => join(folder, name)))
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
    const install = 'apt-get install -y --no-install-recommends fonts-noto-cjk'
    execSync(`apt-get update && (${install} chromium-headless-shell || ${install} chromium)`, {
      stdio: 'ignore',
    })
  }
  findChromium()
}
