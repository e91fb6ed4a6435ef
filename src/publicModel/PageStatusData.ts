/** What a practice screen tells the screen that opened it when it closes. */
export class PageStatusData {
  /** Answers that the host keeps have changed. */
  refreshCache = false
  /** Answers were saved to the server. */
  refreshData = false
  /** Answers were sent, but the server may not have them, or sends them back. */
  isUnsure = false

  toJson() {
    const { refreshCache, refreshData, isUnsure } = this
    return { refreshCache, refreshData, isUnsure }
  }
}
