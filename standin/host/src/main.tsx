import { createRoot } from 'react-dom/client'
import { App } from './App.tsx'
import { serveBasePlugin } from './basePlugin.ts'
import { serveDocuments } from './documents.ts'
import { HostBridge } from './HostBridge.ts'
import { serveHttp } from './http.ts'
import { Phone } from './Phone.ts'
import { serveStatusBar } from './StatusBar.tsx'
import { store } from './store.ts'

declare global {
  interface Window {
    standinOrigins: { host: string; module: string; backend: string }
    /** What tests and the console steer the host with. */
    standin: { bridge: HostBridge; phone: Phone; store: typeof store }
  }
}

const { module: moduleOrigin } = window.standinOrigins
const phone = new Phone()
const bridge = new HostBridge(moduleOrigin)
serveBasePlugin(bridge, phone)
serveHttp(bridge)
serveDocuments(bridge)
serveStatusBar(bridge, phone)
window.standin = { bridge, phone, store }

document.body.style.margin = '0'
const container = document.getElementById('host')
if (container) createRoot(container).render(<App phone={phone} bridge={bridge} moduleOrigin={moduleOrigin} />)
