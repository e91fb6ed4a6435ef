import { VLMethodChannel } from '@/common/config/VLMethodChannel.ts'
import { chooseFiles } from '@/platform/chooseFiles.ts'
import { FileStore } from '@/platform/FileStore.ts'
import { filledText } from '@/plugins/base_kit/base/utils/filledText.ts'
import { VLMethodChannelResult } from '@/plugins/base_kit/VLMethodChannelResult.ts'
import { type PictureLimits, shrinkPicture } from './shrinkPicture.ts'

export type MediaRequest =
  ({ type: 'image'; multiple: boolean } & PictureLimits) | { type: 'video'; maxSeconds: number }

const folder = 'picked/'
let isTidy = false

/** What was picked before the app was last closed is of no use any more. */
async function tidyUp() {
  if (isTidy) return
  isTidy = true
  const left = await FileStore.list(folder)
  await Promise.all(left.map(path => FileStore.delete(path)))
}

async function keep(file: File, request: MediaRequest, index: number): Promise<string> {
  const content = request.type === 'image' ? await shrinkPicture(file, request) : file
  const suffix = content === file ? (file.name.split('.').at(-1) ?? '') : 'jpg'
  const path = `${folder}${Date.now()}-${index}.${suffix}`
  await FileStore.write(path, content)
  return path
}

/** Where the host has no picker, the web view's own dialog serves, and the module keeps the files. */
async function pickInWebView(request: MediaRequest): Promise<string[]> {
  const multiple = request.type === 'image' && request.multiple
  const files = await chooseFiles(`${request.type}/*`, { multiple })
  await tidyUp()
  return Promise.all(files.map((file, index) => keep(file, request, index)))
}

/**
 * Has the pupil pick pictures or a video from the phone's album. Answers their paths, for a player or an upload, and
 * none when the pupil picks nothing. What the host refuses is raised as its `HostError`, with the host's code.
 */
export async function pickMedia(request: MediaRequest): Promise<string[]> {
  const reply = await VLMethodChannel.shared.channel.invokeMethod('pickMedia', request)
  if (reply === null) return pickInWebView(request)
  const { data, error } = VLMethodChannelResult.from(reply)
  if (error) throw error
  const paths: unknown[] = Array.isArray(data) ? data : [data]
  return paths.map(filledText).filter(path => path !== null)
}
