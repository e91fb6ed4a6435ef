/** Under it the phone keeps that an item was heard to its end, until the server knows. */
export const heardKey = (pupilId: string | null | undefined, itemId: string | null): string =>
  `walkmanHomework_${pupilId ?? ''}_${itemId}`
