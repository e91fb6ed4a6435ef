/** The pupil has finished an exam. */
export class FinishExam {}
