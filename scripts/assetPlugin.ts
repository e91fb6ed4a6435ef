import { existsSync } from 'node:fs'
import { join } from 'node:path'
import type { Plugin } from 'vite'

const literal = /(["'`])(assets\/(?:images|sounds)\/[^"'`$\\]+)\1/g
const pictureTypes = ['svg', 'webp', 'png', 'gif', 'jpg']

/**
 * The file that serves an asset path: a picture may lie there in any format, whatever the path ends in. Where a still
 * and a moving picture differ in their endings only, "icon.gif.svg" is the one for "icon.gif".
 */
export function assetFile(root: string, path: string): string | null {
  const stems = [path, path.replace(/\.\w+$/, '')]
  const others = stems.flatMap(stem => pictureTypes.map(type => `${stem}.${type}`))
  const names = path.startsWith('assets/images/') ? [path, ...others] : [path]
  return names.find(name => existsSync(join(root, name))) ?? null
}

/**
 * Turns every text "assets/images/…" or "assets/sounds/…" in the code into the address of the bundled file.
 * Each chunk so carries only the pictures that it names, and a missing one fails the build.
 */
export function assetPlugin(root: string): Plugin {
  return {
    name: 'velmo-assets',
    transform(code, id) {
      if (id.includes('/node_modules/') || !/\.tsx?$/.test(id.split('?')[0] ?? '')) return null
      const imports = new Map<string, string>()
      const changed = code.replace(literal, (_, _quote, path: string) => {
        const file = assetFile(root, path)
        if (!file) this.error(`${id} names a missing asset: ${path}`)
        if (!imports.has(file)) imports.set(file, `__asset${imports.size}`)
        return `${imports.get(file)}`
      })
      if (imports.size === 0) return null
      const lines = [...imports].map(
        ([file, name]) => `import ${name} from ${JSON.stringify(`/${file}?url`)};`,
      )
      return { code: lines.join('') + changed, map: null }
    },
  }
}
