import { fileURLToPath } from 'node:url'
import pxToRem from 'postcss-pxtorem'
import { defaultClientConditions, defineConfig } from 'vite'
import { assetPlugin } from './scripts/assetPlugin.ts'
import { furtherLicenses, licensesFile } from './scripts/licenses.ts'
import { oldest } from './scripts/oldestViews.ts'
import { oldPhoneStyles } from './scripts/oldPhoneStyles.ts'
import { pdfFiles } from './scripts/pdfFiles.ts'
import { preloadCode } from './scripts/preloadCode.ts'
import { styleSheetsLast } from './scripts/styleSheetsLast.ts'

const root = fileURLToPath(new URL('.', import.meta.url))
const keepNames = { class: true, function: false }

/** A host's file server may not decode the names of other scripts. The hash behind it keeps names apart. */
const asciiName = (name: string) =>
  name
    .replace(/[^\w./-]+/g, '')
    .replace(/^_+/, '')
    .replace(/^(?=\.|$)/, 'file')

export default defineConfig({
  root,
  base: './',
  publicDir: false,
  resolve: {
    // RxJS has a form for older browsers and a shorter one.
    conditions: ['es2015', ...defaultClientConditions],
    alias: {
      '@': `${root}src`,
      // The same views by a library of a tenth the size. Phones show the first screen a tenth sooner with it.
      'react/jsx-runtime': 'preact/jsx-runtime',
      'react/jsx-dev-runtime': 'preact/jsx-dev-runtime',
      'react-dom/client': 'preact/compat/client',
      react: 'preact/compat',
      // The same digest without the forms that need a key, which nothing here uses.
      'js-md5': 'js-md5/build/md5-lite.mjs',
    },
  },
  plugins: [assetPlugin(root), styleSheetsLast(), preloadCode(), pdfFiles(root), furtherLicenses(root)],
  // One rem is 16 px of the 375 wide design; the root font size carries the scale of the screen.
  css: {
    postcss: {
      plugins: [
        pxToRem({ rootValue: 16, propList: ['*'], unitPrecision: 5, minPixelValue: 0 }),
        oldPhoneStyles(),
      ],
    },
  },
  build: {
    target: [`chrome${oldest.webview_android}`, `safari${oldest.webview_ios}`],
    assetsInlineLimit: 2048,
    license: { fileName: licensesFile },
    // The reader of PDF files, which comes with the first one, takes 500.
    chunkSizeWarningLimit: 600,
    // Routes are named after the class of their screen. The names of functions would weigh 9 kB more.
    rolldownOptions: {
      // Some screens that are imported late lie in the files that many share.
      checks: { ineffectiveDynamicImport: false },
      output: {
        minify: { codegen: true, mangle: { keepNames }, compress: { keepNames } },
        sanitizeFileName: asciiName,
        // What many screens share comes in a few files. By itself the build would make a file of every combination,
        // and the first script would have to name them all.
        codeSplitting: {
          groups: [
            { name: 'start', tags: ['$initial'], priority: 100 },
            ...[20, 10, 5, 3].map(count => ({
              name: `shared${count}`,
              minShareCount: count,
              priority: count,
            })),
          ],
        },
      },
    },
  },
})
