import { decimal, forgiving, text } from '@/plugins/base_kit/base/utils/jsonRecord.ts'

/** What the server says of a material that the pupil has kept. */
export const ownMaterial = forgiving({
  id: text,
  title: text,
  shortName: text,
  /** Seconds. */
  duration: decimal,
  playNum: decimal,
  coverPicture: text,
})
