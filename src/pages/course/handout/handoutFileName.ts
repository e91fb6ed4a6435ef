const unsafe = /[\\/:*?"<>|\n\r\t]+/g

/** The last part of an address; empty when there is none. */
function endOf(url: string): string {
  try {
    return decodeURIComponent(new URL(url).pathname.split('/').at(-1) ?? '')
  } catch {
    return ''
  }
}

/** Under which name the phone saves the handout of a lesson. */
export function handoutFileName(lessonName: string, url: string): string {
  const clean = (name: string) => name.trim().replace(unsafe, '_')
  const name = clean(lessonName) || clean(endOf(url)) || '课程资料'
  return name.toLowerCase().endsWith('.pdf') ? name : `${name}.pdf`
}
