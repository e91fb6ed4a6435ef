/** What the card of a sentence is busy with. Only one card at a time is other than "Inactive". */
export type SentenceStatus = 'Inactive' | 'Active' | 'Playing' | 'PlayingRecord' | 'Recording'
