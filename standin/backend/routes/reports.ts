/*
 * Serves a sample report page under each path of the web site; the pages differ only in their
 * title. The page is made on the server from sentences and words, and its script then talks to the
 * host. Taps go out as JSON messages with a method and params through appReportService, and the
 * host can call onWordDialogClosed to take back the highlight of a word.
 */
import { webViewBridge } from '../../host/webViewBridge.ts'
import type { Backend } from '../Backend.ts'

/** The reports of the product's web site, by their paths. */
const titles: Record<string, string> = {
  '/text-exercises': '课文练习报告',
  '/text-content-review': '课文作业报告',
  '/text-content-review-detail': '课文朗读报告',
  '/walkman-report': '随身听作业报告',
  '/home': '作业报告',
  '/word-content-review': '单词组作业报告',
  '/word-content-review-detail': '单词练习报告',
  '/phonetic-alphabet': '音标计划报告',
  '/student/exam-system': '机房考试报告',
  '/details-page/computer-listen-detail': '机房考试试题',
  '/check-question-group-report': '听说考试报告',
  '/check-big-question-report': '听说考试试题',
  '/write-report-v2': '书面练习报告',
  '/share-page/share-album': '听力专辑',
  '/share-page/share-listen-read-material': '听读素材',
}

/**
 * The three scores fall into the three colours of colorOf: 92 is green, 74 orange and 48 red.
 */
const sentences: [score: number, text: string][] = [
  [92, 'My sister waters the flowers every morning.'],
  [74, 'The little boat sailed slowly under the old bridge.'],
  [48, 'We built a kite out of paper, string and thin bamboo.'],
]

/**
 * The id travels in the data-id attribute and is what the page sends to the host as wordId; the
 * name and the meaning are only shown.
 */
const words: [id: string, name: string, meaning: string][] = [
  ['w-bridge', 'bridge', 'n. 桥'],
  ['w-bamboo', 'bamboo', 'n. 竹子'],
]

/**
 * The limits belong to the higher colour: 59 is red, 60 is orange, 84 is orange and 85 is green.
 */
const colorOf = (score: number) => (score < 60 ? '#ff3c30' : score < 85 ? '#ffa516' : '#1dc060')

/**
 * Letters and apostrophes form a word, so punctuation and spaces stay outside the buttons. In
 * "paper, string" the comma remains plain text between two buttons. A matched word cannot contain
 * a double quote, so it fits into the attribute as it is.
 */
const tappable = (text: string) =>
  text.replace(/[A-Za-z']+/g, word => `<button class="word" data-word="${word}">${word}</button>`)

/**
 * The script at the end runs in the browser, not here. A tap on a row sends wordDetails with its
 * id; a tap on a word first removes the old highlight, so at most one word is open, then sends
 * showWord. Outside the host appReportService is missing, and the optional call makes the messages
 * vanish without an error. Adding ?empty to the address sends pageEmpty as soon as the script
 * runs.
 */
const page = (title: string) => `<!doctype html>
<html lang="zh-CN">
<head>${webViewBridge}
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>${title}</title>
<style>
  body { margin: 0; padding: 16px 16px 32px; font: 16px/1.6 system-ui, "Noto Sans SC", sans-serif; color: #333 }
  h1 { margin: 0 0 12px; font-size: 20px }
  section { margin-bottom: 14px; padding: 16px; border-radius: 16px; background: #f7f8fa }
  .total { display: flex; align-items: center; gap: 16px }
  .total b { font-size: 44px; line-height: 1; color: #ffa516 }
  button { padding: 0; border: 0; background: none; font: inherit; color: inherit }
  .word { border-radius: 4px }
  .word.open { background: #ffe1d6 }
  .score { float: right; font-weight: 700 }
  .row { display: flex; justify-content: space-between; width: 100%; padding: 8px 0 }
  .row span { color: #888 }
</style>
</head>
<body>
<h1>${title}</h1>
<section class="total"><b>71</b><span>再读几遍，就能拿到更高的分数。<br>点一点单词，看看它的意思。</span></section>
${sentences
  .map(
    ([score, text]) =>
      `<section><span class="score" style="color:${colorOf(score)}">${score}</span>${tappable(text)}</section>`,
  )
  .join('')}
<section>${words
  .map(
    ([id, name, meaning]) =>
      `<button class="row" data-id="${id}"><b>${name}</b><span>${meaning} ›</span></button>`,
  )
  .join('')}</section>
<script>
  const say = (method, params) => window.appReportService?.postMessage(JSON.stringify({ method, params }))
  const closeWord = () => document.querySelector('.open')?.classList.remove('open')
  window.onWordDialogClosed = closeWord
  document.addEventListener('click', ({ target }) => {
    const { word } = target.dataset
    const id = target.closest('[data-id]')?.dataset.id
    if (id) say('wordDetails', { wordId: id, materialType: 1 })
    if (!word) return
    closeWord()
    target.classList.add('open')
    say('showWord', { word })
  })
  // For trying out what becomes of a report that the site no longer has.
  if (new URLSearchParams(location.search).has('empty')) say('pageEmpty')
</script>
</body>
</html>`

export function addReports(backend: Backend): void {
  // The paths are registered one by one from the table, so a new report needs only a new entry
  // there.
  for (const [path, title] of Object.entries(titles)) {
    backend.page(path, (_, response) => {
      // The page is put together again for each request, though its content depends on nothing but
      // the title.
      response.writeHead(200, { 'content-type': 'text/html; charset=utf-8' }).end(page(title))
    })
  }
}
