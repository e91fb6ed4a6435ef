import { VLMetaDataDouble } from '../base_kit/base/extension/VLMetaData.ts'

/** "https://bucket.domain/key" as bucket name and key. */
export function splitObjectUrl(url: string, domain: string): VLMetaDataDouble<string, string> | null {
  if (!domain) return null
  const [start, key, ...more] = url.split(`.${domain}/`)
  if (start === undefined || key === undefined || more.length > 0) return null
  // With a slash in the name of its bucket an address would lead out of the storage.
  const bucket = /^(?:https?:\/\/)?([\w.-]+)$/.exec(start)?.[1]
  return bucket ? new VLMetaDataDouble(bucket, key) : null
}
