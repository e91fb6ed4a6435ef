/** What is learnt by heart, as the server numbers the materials. */
export const WordMaterial = { word: 11, phrase: 12 } as const
