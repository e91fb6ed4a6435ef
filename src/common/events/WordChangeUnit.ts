/** The pupil has chosen another word unit. */
export class WordChangeUnit {}
