/*
 * Renders one button per storage action: uploads of a recording, an answer or picked media, the
 * loading of an answer, and an audio download. The text typed into the field goes to the recording
 * upload, the answer lookup and the download; the other actions ignore it. Each action resolves to
 * a string or null, which run prints in the output, and a rejection is printed there as text too.
 */
import { useState } from 'react'
import { AppAliOSSTools } from '@/common/tools/AppAliOSSTools.ts'
import { AppAnswerTools } from '@/common/tools/AppAnswerTools.ts'
import { DioDownloadManager } from '@/common/tools/DioDownloadManager.ts'
import { type MediaRequest, pickMedia } from '@/common/tools/pickMedia.ts'
import { FileStore } from '@/platform/FileStore.ts'
import type { VLMethodChannelResult } from '@/plugins/base_kit/VLMethodChannelResult.ts'
import { RevirovIDAviVUDUvizad } from '@/plugins/object_storage/RevirovIDAviVUDUvizad.ts'
import type { RouteBuilder } from '@/toolkit/Route.ts'

const recording = 'library/recording.wav'

async function uploadRecording(fileName: string): Promise<VLMethodChannelResult> {
  await FileStore.write(recording, new Blob(['a recording']))
  // Awaited before the bucket is read below; its value is dropped, and a rejection ends the upload
  // here.
  await RevirovIDAviVUDUvizad.shared.isInitedAndRefresh
  const bucket = AppAliOSSTools.bucketOfAnswerMedia?.bucketPathModel()
  if (!bucket) throw new Error('The storage has no bucket for recordings')
  return AppAliOSSTools.uploadFileWithBucket(bucket, recording, 'wav', { fileName })
}

async function upload(request: MediaRequest): Promise<string> {
  const paths = await pickMedia(request)
  // The uploads start together, and Promise.all keeps the replies in the order of the paths. One
  // rejected upload rejects the whole call, while an error carried inside a reply only becomes
  // that reply's text.
  const replies = await Promise.all(paths.map(path => AppAliOSSTools.uploadFileToOSS(path, 2)))
  // With no paths the join gives an empty string, which is falsy, so the result is 'none'.
  return replies.map(textOf).join(' ') || 'none'
}

const textOf = ({ data, error }: VLMethodChannelResult) => error?.detailMessage ?? String(data)

function Storage() {
  const [name, setName] = useState('')
  const [said, setSaid] = useState('')
  const actions: Record<string, () => Promise<string | null>> = {
    'upload recording': async () => textOf(await uploadRecording(name)),
    'upload answer': async () => textOf(await AppAnswerTools.uploadInfo('{"score":98}', 'home')),
    'load answer': () => AppAnswerTools.loadInfo(name, null),
    'pick pictures': () =>
      upload({ type: 'image', multiple: true, maxWidth: 100, maxHeight: 100, quality: 80 }),
    'pick video': () => upload({ type: 'video', maxSeconds: 300 }),
    download: () => DioDownloadManager.share.cacheAudio(name),
  }
  // The catch turns a rejection into its text, so the output leaves '…' either way; a null result
  // is shown as 'null'.
  const run = async (action: () => Promise<string | null>) => {
    setSaid('…')
    setSaid(String(await action().catch(String)))
  }
  return (
    <div style={{ padding: '60px 20px', display: 'grid', gap: 12 }}>
      <input aria-label="name" value={name} onChange={event => setName(event.target.value)} />
      {Object.entries(actions).map(([label, action]) => (
        <button key={label} type="button" onClick={() => void run(action)}>
          {label}
        </button>
      ))}
      <output style={{ overflowWrap: 'anywhere' }}>{said}</output>
    </div>
  )
}

export const storage: RouteBuilder = () => <Storage />
