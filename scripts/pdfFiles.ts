import { readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import type { Plugin } from 'vite'

const folders = ['cmaps', 'iccs', 'standard_fonts', 'wasm']

/** Lays what PDF files fetch as they need it beside the code that draws them. */
export function pdfFiles(root: string): Plugin {
  return {
    name: 'velmo-pdf-files',
    apply: 'build',
    generateBundle() {
      if (![...this.getModuleIds()].some(id => id.includes('/pdfjs-dist/'))) return
      for (const folder of folders) {
        const source = join(root, 'node_modules/pdfjs-dist', folder)
        for (const name of readdirSync(source)) {
          const file = { fileName: `assets/pdf/${folder}/${name}`, source: readFileSync(join(source, name)) }
          this.emitFile({ type: 'asset', ...file })
        }
      }
    },
  }
}
