import { VLString } from '../extension/VLString.ts'

/** The value when it is a text that says something, else null. */
export const filledText = (value: unknown): string | null =>
  typeof value === 'string' && VLString.isNotEmpty(value) ? value : null
