import { AppAliOSSTools } from '@/common/tools/AppAliOSSTools.ts'
import { slowLine, uploadRecording } from '@/common/tools/uploadRecording.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import type { OralEvaluatedItemV2 } from '@/plugins/evaluate/OralEvaluatedItemV2.ts'
import type { BucketPathModel } from '@/plugins/object_storage/BucketPathModel.ts'
import { RevirovIDAviVUDUvizad } from '@/plugins/object_storage/RevirovIDAviVUDUvizad.ts'
import type { ExpandDubVideoMaterialSentenceModel } from './models/ExpandDubVideoMaterialModel.ts'

/** Where the sounds of a dub belong; null when the storage has no place for them. */
export async function bucketOfTakes(isHomework: boolean): Promise<BucketPathModel | null> {
  // The host may have changed the storage since it was last asked.
  await RevirovIDAviVUDUvizad.shared.isInitedAndRefresh
  return isHomework ? AppAliOSSTools.bucketPathOfDubHomeworkMedia : AppAliOSSTools.bucketPathOfDubWorksMedia
}

/** What is on its way already. On a slow line the preview waits for it, and sends nothing twice. */
const running = new WeakMap<OralEvaluatedItemV2, Promise<string | null>>()

/** Puts the take of a sentence into the storage, if it is not there. Gives what to tell the pupil when that fails. */
export async function uploadTake(
  sentence: ExpandDubVideoMaterialSentenceModel,
  bucket: BucketPathModel,
): Promise<string | null> {
  const take = sentence.oralEvaluateTask?.statusData.lastEvaluatedItem
  if (!take || VLString.isNotEmpty(take.audioUrl)) return null
  if ((await running.get(take)) === null) return null
  const upload = send(take, bucket)
  running.set(take, upload)
  return upload
}

/** Milliseconds of sound that are on their way: they share what may be a slow line. */
let underWay = 0

async function send(take: OralEvaluatedItemV2, bucket: BucketPathModel): Promise<string | null> {
  const length = take.waveTimeOnMilliSecond
  underWay += length
  const upload = await uploadRecording(take, { bucket, patience: 120_000 + slowLine * underWay })
  underWay -= length
  if ('url' in upload) {
    take.audioUrl = upload.url
    return null
  }
  return upload.error?.detailMessage || upload.problem || '录音上传失败，请检查网络后重试'
}
