import { timeText } from './orders.ts'

/** What the pupils of each phone have put among their favourites, the latest last. */
const phones = new Map<string, string[]>()
/** Since when each is there. */
const times = new Map<string, string>()

const keyOf = (phone: unknown, pupilId: unknown) => `${phone} ${pupilId}`
const nameOf = (type: unknown, id: unknown) => `${type} ${id}`

export function setFavorite(phone: unknown, { studentId, contentType, contentId, operateFlag }: Favorite) {
  const key = keyOf(phone, studentId)
  const name = nameOf(contentType, contentId)
  const others = (phones.get(key) ?? []).filter(each => each !== name)
  phones.set(key, operateFlag ? [...others, name] : others)
  times.set(`${key} ${name}`, timeText())
}

interface Favorite {
  studentId?: unknown
  /** Such as "VIDEO". */
  contentType?: unknown
  contentId?: unknown
  operateFlag?: unknown
}

export const isFavorite = (phone: unknown, pupilId: unknown, type: string, id: string): boolean =>
  (phones.get(keyOf(phone, pupilId)) ?? []).includes(nameOf(type, id))

/** The ids of one type, the latest first. */
export const favoritesOf = (phone: unknown, pupilId: unknown, type: string): string[] =>
  (phones.get(keyOf(phone, pupilId)) ?? [])
    .filter(name => name.startsWith(nameOf(type, '')))
    .map(name => name.slice(type.length + 1))
    .reverse()

export const favoriteSince = (
  phone: unknown,
  pupilId: unknown,
  type: string,
  id: string,
): string | undefined => times.get(`${keyOf(phone, pupilId)} ${nameOf(type, id)}`)
