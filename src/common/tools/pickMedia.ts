import { VLMethodChannel } from '@/common/config/VLMethodChannel.ts'
import { chooseFiles } from '@/platform/chooseFiles.ts'
import { FileStore } from '@/platform/FileStore.ts'
import { filledText } from '@/plugins/base_kit/base/utils/filledText.ts'
import { GlobalLoading } from '@/plugins/base_kit/base/widgets/GlobalLoading.tsx'
import { VLLog } from '@/plugins/base_kit/VLLog.ts'
import { VLMethodChannelResult } from '@/plugins/base_kit/VLMethodChannelResult.ts'
import { type PictureLimits, shrinkPicture } from './shrinkPicture.ts'

export type MediaRequest =
  ({ type: 'image'; multiple: boolean } & PictureLimits) | { type: 'video'; maxSeconds: number }

/** Where the module keeps what was picked, and what is made of it, until the app is closed. */
export const pickedFolder = 'picked/'
let isTidy = false

/** What was picked before the app was last closed is of no use any more. */
async function tidyUp() {
  if (isTidy) return
  isTidy = true
  const left = await FileStore.list(pickedFolder)
  await Promise.all(left.map(path => FileStore.delete(path)))
}

/** For what is not needed any more. Files of the host are left to the host. */
export function forgetMedia(paths: readonly (string | null)[]): void {
  for (const path of paths)
    if (path?.startsWith(pickedFolder))
      FileStore.delete(path).catch(error => VLLog.w('pickMedia', String(error)))
}

async function keep(file: File, request: MediaRequest, index: number): Promise<string> {
  const content = request.type === 'image' ? await shrinkPicture(file, request) : file
  const suffix = content === file ? (file.name.split('.').at(-1) ?? '') : 'jpg'
  const path = `${pickedFolder}${Date.now()}-${index}.${suffix}`
  // Web views of 2020 read a kept `File` only as a whole, and a `Blob` in parts too.
  await FileStore.write(path, content.slice(0, content.size, content.type))
  return path
}

/** Where the host has no picker, the web view's own dialog serves, and the module keeps the files. */
async function pickInWebView(request: MediaRequest): Promise<string[]> {
  const multiple = request.type === 'image' && request.multiple
  const files = await chooseFiles(`${request.type}/*`, { multiple })
  const kept = tidyUp().then(() => Promise.all(files.map((file, index) => keep(file, request, index))))
  return GlobalLoading.during(kept)
}

/**
 * Has the pupil pick pictures or a video from the phone's album. Answers their paths, for a player or an upload, and
 * none when the pupil picks nothing. What the host refuses is raised as its `HostError`, with the host's code.
 */
export async function pickMedia(request: MediaRequest): Promise<string[]> {
  await VLMethodChannel.shared.beforeNativePage()
  const reply = await VLMethodChannel.shared.channel.invokeMethod('pickMedia', request)
  if (reply === null) return pickInWebView(request)
  const { data, error } = VLMethodChannelResult.from(reply)
  if (error) throw error
  const paths: unknown[] = Array.isArray(data) ? data : [data]
  return paths.map(filledText).filter(path => path !== null)
}
