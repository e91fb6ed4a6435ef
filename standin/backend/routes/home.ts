/*
 * Builds the summary of the home tab from the pupil's notices, homework and contests, and lists
 * the modules of the chosen channels. The notices come from the same object that the message
 * centre changes, so reading or deleting one there shows in the count here. Homework is made anew
 * for each request.
 */
import type { Backend } from '../Backend.ts'
import { contestSummary, currentContests } from '../events/events.ts'
import { Homework } from '../homework.ts'
import { modulesOfChannels } from '../modules.ts'
import { type Pupil, pupils } from '../pupils.ts'
import { notices } from './notices.ts'

/** The contests of a senior high school; others see the banners of the product. */
const eventsOf = ({ id }: Pupil, origin: string) =>
  id === pupils.senior.id ? currentContests.map(contest => contestSummary(contest, origin)) : []

/**
 * The comparison is strict, so a status has to be a string; a number 0 would not count as open.
 */
const isOpen = ({ status }: { status?: unknown }) => status === '0' || status === '7'

/** The summary of the home tab, which goes with what the pupil does. */
export function addHome(backend: Backend): void {
  backend.route('/apiv2/student/home/homePage', ({ pupil, headers, data }) => {
    if (!pupil) return {}
    const phone = String(headers.udid)
    // The first notice serves as the latest. Without any notice it is undefined, and so is the
    // whole summary of messages below.
    const [latest] = notices.of(phone, pupil.id)
    const recentMsgNotice = latest && {
      newMessageCount: notices.of(phone, pupil.id).filter(({ read }) => !read).length,
      lastMessageContent: latest.content,
      lastMessageTime: latest.createAt,
      noticeCategory: latest.noticeCategory,
    }
    // A client that wants only the messages gets its answer before any homework is put together.
    if (data.itemKey === 'RECENT_MSG_NOTICE') return { recentMsgNotice }
    const { exams, courseTasks } = new Homework(pupil, phone)
    // A pupil without a class gets counts of 0, whatever Homework holds.
    const tasksOfClass = pupil.clazzId ? { exams, courseTasks } : { exams: [], courseTasks: [] }
    return {
      recentMsgNotice,
      mockExamNotice: { unfinishedMockExamCount: tasksOfClass.exams.filter(isOpen).length },
      appCourseNotice: { unfinishedAppCourseTaskCount: tasksOfClass.courseTasks.filter(isOpen).length },
      assistantInfo:
        pupil.id === pupils.visitor.id
          ? null
          : { assistantName: '陈老师', assistantPhone: '13800002001', assistantWeChat: 'velmo-chen' },
      activities: eventsOf(pupil, backend.origin),
    }
  })
  backend.route('/apiv2/student/module/getModuleListByChannel', ({ data }) =>
    modulesOfChannels(data.channelKeys, backend.origin),
  )
}
