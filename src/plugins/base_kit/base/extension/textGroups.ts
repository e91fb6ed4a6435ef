/** The shortest stretch on one line between `open` and the next `close`; `start` is where `open` begins. */
export interface TextGroup {
  start: number
  end: number
  content: string
}

const lineBreak = /[\n\r\u2028\u2029]/

/** Every group between the two marks, in order, in one walk over the text. */
export function findGroups(text: string, open: string, close: string): TextGroup[] {
  const groups: TextGroup[] = []
  let from = text.indexOf(open)
  while (from >= 0) {
    const inner = from + open.length
    const end = text.indexOf(close, inner)
    if (end < 0) break
    const content = text.slice(inner, end)
    if (lineBreak.test(content)) {
      const lastLine = content.split(lineBreak).at(-1) ?? ''
      from = text.indexOf(open, end - lastLine.length)
      continue
    }
    groups.push({ start: from, end: end + close.length, content })
    from = text.indexOf(open, end + close.length)
  }
  return groups
}

/**
 * Puts the answer of `replace` in the place of each group; null leaves the group as it is.
 * `start` is the position of the replacement in the resulting text.
 */
export function replaceGroups(
  text: string,
  [open, close]: readonly [open: string, close: string],
  replace: (content: string, start: number) => string | null,
): string {
  let result = ''
  let from = 0
  for (const group of findGroups(text, open, close)) {
    result += text.slice(from, group.start)
    result += replace(group.content, result.length) ?? text.slice(group.start, group.end)
    from = group.end
  }
  return result + text.slice(from)
}
