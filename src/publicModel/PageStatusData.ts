/** What a practice screen tells the screen that opened it when it closes. */
export class PageStatusData {
  /** Answers that the host keeps have changed. */
  refreshCache = false
  /** The server has new answers. */
  refreshData = false
  /** Only the server knows what counts: it may not have what was sent, send it back, or have others from another device. */
  isUnsure = false

  toJson() {
    const { refreshCache, refreshData, isUnsure } = this
    return { refreshCache, refreshData, isUnsure }
  }
}
