import { dubAlbums } from './dubAlbums.ts'
import { dubs } from './dubs.ts'
import { timeText } from './orders.ts'
import { pupils } from './pupils.ts'

/** What the pupils of each phone have put among their favourites, the latest last. */
const phones = new Map<string, string[]>()
/** Since when each is there. */
const times = new Map<string, string>()

/** One pupil has kept some of everything, and more than a page of videos. */
const kept: Record<string, string[]> = {
  [pupils.expired.id]: [
    ...dubs.map(({ id }) => `VIDEO ${id}`),
    ...dubAlbums.slice(0, 4).map(({ id }) => `ALBUM ${id}`),
    ...['works-2001-0', 'works-2002-1', 'works-2003-2'].map(id => `DUB_WORKS ${id}`),
  ],
}
const namesOf = (phone: unknown, pupilId: unknown) =>
  phones.get(keyOf(phone, pupilId)) ?? kept[String(pupilId)] ?? []

const keyOf = (phone: unknown, pupilId: unknown) => `${phone} ${pupilId}`
const nameOf = (type: unknown, id: unknown) => `${type} ${id}`

export function setFavorite(phone: unknown, { studentId, contentType, contentId, operateFlag }: Favorite) {
  const key = keyOf(phone, studentId)
  const name = nameOf(contentType, contentId)
  const others = namesOf(phone, studentId).filter(each => each !== name)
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
  namesOf(phone, pupilId).includes(nameOf(type, id))

/** The ids of one type, the latest first. */
export const favoritesOf = (phone: unknown, pupilId: unknown, type: string): string[] =>
  namesOf(phone, pupilId)
    .filter(name => name.startsWith(nameOf(type, '')))
    .map(name => name.slice(type.length + 1))
    .reverse()

export const favoriteSince = (
  phone: unknown,
  pupilId: unknown,
  type: string,
  id: string,
): string | undefined => times.get(`${keyOf(phone, pupilId)} ${nameOf(type, id)}`)
