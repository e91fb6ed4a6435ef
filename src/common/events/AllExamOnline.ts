/** An online exam, or the list of them all, opens: whoever remembers an exam that was opened before forgets it. */
export class AllExamOnline {}
