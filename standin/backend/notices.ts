/*
 * Builds a ready-made list of messages for a pupil and keeps it in memory, where messages can be
 * marked as read or removed. Everything goes through `of`, which fills an owner's list on first
 * use, so reading or deleting works even before the list has been asked for. `samples` and the
 * older homework are turned into notices in one pass, where the position in the joined list
 * decides the id, the age and whether it counts as read. Moving a sample therefore changes all
 * three.
 */
import { timeText } from './orders.ts'

interface Notice {
  id: string
  title: string
  content: string
  noticeCategory: number | null
  read: boolean
  createAt: string
  extraData: string | null
  [key: string]: unknown
}

/**
 * The last place becomes `extraData`: an object is written as JSON, a string is passed on as it
 * stands, so it can hold broken JSON, and a missing one becomes null.
 */
type Sample = [category: number | null, title: string, content: string, extra?: object | string]

const hour = 60 * 60_000
/**
 * Rounds up to the next full hour. At 14:20, `time(-20)` starts from 18:20 of the day before and
 * gives 19:00.
 */
const time = (fromNow: number) => timeText(Math.ceil((Date.now() + fromNow * hour) / hour) * hour)
/**
 * Both ends are rounded alike, so the span is 50 hours and now always lies inside it. The times
 * are worked out at the call, which is why `samples` is a function and not a constant.
 */
const period = () => ({ startDate: time(-20), endDate: time(30) })

/** One message of each kind, and some that lack or spoil what they should hold. */
const samples = (): Sample[] => [
  [
    101,
    '作业布置',
    '王老师布置了新的作业，记得按时完成哦！',
    { bagId: 'bag-unit', homeworkBagName: 'Unit 3 课后作业', ...period() },
  ],
  [
    102,
    '作业点评',
    '你的作业已被点评',
    {
      homeworkItemId: 'state-8',
      homeworkItemName: '老师已批改',
      teacherName: '王老师',
      reviewType: 0,
      content:
        '读得很流利！注意 weather 里 th 的发音，舌尖要轻轻放在牙齿之间。再把第二段读三遍，下次一定更好。',
    },
  ],
  [
    102,
    '作业点评',
    '你的作业收到一条语音点评',
    { homeworkItemId: 'state-1', homeworkItemName: '完成得很好', teacherName: '李老师', reviewType: 1 },
  ],
  [
    103,
    '作业打回',
    '你的作业被打回了，请重新完成',
    {
      homeworkItemId: 'state-5',
      homeworkItemName: '需要再练一练',
      redoReason: '录音里有很大的杂音，请找一个安静的地方重新录音。',
    },
  ],
  [
    104,
    '作业撤回',
    '老师撤回了一项作业',
    { homeworkItemId: 'state-0', homeworkItemName: '国庆阅读', remark: '题目有误，稍后重新布置' },
  ],
  [
    107,
    '作业催交',
    '你还有作业没有完成，快去看看吧',
    { bagId: 'bag-states', homeworkBagName: '国庆假期作业', remark: '今晚八点截止' },
  ],
  [
    108,
    '作业延期',
    '作业的截止时间有变化',
    {
      bagId: 'bag-types',
      homeworkBagName: '七年级上册第三单元综合练习（单词、课文、音标、配音与写作全部题型）',
      remark: '延长两天',
    },
  ],
  [105, '学习卡开通', '你的学习卡已经开通，快去体验全部功能吧！', {}],
  [106, '学习卡到期提醒', '你的学习卡还有 7 天到期。', {}],
  [
    201,
    '线上模考',
    '新的模拟考试已经开始',
    {
      homeworkItemId: 'exam-new',
      homeworkItemName: '广州市 2025 年初中英语听说考试模拟卷（一）',
      ...period(),
    },
  ],
  [
    202,
    '模考点评',
    '你的模考已被点评',
    {
      homeworkItemId: 'exam-done',
      homeworkItemName: '第一次月考听说模拟',
      teacherName: '王老师',
      content: '进步很大！',
    },
  ],
  [
    203,
    '模考成绩',
    '模考成绩即将公布',
    { homeworkItemId: 'exam-secret', homeworkItemName: '第二次月考听说模拟' },
  ],
  [
    204,
    '模考提醒',
    '模考时间有变化',
    { homeworkItemId: 'exam-soon', homeworkItemName: '期末听说模拟考试', remark: '改到下周一' },
  ],
  [205, '模考催交', '你还有模考没有完成', { homeworkBagName: '十月模考', remark: '请在周末前完成' }],
  [
    401,
    '客服回复',
    '你的反馈有了新的回复',
    { replyContent: '你好，录音没有声音时，请先检查手机的麦克风权限。' },
  ],
  [501, '活动通知', '“小小配音家”活动开始报名啦！', { bagId: 'event-dub' }],
  [
    101,
    '作业布置 Reading, Listening and Speaking Homework for the Whole Weekend',
    'Please finish your homework before Sunday evening, and read the text aloud at least three times with your parents.',
    {
      bagId: 'bag-gone',
      homeworkBagName: 'Weekend Homework: The Kite Festival and Other Stories from Around the World',
    },
  ],
  [103, '作业打回', '这条消息的内容已经损坏', '{"homeworkItemId":'],
  [null, '系统通知', '系统将在今晚十二点升级，届时可能无法使用。'],
]

