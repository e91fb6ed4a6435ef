/** Under it the phone keeps the seconds of an item that was heard to its end, until the server has them. */
export const heardKey = (pupilId: string | null | undefined, itemId: string | null): string =>
  `walkmanHomework_${pupilId ?? ''}_${itemId}`
