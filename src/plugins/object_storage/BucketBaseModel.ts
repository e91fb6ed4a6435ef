import type { JsonMap } from '@/platform/json.ts'

/** A container of the object storage. */
export class BucketBaseModel {
  constructor(
    readonly bucketName: string,
    /** The domain of this bucket alone; without one it lies under the storage's end point. */
    readonly ossDomain: string | null = null,
  ) {}

  toJson(): JsonMap {
    const { bucketName, ossDomain } = this
    return ossDomain === null ? { bucketName } : { bucketName, ossDomain }
  }
}
