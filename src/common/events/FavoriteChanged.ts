/** The pupil has put something among their favourites, or taken it away. */
export class FavoriteChanged {
  constructor(
    /** As the server calls it: "VIDEO", "ALBUM" or "DUB_WORKS". */
    readonly contentType: string,
    readonly id: string,
    readonly isPresent: boolean,
  ) {}
}
