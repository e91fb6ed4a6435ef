import { VLMethodChannel } from '@/common/config/VLMethodChannel.ts'
import { inTime } from '@/common/utils/inTime.ts'
import { filledText } from '@/plugins/base_kit/base/utils/filledText.ts'
import type { VLError } from '@/plugins/base_kit/VLError.ts'
import { VLLog } from '@/plugins/base_kit/VLLog.ts'
import type { OralEvaluatedItemV2 } from '@/plugins/evaluate/OralEvaluatedItemV2.ts'
import type { BucketPathModel } from '@/plugins/object_storage/BucketPathModel.ts'
import { RevirovIDAviVUDUvizad } from '@/plugins/object_storage/RevirovIDAviVUDUvizad.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { AppAliOSSTools } from './AppAliOSSTools.ts'

/** So many times as long as a sound plays does a slow line take to send it. */
export const slowLine = 6

/** With an error the storage itself has refused the file. */
type Upload = { url: string } | { problem: string; error?: VLError | null }

interface UploadOptions {
  /** Where it belongs, if not among the answers. */
  bucket?: BucketPathModel | null
  /** The host's own address stays where there is nothing to upload, or no place for it. */
  isOptional?: boolean
  /** Milliseconds after which it counts as failed, so that the pupil can try again. A long reading has longer. */
  patience?: number
}

/** The recording's own name, so that a second try takes the place of the first. */
function fileNameOf({ recordId }: OralEvaluatedItemV2): string | null {
  const name = filledText(recordId)
  return name && `${(UserData.loggedUserData?.id ?? 'null').slice(0, 4)}/${name}`
}

async function upload(
  item: OralEvaluatedItemV2,
  { bucket: given, isOptional }: UploadOptions,
): Promise<Upload> {
  const error = await RevirovIDAviVUDUvizad.shared.isInitedAndRefresh
  if (error) return { problem: error.detailMessage }
  const bucket = given ?? AppAliOSSTools.bucketOfAnswerMedia?.bucketPathModel()
  const file = item.hasRecordFilePath
    ? filledText(await item.recordFilePath)
    : await VLMethodChannel.shared.getAudioFilePath().catch(() => null)
  // It is there, only the host has not said where.
  if (!file && item.hasRecordFilePath) return { problem: '' }
  if (!bucket || !file) return isOptional ? { url: item.audioUrl ?? '' } : { problem: '' }
  const fileName = fileNameOf(item)
  const reply = await AppAliOSSTools.uploadFileWithBucket(bucket, file, 'wav', { fileName })
  const url = reply.error ? null : filledText(reply.data)
  return url ? { url } : { problem: '', error: reply.error }
}

/**
 * Puts what the pupil has read aloud into the object storage. A problem is a text for the pupil, perhaps empty. Never
 * fails otherwise, since the pupil waits for its end.
 */
export async function uploadRecording(
  item: OralEvaluatedItemV2,
  { patience = 60_000, ...options }: UploadOptions = {},
): Promise<Upload> {
  try {
    const limit = Math.max(patience, slowLine * item.waveTimeOnMilliSecond)
    return (await inTime(upload(item, options), limit)) ?? { problem: '' }
  } catch (error) {
    VLLog.e('uploadRecording', String(error))
    return { problem: '' }
  }
}
