/** Which way a pager refuses to be swiped. */
export class CustomScrollPhysicsController {
  /** Where the pager rested when the lock began. Clear it when a locked pager is locked anew. */
  lastOffset: number | null = null

  constructor(
    /** Refuses later pages. */
    public banSwipeLeft: boolean,
    /** Refuses earlier pages. */
    public banSwipeRight: boolean,
  ) {}
}
