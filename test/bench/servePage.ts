import { mkdtempSync, readdirSync, readFileSync, rmSync } from 'node:fs'
import { createServer, type RequestListener } from 'node:http'
import type { AddressInfo } from 'node:net'
import { tmpdir } from 'node:os'
import { extname, join } from 'node:path'
import { gzipSync } from 'node:zlib'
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

/**
 * Builds one page of the project as the module is built, or plainly, and serves it. Requests for no file go to
 * `others`.
 */
export async function servePage(page: string, others = nothing, { plain = false } = {}): Promise<ServedPage> {
  const folder = mkdtempSync(join(tmpdir(), 'velmo-bench-'))
  await buildModule(folder, plain ? { page, configFile: false } : { page })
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
    path: `/${page}`,
    close() {
      server.closeAllConnections()
      server.close()
    },
  }
}
