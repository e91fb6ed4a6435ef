const names = 'authToken|sessionId|passWord'
const inAddress = new RegExp(`((?:${names})(?:=|%3D))[^&#\\s"\\\\]+`, 'gi')
/** Also in JSON that lies as a text in other JSON: there every quote has its backslashes. */
const inJson = new RegExp(
  `((\\\\*)"(?:${names})\\2"\\s*:\\s*)(?!null)(?:\\2"(?:[^]*?[^\\\\])??\\2"|[^\\s,}\\]]+)`,
  'gi',
)

/** The text without the pupil's credentials, wherever it holds an address or JSON. Every log and report passes here. */
export const maskSecrets = (text: string): string =>
  text.replace(inAddress, '$1***').replace(inJson, '$1$2"***$2"')
