import { VLDateTime } from '@/plugins/base_kit/base/extension/VLDateTime.ts'
import type { VLMetaDataDouble } from '@/plugins/base_kit/base/extension/VLMetaData.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { VLError } from '@/plugins/base_kit/VLError.ts'
import { VLMethodChannelResult } from '@/plugins/base_kit/VLMethodChannelResult.ts'
import type { BucketConfigModel } from '@/plugins/object_storage/BucketConfigModel.ts'
import { BucketPathModel } from '@/plugins/object_storage/BucketPathModel.ts'
import { RevirovIDAviVUDUvizad } from '@/plugins/object_storage/RevirovIDAviVUDUvizad.ts'
import { UserData } from '@/publicModel/UserData.ts'

interface UploadKind {
  bucket(): BucketPathModel | null
  suffix: string
}

const anywhere: UploadKind = {
  bucket: () => AppAliOSSTools.bucketOfMain?.bucketPathModel() ?? null,
  suffix: '',
}

const uploadKinds = new Map<number, UploadKind>([
  [1, { bucket: () => AppAliOSSTools.bucketPathOfHeadPhoto, suffix: 'jpg' }],
  [2, { bucket: () => AppAliOSSTools.bucketPathOfFeedbackImage, suffix: 'jpg' }],
  [3, { bucket: () => AppAliOSSTools.bucketPathOfFeedbackLog, suffix: 'zip' }],
  [4, { bucket: () => AppAliOSSTools.bucketOfAnswerMedia?.bucketPathModel() ?? null, suffix: 'mp3' }],
])
const feedbackVideo = 5

const failed = (error: VLError) => new VLMethodChannelResult({ error })

/** Runs the action once the storage is usable, or answers why it is not. */
export async function withStorage(
  action: () => Promise<VLMethodChannelResult>,
): Promise<VLMethodChannelResult> {
  const error = await RevirovIDAviVUDUvizad.shared.isInitedAndRefresh
  return error ? failed(error) : action()
}

/** The error when the storage knows no bucket for the purpose. */
export const missingBucket = (): VLMethodChannelResult => failed(new VLError(100005, 'Bucket信息缺失'))

/** The random digits keep apart what several pupils, or one, upload in the same millisecond. */
function newFileName(): string {
  const id = UserData.loggedUserData?.id ?? ''
  const folder = id.length >= 4 ? `${id.slice(0, 4)}/` : ''
  const digits = String(Math.floor(Math.random() * 10_000)).padStart(4, '0')
  return `${folder}${VLDateTime.getNowDateMs()}${digits}`
}

/** The text after the last dot of the file's name; the whole name when it has none. */
const suffixOf = (filePath: string) => filePath.split('/').at(-1)?.split('.').at(-1) ?? ''

const folderOfMain = (kind: string) => {
  const bucket = AppAliOSSTools.bucketOfMain
  return bucket?.bucketPathModel({ path: bucket.path(kind) }) ?? null
}

/** Null when the storage has no folder for it: the files would lie about in the bucket. */
const folderOfDubs = (kind: string) => (AppAliOSSTools.bucketOfMain?.path(kind) ? folderOfMain(kind) : null)

/** Without the folder, so that the object gets the same place in another one. */
function objectIn(bucket: BucketPathModel, url: string): VLMetaDataDouble<BucketPathModel, string> | null {
  const domain = bucket.ossDomain || RevirovIDAviVUDUvizad.shared.endPoint
  const object = BucketPathModel.getBucketAndObjectKey(url, domain)
  if (!object || !bucket.path) return object
  const key = object.second.split(bucket.path).at(-1)
  return { first: object.first, second: key || object.second }
}

/** Puts the pupil's files where they belong in the object storage. Failures come back as errors of the result. */
export class AppAliOSSTools {
  static get bucketOfMain(): BucketConfigModel | null {
    return RevirovIDAviVUDUvizad.shared.bucketConfig('mainBucketName')
  }

  static get bucketOfAnswerInfo(): BucketConfigModel | null {
    return RevirovIDAviVUDUvizad.shared.bucketConfig('answerInfoBucketName')
  }

  static get bucketOfAnswerMedia(): BucketConfigModel | null {
    return RevirovIDAviVUDUvizad.shared.bucketConfig('answerMediaBucketName')
  }

  static get bucketPathOfDubWorksMedia(): BucketPathModel | null {
    return folderOfDubs('dubWorksMedia')
  }

  static get bucketPathOfDubHomeworkMedia(): BucketPathModel | null {
    return folderOfDubs('dubHomeworkMedia')
  }

  static get bucketPathOfDubWorksAnswerInfo(): BucketPathModel | null {
    return folderOfDubs('dubWorks')
  }

  static get bucketPathOfDubHomeworkAnswerInfo(): BucketPathModel | null {
    return folderOfDubs('dubHomeworkInfo')
  }

  static get bucketPathOfFeedbackLog(): BucketPathModel | null {
    return folderOfMain('feedbackLog')
  }

  static get bucketPathOfFeedbackImage(): BucketPathModel | null {
    return folderOfMain('feedbackImage')
  }

  static get bucketPathOfHeadPhoto(): BucketPathModel | null {
    return folderOfMain('headPhoto')
  }

  /** Answers the address of the object. */
  static uploadFileWithBucket(
    bucket: BucketPathModel,
    filePath: string,
    fileSuffix: string | null,
    { fileName }: { fileName?: string | null } = {},
  ): Promise<VLMethodChannelResult> {
    const name = VLString.isNotEmpty(fileName) ? fileName : newFileName()
    return withStorage(() => RevirovIDAviVUDUvizad.uploadFile(bucket, filePath, name, fileSuffix ?? ''))
  }

  /** The type says what the file is: 1 avatar, 2 feedback picture, 3 feedback log, 4 recording, 5 feedback video. */
  static uploadFileToOSS(filePath: string, type: number): Promise<VLMethodChannelResult> {
    if (type === feedbackVideo) return AppAliOSSTools.uploadFeedbackVideoToOSS(filePath)
    const kind = uploadKinds.get(type) ?? anywhere
    return withStorage(async () => {
      const bucket = kind.bucket()
      if (!bucket) return missingBucket()
      return AppAliOSSTools.uploadFileWithBucket(bucket, filePath, suffixOf(filePath) || kind.suffix)
    })
  }

  static uploadFeedbackVideoToOSS(filePath: string): Promise<VLMethodChannelResult> {
    return withStorage(async () => {
      const bucket = AppAliOSSTools.bucketPathOfFeedbackImage
      if (!bucket) return missingBucket()
      const fileName = `video/${newFileName()}`
      return AppAliOSSTools.uploadFileWithBucket(bucket, filePath, 'mp4', { fileName })
    })
  }

  /** Copies an object into the same place of another folder and answers the address of the copy. */
  static copyFile(
    url: string,
    sourceBucket: BucketPathModel,
    targetBucket: BucketPathModel,
  ): Promise<VLMethodChannelResult> {
    return withStorage(async () => {
      const object = objectIn(sourceBucket, url)
      if (!object) {
        const { endPoint } = RevirovIDAviVUDUvizad.shared
        return failed(new VLError(70002, `解析文件链接结果异常url: ${url}\nendPoint: ${endPoint}`))
      }
      const { first: bucket, second: key } = object
      const source = sourceBucket.copyWith({ bucketName: bucket.bucketName })
      return RevirovIDAviVUDUvizad.copyFile(source, key, targetBucket, key)
    })
  }
}
