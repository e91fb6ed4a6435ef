const names = 'authToken|sessionId|passWord'
const inAddress = new RegExp(`((?:${names})(?:=|%3D))[^&#\\s"\\\\]+`, 'gi')
/**
 * Also in JSON that lies as a text in other JSON, where every quote has its backslashes. More of them belong to the
 * value: one that ends with a backslash has twice as many and two more.
 */
const inJson = new RegExp(
  `("(?:${names})(\\\\*)"\\s*:\\s*)(?!null)(?:\\2"(?:[^]*?[^\\\\])??(?:\\2\\\\\\2\\\\)*\\2"|[^\\s,}\\]]+)`,
  'gi',
)

/** The text without the pupil's credentials, wherever it holds an address or JSON. Every log and report passes here. */
export const maskSecrets = (text: string): string =>
  text.replace(inAddress, '$1***').replace(inJson, '$1$2"***$2"')
