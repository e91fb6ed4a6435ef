import { existsSync, readFileSync } from 'node:fs'
import {
  createServer,
  type IncomingMessage,
  type RequestListener,
  type Server,
  type ServerResponse,
} from 'node:http'
import type { AddressInfo } from 'node:net'
import { join, normalize } from 'node:path'
import { fileURLToPath } from 'node:url'
import { createServer as createVite, type ViteDevServer } from 'vite'
import { Backend } from './backend/Backend.ts'
import { addRoutes } from './backend/routes/index.ts'
import { phoneFiles } from './host/files.ts'
import { relay } from './host/relay.ts'
import { sendFile } from './sendFile.ts'

const root = fileURLToPath(new URL('..', import.meta.url))

export interface Standins {
  /** The page to open: the phone with the module in it. */
  host: string
  module: string
  backend: Backend
  close(): Promise<void>
}

export interface StandinOptions {
  /** The first of three ports in a row; 0 takes any that are free. */
  port?: number
  /** A folder that `scripts/build.ts` filled, to serve instead of the sources with live reload. */
  built?: string
}

/** Answers a page of the folder, the sources through Vite, or what was built from them. */
async function pageServer(server: Server, folder: string, built: string | null, head: () => string) {
  let vite: ViteDevServer | null = null
  if (!built) {
    vite = await createVite({
      configFile: join(root, 'vite.config.ts'),
      root: folder,
      appType: 'custom',
      logLevel: 'warn',
      // Each page keeps its own: two servers in one folder would undo each other's work.
      cacheDir: join(root, 'node_modules/.vite', folder === root ? 'module' : 'host'),
      server: { middlewareMode: true, hmr: { server }, fs: { allow: [root] } },
    })
  }
  const inject = (html: string) => html.replace('<head>', () => `<head>${head()}`)
  const page = async (path: string, response: ServerResponse) => {
    const file = join(built ?? folder, normalize(`/${path}`))
    if (!existsSync(file)) return response.writeHead(404).end()
    const html = readFileSync(file, 'utf8')
    response.writeHead(200, { 'content-type': 'text/html; charset=utf-8' })
    response.end(inject(vite ? await vite.transformIndexHtml(`/${path}`, html) : html))
  }
  const listener: RequestListener = (request, response) => {
    const path =
      decodeURIComponent(new URL(request.url ?? '/', 'http://localhost').pathname).slice(1) || 'index.html'
    if (path.endsWith('.html')) return void page(path, response)
    if (vite) return vite.middlewares(request, response, () => response.writeHead(404).end())
    sendFile(request, response, join(built ?? folder, normalize(`/${path}`)))
  }
  return { listener, close: () => vite?.close() }
}

async function listen(server: Server, port: number): Promise<string> {
  await new Promise<void>((resolve, reject) =>
    server.once('error', reject).listen(port, '127.0.0.1', resolve),
  )
  return `http://localhost:${(server.address() as AddressInfo).port}`
}

/**
 * Whether a request is meant for this machine, or by its "Host" for the product, which no web site can be. Others can
 * make their own names lead here, to read the replies.
 */
const isForHere = ({ headers }: IncomingMessage) =>
  /^(([\w-]+\.)*(localhost|velmo\.example)|127\.0\.0\.1)(:\d+)?$/.test(headers.host ?? '')

/** A request that cannot be read, such as one with a broken address, must not end the stand-ins. */
const answering =
  (listener: (...exchange: Parameters<RequestListener>) => unknown): RequestListener =>
  async (request, response) => {
    try {
      if (!isForHere(request)) return response.writeHead(403).end()
      await listener(request, response)
    } catch (error) {
      response.writeHead(400).end(String(error))
    }
  }

const script = (code: string) => `<script>${code.replaceAll('<', '\\u003c')}</script>`

/**
 * What a native host puts into its web view before the module runs; here the host is the page around the frame. It
 * also says when another app has taken the screen, which a web view tells its page.
 */
const bridge = (hostOrigin: string) =>
  script(`
    window.velmoHost = { postMessage: text => parent.postMessage(text, ${JSON.stringify(hostOrigin)}) }
    window.addEventListener('message', event => {
      if (event.origin !== ${JSON.stringify(hostOrigin)} || event.source !== parent) return
      if (event.data.visibility === undefined) return window.velmoModule?.receive(event.data)
      Object.defineProperty(document, 'visibilityState', { value: event.data.visibility, configurable: true })
      if (event.data.visibility === 'visible') delete document.visibilityState
      document.dispatchEvent(new Event('visibilitychange'))
    })`)

export async function startStandins({ port = 0, built }: StandinOptions = {}): Promise<Standins> {
  const servers = [createServer(), createServer(), createServer()] as const
  const [hostServer, moduleServer, backendServer] = servers
  const at = (offset: number) => (port === 0 ? 0 : port + offset)
  const origins = {
    host: await listen(hostServer, at(0)),
    module: await listen(moduleServer, at(1)),
    backend: await listen(backendServer, at(2)),
  }
  const backend = new Backend(origins.backend)
  addRoutes(backend)
  const hostPages = await pageServer(
    hostServer,
    join(root, 'standin/host'),
    built ? join(built, 'host') : null,
    () => script(`window.standinOrigins = ${JSON.stringify(origins)}`),
  )
  const modulePages = await pageServer(moduleServer, root, built ? join(built, 'module') : null, () =>
    bridge(origins.host),
  )

  const onHost = answering((request, response) => {
    if (request.url === '/relay') {
      // It reaches whatever this machine reaches, so it serves the host's own page alone.
      const isOwn = request.headers.origin === `http://${request.headers.host}`
      return isOwn ? relay(request, response, origins.backend) : response.writeHead(403).end()
    }
    if (request.url?.startsWith('/files/')) return phoneFiles(request, response)
    return hostPages.listener(request, response)
  })
  hostServer.on('request', onHost)
  moduleServer.on('request', answering(modulePages.listener))
  backendServer.on('request', answering(backend.listener))

  return {
    host: origins.host,
    module: origins.module,
    backend,
    async close() {
      await Promise.all([modulePages.close(), hostPages.close()])
      for (const server of servers) {
        server.closeAllConnections()
        server.close()
      }
    },
  }
}
