/** A course task has changed. */
export class CourseTaskBagRefresh {
  constructor(readonly id: string) {}
}
