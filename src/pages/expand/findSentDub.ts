import type { AppWidgetStateNetRequest } from '@/common/base/AppWidgetStateNetRequest.tsx'
import { findSentEntry } from '@/pages/events/findSentEntry.ts'
import type { EventsTaskModel } from '@/pages/events/models/EventsTaskModel.ts'
import { asMap } from '@/platform/json.ts'
import { readList } from '@/plugins/base_kit/base/utils/readEntries.ts'
import { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import { unlessRefused } from '@/plugins/net/error/unlessRefused.ts'
import type { TaskBadDetailsData } from '@/publicModel/TaskBadDetailsData.ts'
import { UserData } from '@/publicModel/UserData.ts'
import type { SentDub } from './ExpandDubVideoDetail/DubDraft.ts'
import { ExpandDubHomeworkAnswerModel } from './models/ExpandDubHomeworkAnswerModel.ts'
import { ExpandDubWorksModel } from './models/ExpandDubWorksModel.ts'

type Screen = Pick<AppWidgetStateNetRequest, 'postTask'>

const published = 1
const unpublished = 0

/** The pupil's newest work with the document, which a lost reply has not told of. Fails when the server does not say. */
export async function findSavedWork(screen: Screen, infoUrl: string): Promise<ExpandDubWorksModel | null> {
  const studentId = UserData.loggedUserData?.id
  for (const publish of [published, unpublished]) {
    const data = { studentId, page: 1, pageSize: 10, orderSort: 'desc', publish }
    const path = '/apiv2/student/dubWorks/selectPageByStudent'
    const task = new VLDioRequestTask({ path, data, showLoading: false })
    const reply = await screen.postTask(task, { returnSuccessOnly: true })
    const works = readList(asMap(reply.data)?.pageContents, json => ExpandDubWorksModel.fromJson(json))
    const found = works.find(work => work.infoUrl === infoUrl)
    if (found) return Object.assign(found, { publish })
  }
  return null
}

/** What the pupil has handed in for a homework item. */
export async function requestHomeworkAnswer(
  screen: Screen,
  itemId: string | null,
): Promise<ExpandDubHomeworkAnswerModel | null> {
  const userId = UserData.loggedUserData?.id
  const data = { userId, itemId, videoPracticeType }
  const path = '/apiv2/student/homework/getVideoAnswerByStudent'
  const reply = await screen.postTask(new VLDioRequestTask({ path, data, showLoading: false }))
  return reply.isSuccess ? ExpandDubHomeworkAnswerModel.fromJson(reply.data) : null
}

/** Dubbing, among the ways of practising with a video. */
export const videoPracticeType = 3

interface Purpose {
  task: TaskBadDetailsData | null
  eventTask?: EventsTaskModel | null
}

/**
 * Whether the server has a dub of which it is not known. Homework in doubt may be sent again, as it replaces itself.
 * The work that it becomes would be there twice, so that has to be sure.
 */
export async function isDubAccepted(
  screen: Screen,
  { infoUrl, workUrl }: SentDub,
  { task, eventTask }: Purpose,
): Promise<boolean> {
  if (eventTask) return (await findSentEntry(screen, eventTask.id, infoUrl)) !== null
  const answer = task && (await requestHomeworkAnswer(screen, task.id).catch(unlessRefused))
  if (answer?.infoUrl === infoUrl) return true
  const url = task ? workUrl : infoUrl
  return url !== null && (await findSavedWork(screen, url)) !== null
}
