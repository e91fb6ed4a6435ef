import { afterEach, expect, test, vi } from 'vitest'
import { WebViewPage } from '@/pages/public/WebViewPage.tsx'
import { UserData } from '@/publicModel/UserData.ts'
import { VLAppContext } from '@/publicModel/VLAppContext.ts'
import type { BuildContext } from '@/toolkit/BuildContext.ts'
import { ExamRoomScoreModel } from '../exam_room/ExamRoomScoreModel.ts'
import { openExamRoomReport } from '../exam_room/openExamRoomReport.ts'
import { NoticeDetails } from './NoticeDetails.ts'
import { noticeRows } from './noticeRows.ts'

afterEach(() => vi.restoreAllMocks())

test.each([
  [102, { homeworkItemName: '课文', reviewType: 1 }, ['课文', '', '语音点评，点击前往查看']],
  [102, { homeworkItemName: 7, teacherName: '王', content: '好', reviewType: 0 }, ['7', '王', '好']],
  [108, { homeworkBagName: '', homeworkItemName: '课文', remark: '延期' }, ['课文', '延期']],
  [203, { homeworkItemName: '模考', remark: ['not read'] }, ['模考']],
  [203, { homeworkItemName: ['模考'] }, []],
  [105, { homeworkItemName: '课文' }, []],
  [null, { homeworkBagName: '课文' }, []],
  [101, null, []],
])('a message of category %s tells of %j', (noticeCategory, extra, values) => {
  const notice = NoticeDetails.fromJson({ noticeCategory, extraData: extra && JSON.stringify(extra) })
  expect(noticeRows(notice).map(({ value }) => value)).toEqual(values)
})

test('a report gets the whole name of an exam, whatever marks are in it', () => {
  const user = new UserData({ id: '7', loginAccount: 'lin', sessionId: 's' })
  vi.spyOn(UserData, 'loggedUserData', 'get').mockReturnValue(user)
  vi.spyOn(VLAppContext.shared, 'requestPublicHeaders', 'get').mockReturnValue({ authToken: 's' })
  const push = vi.spyOn(WebViewPage.prototype, 'beingPush').mockResolvedValue(null)
  const exam = {
    batchNum: 'b',
    examineeId: 'e',
    groupId: 'g',
    testName: 'Unit 1&2 #3 + 100%',
    score: 1,
    totalScore: 2,
  }
  const context = {} as BuildContext
  openExamRoomReport(context, exam)
  openExamRoomReport(context, exam, Object.assign(new ExamRoomScoreModel(), { questionsId: 'q' }))
  const [whole, group] = push.mock.contexts.map(page => {
    const { url, oldUrl } = page as WebViewPage
    return [url, oldUrl ?? ''].map(each => Object.fromEntries(new URL(each).searchParams))
  })
  const ids = { batchNum: 'b', examineeId: 'e', groupId: 'g', userId: '7' }
  expect(whole?.[0]).toMatchObject({ title: exam.testName, questionMakingMode: '40', ...ids })
  expect(whole?.[1]).toMatchObject({ shortName: exam.testName, questionMakingMode: '30', ...ids })
  expect(group?.map(each => each.title ?? each.shortName)).toEqual([undefined, undefined])
  const ofExam = { batchNum: 'b', examineeId: 'e', groupId: 'g' }
  expect(group).toMatchObject([
    { ...ofExam, questionsId: 'q' },
    { ...ofExam, questionId: 'q' },
  ])
})
