import { execSync } from 'node:child_process'
import { existsSync, readdirSync } from 'node:fs'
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

const onPath = (name: string) =>
  (process.env.PATH ?? '')
    .split(delimiter)
    .map(folder => join(folder, name))
    .find(existsSync)

const installed = () =>
  [process.env.CHROMIUM, ...names.map(onPath), ...places].find(path => path && existsSync(path))

/** The browser for tests, from the setting CHROMIUM or from the PATH. */
export function findChromium(): string {
  const found = installed()
  if (!found) throw new Error('No Chromium found. Install it, or name it in CHROMIUM=/path/to/chromium')
  return found
}

/** Installs Debian's packages, or else the other ones, where this machine lets us. */
function install(name: string, ...choices: string[]) {
  if (!existsSync('/usr/bin/apt-get') || process.getuid?.() !== 0) return
  console.log(`Installing ${name} …`)
  const commands = choices.map(packages => `apt-get install -y --no-install-recommends ${packages}`)
  execSync(`apt-get update && (${commands.join(' || ')})`, {
    stdio: 'ignore',
    env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' },
  })
}

/** Installs Chromium from Debian's packages where this machine lets us; otherwise says what to do. */
export function ensureChromium(): void {
  if (installed()) return
  const fonts = 'fonts-noto-cjk'
  install('Chromium', `${fonts} chromium-headless-shell`, `${fonts} chromium`)
  findChromium()
}

/** Whether the engine of iPhones is there, with a screen that nobody sees. */
export const hasWebKit = () => ['WebKitWebDriver', 'Xvfb'].every(onPath)

/** Whether WebKit plays films, which it leaves to a package of its own. */
export const hasWebKitFilms = () =>
  hasWebKit() &&
  ['/usr/lib64', '/usr/lib', ...readdirSync('/usr/lib').map(name => join('/usr/lib', name))].some(folder =>
    existsSync(join(folder, 'gstreamer-1.0/libgstlibav.so')),
  )

/** Installs WebKit as `ensureChromium` does Chromium. The journeys in it are left out where that fails. */
export function ensureWebKit(): void {
  const [browser, films] = ['webkit2gtk-driver xvfb', 'gstreamer1.0-libav']
  try {
    if (!hasWebKitFilms()) install('WebKit', `${browser} ${films}`, browser)
  } catch {
    // Told below.
  }
  if (!hasWebKit())
    console.log(
      `No WebKit found: the journeys on an iPhone are skipped. Debian's packages are ${browser} ${films}`,
    )
  else if (!hasWebKitFilms())
    console.log(
      `WebKit plays no films here: the journeys on an iPhone that need them are skipped. Debian's package is ${films}`,
    )
}
