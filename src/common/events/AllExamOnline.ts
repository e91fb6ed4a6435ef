/** The list of all online exams is about to open from a notice. */
export class AllExamOnline {}
