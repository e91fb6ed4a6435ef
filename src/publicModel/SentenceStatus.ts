/** How the card of a sentence looks: closed, open, or busy with a sound. */
export type SentenceStatus = 'Inactive' | 'Active' | 'Playing' | 'PlayingRecord' | 'Recording'