/**
 * The number 7 and the text "7" give the same key, so it does not matter in which form a call
 * brings the id.
 */
const ownerOf = (phone: unknown, pupilId: unknown) => `${phone} ${pupilId}`

/** The messages of each pupil, for each phone apart, so that tests do not meet. */
export class Notices {
  private readonly all = new Map<string, Notice[]>()

  /**
   * An emptied list is still an array and is kept, so the samples do not come back after the last
   * message is deleted.
   */
  of(phone: unknown, pupilId: unknown): Notice[] {
    const owner = ownerOf(phone, pupilId)
    const notices = this.all.get(owner) ?? this.create()
    this.all.set(owner, notices)
    return notices
  }

  read(phone: unknown, pupilId: unknown, ids: unknown): void {
    // Changes the notice in place, so the stored list needs no second `set`. Ids that match
    // nothing are passed over.
    for (const notice of this.of(phone, pupilId)) if (Object(ids).includes(notice.id)) notice.read = true
  }

  delete(phone: unknown, pupilId: unknown, ids: unknown): void {
    // Makes a new array, so one that `of` handed out earlier keeps its length. The ids start from
    // `notice-0` for every owner, so an id means something only together with its owner.
    const kept = this.of(phone, pupilId).filter(({ id }) => !Object(ids).includes(id))
    this.all.set(ownerOf(phone, pupilId), kept)
  }

  /** The latest first; what is older than the samples is homework that was read long ago. */
  private create(): Notice[] {
    // Counts down from 26 to 1, so that the highest number stands first, as the latest.
    const older = Array.from({ length: 26 }, (_, index): Sample => {
      const homeworkBagName = `第 ${26 - index} 次课后作业`
      return [
        101,
        '作业布置',
        `王老师布置了${homeworkBagName}`,
        { bagId: 'bag-done', homeworkBagName, ...period() },
      ]
    })
    // Places 2, 5, 8 and 11 are read and so is all from 12 on, which leaves eight unread. Each
    // message is seven hours older than the one before it: place 0 is one hour old, place 2 is
    // fifteen.
    return [...samples(), ...older].map(([noticeCategory, title, content, extra], index) => ({
      id: `notice-${index}`,
      title,
      content,
      noticeCategory,
      read: index >= 12 || index % 3 === 2,
      createAt: timeText(Date.now() - (index * 7 + 1) * hour),
      actionType: 1,
      extraData: typeof extra === 'object' ? JSON.stringify(extra) : (extra ?? null),
      link: null,
    }))
  }
}
