/** What a practice screen tells the screen that opened it when it closes. */
export class PageStatusData {
  /** Answers that the host keeps have changed. */
  refreshCache = false
  /** Answers were saved to the server. */
  refreshData = false

  toJson() {
    return { refreshCache: this.refreshCache, refreshData: this.refreshData }
  }
}
