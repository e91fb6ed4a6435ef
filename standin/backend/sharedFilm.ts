interface SharedFilm {
  title: string
  /** Whose dub it is; null for the film itself. */
  maker: string | null
  /** Addresses of the film, and of the document of its dub. */
  film: string
  document: string | null
}

/** What friends see who open a shared link. The maker's voice plays to the silent film. */
export const sharedFilm = (shown: SharedFilm): string => `<!doctype html>
<html lang="zh-CN">
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>趣味配音</title>
<style>
  body { margin: 0; font: 16px/1.6 system-ui, "Noto Sans SC", sans-serif; color: #333 }
  video { display: block; width: 100%; background: #000 }
  h1 { margin: 16px; font-size: 20px }
  p { margin: 0 16px; color: #777 }
</style>
</head>
<body>
<video controls playsinline></video>
<h1></h1>
<p></p>
<script>
  const shown = ${JSON.stringify(shown).replaceAll('<', '\\u003c')}
  const video = document.querySelector('video')
  document.querySelector('h1').textContent = shown.title
  document.querySelector('p').textContent = shown.maker ? shown.maker + ' 的配音作品' : '看一看原片，你也来配音吧！'
  video.src = shown.film
  if (shown.document) {
    const voice = new Audio()
    video.muted = true
    fetch(shown.document).then(reply => reply.json()).then(({ audioURL }) => { voice.src = audioURL })
    const follow = () => { voice.currentTime = video.currentTime }
    video.addEventListener('play', () => { follow(); voice.play() })
    video.addEventListener('pause', () => voice.pause())
    video.addEventListener('seeked', follow)
  }
</script>
</body>
</html>`
