import { asMap, type JsonMap } from '@/platform/json.ts'
import { BucketBaseModel } from './BucketBaseModel.ts'
import { BucketPathModel } from './BucketPathModel.ts'

const isFilled = (value: unknown): value is string => typeof value === 'string' && value !== ''

/** A bucket with the folders that it has for certain kinds of files. */
export class BucketConfigModel extends BucketBaseModel {
  constructor(
    bucketName: string,
    ossDomain: string | null = null,
    readonly paths: ReadonlyMap<string, string> = new Map(),
  ) {
    super(bucketName, ossDomain)
  }

  static fromJson(json: unknown): BucketConfigModel | null {
    const { bucketName, ossDomain, paths } = asMap(json) ?? {}
    if (!isFilled(bucketName)) return null
    const folders = Object.entries(asMap(paths) ?? {}).flatMap(([kind, path]) =>
      isFilled(path) ? [[kind, path] as const] : [],
    )
    return new BucketConfigModel(
      bucketName,
      typeof ossDomain === 'string' ? ossDomain : null,
      new Map(folders),
    )
  }

  override toJson(): JsonMap {
    const { paths } = this
    return paths.size > 0 ? { ...super.toJson(), paths: Object.fromEntries(paths) } : super.toJson()
  }

  /** The folder for a kind of files. */
  path(kind: string): string | null {
    return this.paths.get(kind) ?? null
  }

  bucketPathModel({ path = null }: { path?: string | null } = {}): BucketPathModel {
    return new BucketPathModel(this.bucketName, this.ossDomain, path)
  }
}
