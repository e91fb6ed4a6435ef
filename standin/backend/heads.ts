/** The photos that pupils have chosen, for each phone apart. */
const heads = new Map<string, string>()

const keyOf = (phone: unknown, pupilId: unknown) => `${phone} ${pupilId}`

export const setHead = (phone: unknown, pupilId: unknown, url: string) =>
  heads.set(keyOf(phone, pupilId), url)

export const headOf = (phone: unknown, pupilId: unknown): string | null =>
  heads.get(keyOf(phone, pupilId)) ?? null
