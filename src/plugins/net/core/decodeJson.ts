/** What a reply text holds as JSON; the text itself when it is none. */
export async function decodeJson(text: string): Promise<unknown> {
  try {
    return JSON.parse(text)
  } catch {
    return text
  }
}
