/*
 * Serves one fixed page at /launch, with the bridge to the web view placed first in its head,
 * ahead of the page's own content.
 */
import { webViewBridge } from '../../host/webViewBridge.ts'
import type { Backend } from '../Backend.ts'

/**
 * The text is put together once, when the module loads, so each request gets the same string.
 */
const html = `<!doctype html>
<html lang="zh-CN">
<head>${webViewBridge}
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>每天朗读十分钟</title>
<style>
  body { margin: 0; padding: 48px 24px; font: 16px/1.8 system-ui, "Noto Sans SC", sans-serif; color: #333; text-align: center }
  h1 { margin: 0 0 16px; font-size: 26px; color: #f87858 }
</style>
</head>
<body>
<h1>每天朗读十分钟</h1>
<p>选一篇喜欢的课文，大声读给家人听。<br>坚持二十一天，开口会越来越自信。</p>
</body>
</html>`

/** What a launch picture of the host leads to. */
export function addLaunchPage(backend: Backend): void {
  backend.page('/launch', (_, response) => {
    response.writeHead(200, { 'content-type': 'text/html; charset=utf-8' }).end(html)
  })
}
