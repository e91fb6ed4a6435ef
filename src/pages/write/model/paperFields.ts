import { type JsonMap, mapsIn, parseJson } from '@/platform/json.ts'
import type { Field } from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import { ImageSpanInfo } from '@/plugins/base_ui/widgets/textspan/ImageSpanInfo.ts'

const readPictures = (value: unknown): ImageSpanInfo[] =>
  mapsIn(value).map(each => ImageSpanInfo.fromJson(each))

const writePictures = (pictures: readonly ImageSpanInfo[]): JsonMap[] => pictures.map(each => each.toJson())

/** The pictures of a marked-up text, in the order of their marks. */
export const pictures: Field<ImageSpanInfo[]> = {
  read(value, key) {
    if (!Array.isArray(value)) throw new TypeError(`"${key}" is not a list`)
    return readPictures(value)
  },
  write: writePictures,
}

/** The same, which may also come as a JSON text. */
export const packedPictures: Field<ImageSpanInfo[]> = {
  read(value, key) {
    if (typeof value !== 'string' || value === '') return readPictures(value)
    const list = parseJson(value)
    if (list === null && value.trim() !== 'null') throw new TypeError(`"${key}" is no JSON`)
    return readPictures(list)
  },
  write: writePictures,
}

const textsIn = (value: readonly unknown[]) =>
  value.filter((each): each is string => typeof each === 'string')

/** What else stands in the list is left out. */
export const onlyTexts = {
  read(value: unknown, key: string): string[] {
    if (!Array.isArray(value)) throw new TypeError(`"${key}" is not a list`)
    return textsIn(value)
  },
  initial: (): string[] => [],
}

/** Null without a text. */
export const someTexts: Field<string[]> = {
  read(value) {
    const found = Array.isArray(value) ? textsIn(value) : []
    return found.length > 0 ? found : null
  },
}
