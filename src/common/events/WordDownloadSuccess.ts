/** The host has downloaded a word book. */
export class WordDownloadSuccess {
  static fromJson(_payload: unknown): WordDownloadSuccess {
    return new WordDownloadSuccess()
  }
}
