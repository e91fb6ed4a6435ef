/** What a tap on a run reports: its text without punctuation and line ends. */
export const cleanWord = (text: string): string => text.replaceAll(/[.,?\r\n]/g, '').trim()
