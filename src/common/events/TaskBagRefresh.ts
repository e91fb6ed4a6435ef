/** A homework bag has changed. */
export class TaskBagRefresh {
  constructor(readonly id: string) {}
}
