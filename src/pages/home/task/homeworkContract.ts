/**
 * What the back end has not settled yet of homework bags. What turns out different is changed here alone.
 */
export const homeworkContract = {
  /** Answers the name, the items and the word homework version of a bag. */
  itemsOfBag: '/homework/findItemListByBagId',
  /** Says that the pupil has done a whole bag. */
  finishBag: '/homework/finishHomeworkBag',
}
