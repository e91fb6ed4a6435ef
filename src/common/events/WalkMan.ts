/** The listening player opens from a recommendation, so its sound must go on. */
export class WalkMan {}
