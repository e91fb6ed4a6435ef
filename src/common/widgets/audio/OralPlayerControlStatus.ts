/** What a reading control is busy with. "Playing" is the sample, "PlayingRecord" the pupil's own recording. */
export type OralPlayerControlStatus = 'Inactive' | 'Playing' | 'PlayingRecord' | 'Recording' | 'Evaluating'
