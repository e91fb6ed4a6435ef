/** Why a lesson cannot be played, in words for the pupil. */
export class CourseVodPlayInfoException extends Error {
  override readonly name = 'CourseVodPlayInfoException'
}
