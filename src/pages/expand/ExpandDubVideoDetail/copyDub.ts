import { AppAliOSSTools } from '@/common/tools/AppAliOSSTools.ts'
import type { DubSentences } from '@/pages/expand/dubScores.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { filledText } from '@/plugins/base_kit/base/utils/filledText.ts'
import type { VLMethodChannelResult } from '@/plugins/base_kit/VLMethodChannelResult.ts'
import type { BucketPathModel } from '@/plugins/object_storage/BucketPathModel.ts'

interface Places {
  from: BucketPathModel
  to: BucketPathModel
}

type Copy = { text: string; isWhole: boolean } | { failure: VLMethodChannelResult }

/** Copies the sounds of a dub to another place, and gives its document with their new addresses. */
export async function copyDub(
  text: string,
  mergedAudioUrl: string,
  sentences: DubSentences,
  { from, to }: Places,
): Promise<Copy> {
  const takes = sentences.items.map(
    ({ oralEvaluateTask }) => oralEvaluateTask?.statusData.lastEvaluatedItem?.audioUrl,
  )
  const urls: string[] = []
  for (const url of [mergedAudioUrl, ...takes]) {
    // The sentences from here on keep their old addresses.
    if (!VLString.isNotEmpty(url)) break
    urls.push(url)
  }
  // The pupil waits for them.
  const copies = await Promise.all(
    urls.map(async url => ({ url, reply: await AppAliOSSTools.copyFile(url, from, to) })),
  )
  let copied = text
  for (const { url, reply } of copies) {
    const address = reply.error ? null : filledText(reply.data)
    if (!address) return { failure: reply }
    copied = copied.replaceAll(url, address)
  }
  return { text: copied, isWhole: urls.length > takes.length }
}
