import type { JsonMap } from '@/platform/json.ts'
import { VLMetaDataDouble } from '../base_kit/base/extension/VLMetaData.ts'
import { BucketBaseModel } from './BucketBaseModel.ts'
import { splitObjectUrl } from './splitObjectUrl.ts'

/** A folder of a bucket: where an object is put, or taken from. */
export class BucketPathModel extends BucketBaseModel {
  constructor(
    bucketName: string,
    ossDomain: string | null = null,
    readonly path: string | null = null,
  ) {
    super(bucketName, ossDomain)
  }

  override toJson(): JsonMap {
    return this.path ? { ...super.toJson(), path: this.path } : super.toJson()
  }

  copyWith({ bucketName }: { bucketName: string }): BucketPathModel {
    return new BucketPathModel(bucketName, this.ossDomain, this.path)
  }

  /** The bucket and the key of the object at the address; null when the address is not of that domain. */
  static getBucketAndObjectKey(
    url: string | null,
    domain: string | null,
  ): VLMetaDataDouble<BucketPathModel, string> | null {
    const parts = splitObjectUrl(url ?? '', domain ?? '')
    return parts && new VLMetaDataDouble(new BucketPathModel(parts.first, domain), parts.second)
  }
}
