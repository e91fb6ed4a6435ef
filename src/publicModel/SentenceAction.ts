/** What the card of a sentence does by itself as soon as it is open. */
export type SentenceAction = 'playAudio' | 'playRecordAudio' | 'recording'
