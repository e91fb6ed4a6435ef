import { StringUtils } from '@/common/utils/StringUtils.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { FlutterVLBaseMCPlugin } from '@/plugins/base_kit/FlutterVLBaseMCPlugin.ts'
import { DioClient } from '@/plugins/net/core/DioClient.ts'
import { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import { ResponseData } from '@/plugins/net/response/ResponseData.ts'
import type { BuildContext } from '@/toolkit/BuildContext.ts'
import { isSeen } from '@/toolkit/seen.ts'
import { SearchWordModel } from './SearchWordModel.ts'

/** What may stand around a word in a text. */
const aroundWords = ["'", ',', '.', ';', '"', '\n', ' ', '!', '?', '(', ')']

/** Whoever has gone on meanwhile hears nothing. */
const refuse = (context: BuildContext, text: string) => {
  if (isSeen(context)) void FlutterVLBaseMCPlugin.shared.toast(text)
  return null
}

/** What the reply says of the word; null when it cannot be read. */
function readWord(data: unknown): SearchWordModel | null {
  try {
    return SearchWordModel.fromJson(data)
  } catch {
    return null
  }
}

/** Looks up what the pupil has tapped in a text. Null when there is nothing to show, which the pupil has been told. */
export async function findWord(context: BuildContext, text: string): Promise<SearchWordModel | null> {
  if (StringUtils.isChinese(text)) return refuse(context, '抱歉，暂不支持中文字符')
  const name = VLString.trimStrings(VLString.replaceNonEnglishPunctuations(text), aroundWords)
  if (name === '') return null
  const task = new VLDioRequestTask({ path: '/apiv2/student/word/detailByName', data: { name } })
  try {
    const { data } = await DioClient.requestTask(task)
    const word = readWord(ResponseData.fromJson(data ?? {}).dataWhenSuccess('map'))
    return word ?? refuse(context, '暂无此单词数据，我们会尽快补充')
  } catch {
    return refuse(context, '网络开了小差~')
  }
}
