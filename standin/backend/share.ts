import type { Backend } from './Backend.ts'

interface SharedWork {
  title: string
  /** Whose dub it is; null for the film itself. */
  maker: string | null
  /** Addresses of the film, if there is one, and of the document of what was said. */
  film: string | null
  document: string | null
}

/** What friends see at a link that has the id of something under the key. They may have another phone. */
export function share(
  backend: Backend,
  path: string,
  key: string,
  find: (id: string | null) => SharedWork | null | undefined,
): void {
  backend.page(path, (request, response) => {
    const shown = find(new URL(request.url ?? '', 'http://page').searchParams.get(key))
    response
      .writeHead(shown ? 200 : 404, { 'content-type': 'text/html; charset=utf-8' })
      .end(shown ? pageOf(shown) : '')
  })
}

/** The maker's voice plays alone, or to the silent film. */
const pageOf = (shown: SharedWork): string => `<!doctype html>
<html lang="zh-CN">
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>${shown.film ? '趣味配音' : '朗读作品'}</title>
<style>
  body { margin: 0; font: 16px/1.6 system-ui, "Noto Sans SC", sans-serif; color: #333 }
  video { display: block; width: 100%; background: #000 }
  audio { width: 100%; margin-top: 16px }
  h1 { margin: 16px; font-size: 20px }
  p { margin: 0 16px; color: #777 }
</style>
</head>
<body>
${shown.film ? '<video controls playsinline></video>' : '<audio controls></audio>'}
<h1></h1>
<p></p>
<script>
  const shown = ${JSON.stringify(shown).replaceAll('<', '\\u003c')}
  const video = document.querySelector('video')
  document.querySelector('h1').textContent = shown.title
  document.querySelector('p').textContent = shown.maker ? shown.maker + (shown.film ? ' 的配音作品' : ' 的朗读作品') : '看一看原片，你也来配音吧！'
  const load = player => fetch(shown.document).then(reply => reply.json()).then(({ audioURL, audioUrl }) => {
    player.src = audioURL || audioUrl
  })
  if (video) video.src = shown.film
  else load(document.querySelector('audio'))
  if (video && shown.document) {
    const voice = new Audio()
    video.muted = true
    load(voice)
    const follow = () => { voice.currentTime = video.currentTime }
    video.addEventListener('play', () => { follow(); voice.play() })
    video.addEventListener('pause', () => voice.pause())
    video.addEventListener('seeked', follow)
  }
</script>
</body>
</html>`
