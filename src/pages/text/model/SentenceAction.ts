/** What the card of a sentence starts by itself once it is active. */
export type SentenceAction = 'playAudio' | 'playRecordAudio' | 'recording'
