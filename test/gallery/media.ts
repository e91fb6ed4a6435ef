/** The stand-in back end, whose port follows that of the module. Tests name it in the address. */
export const backend =
  new URLSearchParams(location.search).get('backend') ??
  `${location.protocol}//${location.hostname}:${Number(location.port) + 1}`
export const media = (name: string) => `${backend}/media/${name}.mp3`
