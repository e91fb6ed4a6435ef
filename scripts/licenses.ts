import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import type { Plugin } from 'vite'

export const licensesFile = 'licenses.md'

/** Adds to the notices of the bundled packages those that no package brings along. */
export function furtherLicenses(root: string): Plugin {
  return {
    name: 'velmo-further-licenses',
    apply: 'build',
    generateBundle: {
      order: 'post',
      handler(_, bundle) {
        const file = bundle[licensesFile]
        if (file?.type !== 'asset') return this.error('the notices of the packages are missing')
        file.source = `${file.source}\n${readFileSync(join(root, 'assets/LICENSES.md'), 'utf8')}`
      },
    },
  }
}
