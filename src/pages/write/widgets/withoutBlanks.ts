import { replaceGroups } from '@/plugins/base_kit/base/extension/textGroups.ts'

/** The text with a line in the place of each blank. */
export const withoutBlanks = (text: string | null | undefined): string =>
  replaceGroups(text ?? '', ['<t>', '</t>'], () => '___')
