/** A line that is there from the start. */
export interface VLLineReviewItem {
  leftId: string
  rightId: string
  /** Whether it is a right answer; null when that is not to be seen. */
  isRight: boolean | null
  label: string | null
}
