/** What cannot be read comes as null: it fills its page like the others. */
type FetchPage<Row> = (page: number) => Promise<readonly (Row | null)[]>

/** Of a long list, so that whatever the pupil taps meanwhile does not wait behind all its pages. */
const mostAtOnce = 5

/** The rows of a list that the server gives page by page, while rows come and go on both sides. */
export class PagedRows<Row extends { readonly id: string | null }> {
  rows: readonly Row[] = []
  /** The last page that has come was full. */
  mayFollow = false
  /** Other rows are wanted than those that are here. */
  isOutdated = false
  /** The last page of which nothing is missing here. */
  private page = 0
  /** Counts how often the list has begun anew. */
  private beginnings = 0
  private latest: Promise<void> = Promise.resolve()
  /** Counts what may have moved rows from one page to another. */
  private shifts = 0
  private readonly removedIds = new Set<string | null>()

  constructor(
    private readonly fetch: FetchPage<Row>,
    private readonly pageSize = 10,
  ) {}

  /**
   * Of two refreshes, the later one counts. Who looks at rows further down keeps them with `keepsPages`. Fails when the
   * rows are held by the time that others have come.
   */
  refresh({ keepsPages = false, isHeld = (): boolean => false } = {}): Promise<void> {
    const refresh = this.begin(keepsPages, isHeld, () => this.latest === refresh)
    this.latest = refresh
    return refresh
  }

  private async begin(keepsPages: boolean, isHeld: () => boolean, isLatest: () => boolean): Promise<void> {
    const removedBefore = [...this.removedIds]
    const pages: (readonly (Row | null)[])[] = []
    // The pupil may pull up more of them meanwhile.
    const countMissing = () => (keepsPages ? Math.max(this.page, 1) : 1) - pages.length
    try {
      do {
        const next = pages.length + 1
        const length = Math.min(countMissing(), mostAtOnce)
        const fetches = Array.from({ length }, (_, index) => this.fetch(next + index))
        pages.push(...(await Promise.all(fetches)))
      } while (isLatest() && countMissing() > 0)
    } catch (error) {
      if (isLatest()) throw error
    }
    if (!isLatest()) return this.latest
    if (isHeld()) throw new Error('The rows are held')
    // The pupil may have put such a row back meanwhile.
    for (const id of removedBefore) this.removedIds.delete(id)
    if (keepsPages) this.shifts += 1
    else this.beginnings += 1
    this.empty()
    for (const [index, rows] of pages.entries()) this.add(index + 1, rows)
  }

  /** Answers whether more may follow. After a removal the last page is asked for again, since others moved up. */
  async loadMore(): Promise<boolean> {
    if (this.isOutdated) {
      await this.refresh()
      return this.mayFollow
    }
    const isPartlyKnown = this.page * this.pageSize < this.rows.length
    return (await this.loadNext()) && (!isPartlyKnown || this.loadNext())
  }

  /** The server no longer has the row; a page that it has sent before may still bring it. */
  remove(row: Row): void {
    this.shifts += 1
    if (row.id) this.removedIds.add(row.id)
    this.rows = this.rows.filter(each => each !== row && !this.removedIds.has(each.id))
    this.page = Math.min(this.page, this.fullPages)
  }

  /** The server is asked for something else from now on. The rows stay until that has come, and get no more. */
  outdate(): void {
    this.beginnings += 1
    this.isOutdated = true
  }

  clear(): void {
    this.beginnings += 1
    this.empty()
  }

  private empty() {
    this.isOutdated = this.mayFollow = false
    this.rows = []
    this.page = 0
  }

  private get fullPages() {
    return Math.floor(this.rows.length / this.pageSize)
  }

  private async loadNext(): Promise<boolean> {
    const { beginnings, shifts } = this
    const page = this.page + 1
    const rows = await this.fetch(page)
    if (beginnings !== this.beginnings) return true
    if (shifts !== this.shifts) return this.loadNext()
    this.add(page, rows)
    return this.mayFollow
  }

  private add(page: number, sent: readonly (Row | null)[]) {
    this.mayFollow = sent.length >= this.pageSize
    const rows = sent.filter(row => row !== null)
    const known = new Set(this.rows.map(({ id }) => id || null))
    const present = rows.filter(({ id }) => !this.removedIds.has(id))
    this.rows = [...this.rows, ...present.filter(({ id }) => !id || !known.has(id))]
    this.page = present.length < rows.length ? this.fullPages : page
  }
}
