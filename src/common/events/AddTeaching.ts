/** The pupil has added or removed a teaching aid. */
export class AddTeaching {}
