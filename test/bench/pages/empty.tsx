import { createRoot } from 'react-dom/client'

const container = document.getElementById('root')
const spinner = <div role="progressbar" aria-label="加载中" style={{ height: 36, background: '#f87858' }} />
if (container) createRoot(container).render(spinner)
