/** An album has gained (+1) or lost (-1) a subscriber. */
export class WalkManAddSubscribeNum {
  constructor(
    readonly change: number,
    readonly id: string,
  ) {}
}
