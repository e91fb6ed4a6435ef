import { mkdtempSync, readdirSync, readFileSync, rmSync } from 'node:fs'
import { createServer, type RequestListener } from 'node:http'
import type { AddressInfo } from 'node:net'
import { tmpdir } from 'node:os'
import { extname, join } from 'node:path'
import { gzipSync } from 'node:zlib'
import type { Plugin } from 'vite'
import { buildModule } from '../../scripts/buildModule.ts'

const contentTypes: Record<string, string> = {
  '.html': 'text/html',
  '.js': 'text/javascript',
  '.css': 'text/css',
  '.svg': 'image/svg+xml',
}

export interface ServedPage {
  port: number
  path: string
  close(): void
}

/** The files of a folder by address, compressed beforehand so that the server's work does not count. */
const compress = (folder: string) =>
  new Map(
    readdirSync(folder, { recursive: true, withFileTypes: true })
      .filter(entry => entry.isFile())
      .map(entry => join(entry.parentPath, entry.name))
      .map(file => [file.slice(folder.length), gzipSync(readFileSync(file))]),
  )

const nothing: RequestListener = (_, response) => response.writeHead(404).end()

/** Names the script of a measurement in the page that all of them share. */
const withScript = (script: string): Plugin => ({
  name: 'velmo-bench-script',
  transformIndexHtml: { order: 'pre', handler: html => html.replace('%SCRIPT%', script) },
})

type BuildOptions = Parameters<typeof buildModule>[1]

/** Serves the module itself. Requests for no file of it go to the back end. */
export const serveModule = (backend: RequestListener): Promise<ServedPage> =>
  serve({ page: 'index.html' }, backend)

/** Serves a script of `pages`, built as the module is. Requests for no file go to `others`. */
export const servePage = (script: string, others = nothing): Promise<ServedPage> =>
  serve({ page: 'test/bench/pages/index.html', plugins: [withScript(script)] }, others)

async function serve(options: { page: string } & BuildOptions, others: RequestListener): Promise<ServedPage> {
  const folder = mkdtempSync(join(tmpdir(), 'velmo-bench-'))
  await buildModule(folder, options)
  const files = compress(folder)
  rmSync(folder, { recursive: true })

  const server = createServer((request, response) => {
    const path = request.url ?? '/'
    const body = files.get(path)
    if (!body) return others(request, response)
    response.writeHead(200, {
      'content-type': contentTypes[extname(path)] ?? 'application/octet-stream',
      'content-encoding': 'gzip',
    })
    response.end(body)
  })
  await new Promise<void>(resolve => server.listen(0, '127.0.0.1', resolve))
  const { port } = server.address() as AddressInfo
  return {
    port,
    path: `/${options.page}`,
    close() {
      server.closeAllConnections()
      server.close()
    },
  }
}
