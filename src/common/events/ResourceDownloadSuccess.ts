/** The host has downloaded a resource. */
export class ResourceDownloadSuccess {
  constructor(readonly id: string) {}
}
