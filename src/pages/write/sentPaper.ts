import type { GivenAnswers, KnownAnswers } from '@/common/run/sendOnce.ts'
import { SubmittedAnswerBase } from '@/pages/home/task/SubmittedAnswerBase.ts'
import type { JsonMap } from '@/platform/json.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import type { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import type { WriteDetailModel } from './model/WriteDetailModel.ts'
import { lastAnswerRequest, type PaperSource } from './paperRequests.ts'

/** What a document hands in. The time tells it from another run with the same answers. */
export function answersIn(paper: WriteDetailModel, document: JsonMap): GivenAnswers<string> {
  // Read through the paper, since a store may give keys and numbers back in another form.
  const copy = paper.copyWith()
  copy.setAnswerBy(document)
  const answers = JSON.stringify(copy.answerJson)
  const result = VLString.convertMD5(`${Number(document.totalTime)} ${answers}`)
  return { place: paper.id ?? '', answers, result }
}

/** How to know the answers again when their receipt is lost. */
export function knownAnswers(
  paper: WriteDetailModel,
  source: PaperSource,
  post: (task: VLDioRequestTask) => Promise<{ data: unknown }>,
): KnownAnswers<string> {
  const ask = async () => {
    // Whoever waits for it shows so.
    const { data } = await post(Object.assign(lastAnswerRequest(source), { showLoading: false }))
    const document = await SubmittedAnswerBase.fromJson(data)?.loadAnswerData()
    return document ? answersIn(paper, document).result : null
  }
  return { earlier: null, item: source.homeworkItem ?? source.courseTask, ask }
}
