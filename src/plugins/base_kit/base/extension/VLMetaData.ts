/** Values that belong together for the length of one answer. */
export class VLMetaDataDouble<A, B> {
  constructor(
    readonly first: A,
    readonly second: B,
  ) {}
}

export class VLMetaDataTreble<A, B, C> {
  constructor(
    readonly first: A,
    readonly second: B,
    readonly third: C,
  ) {}
}

export class VLMetaDataQuadruple<A, B, C, D> {
  constructor(
    readonly first: A,
    readonly second: B,
    readonly third: C,
    readonly fourth: D,
  ) {}
}
