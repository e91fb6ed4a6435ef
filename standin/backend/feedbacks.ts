/*
 * Keeps what pupils have reported, in one list for each pair of phone and pupil, the newest first.
 * A list is filled with samples when it is first asked for, and add() and remove() go through
 * of(), so they work on the filled list and change it in place. Samples and new reports alike pass
 * through create(), which gives them their id and times.
 */
import { timeText } from './orders.ts'

interface Feedback {
  id: string
  createAt: string
  content: string
  /**
   * Addresses joined by "|", or an empty string for none.
   */
  photos: string
  logFile: string | null
  replyContent: string | null
  replyTime: string | null
  replyFiles: string | null
  replyReadStatus: number
}

type Sample = Pick<Feedback, 'content'> &
  Partial<Pick<Feedback, 'photos' | 'logFile' | 'replyContent' | 'replyFiles'>>

const hour = 60 * 60_000

/** With an answer, with media of all kinds, and more than a page of short ones. */
const samples = (media: string): Sample[] => [
  {
    content: '朗读课文的时候录音没有声音，重新打开应用以后还是一样。',
    photos: `${media}/cover-kite.jpg|${media}/clip-park.mp4|${media}/cover-boat.jpg`,
    logFile: `${media}/log.zip`,
    replyContent: '你好，录音没有声音时，请先检查手机的麦克风权限：设置 → 应用 → 权限 → 麦克风。',
    replyFiles: `${media}/cover-library.jpg|${media}/help.zip`,
  },
  {
    content:
      'When I tap "Next" after the last word of a unit, the page stays white. It happens on Wi-Fi and on 4G, on my phone and on the tablet of my sister.\n希望能尽快修好，谢谢！',
    photos: `${media}/no-such-picture.jpg`,
  },
  { content: '配音打分有时候很慢', replyFiles: `${media}/clip-park.mp4` },
  ...Array.from({ length: 10 }, (_, index) => ({ content: `第 ${10 - index} 条旧反馈` })),
]

/** What pupils tell customer service, for each phone apart. */
export class Feedbacks {
  private readonly all = new Map<string, Feedback[]>()

  constructor(private readonly media: string) {}

  of(phone: unknown, pupilId: unknown): Feedback[] {
    const owner = `${phone} ${pupilId}`
    // Samples lie 29 hours apart, the first 29 hours ago and the second 58, so their order is
    // already newest first.
    const known =
      this.all.get(owner) ??
      samples(this.media).map((sample, index) => create(sample, Date.now() - (index + 1) * 29 * hour))
    // Stored so that ids, which are random, stay the same until remove() is called with one.
    this.all.set(owner, known)
    return known
  }

  add(phone: unknown, { userId, content, photos, logFile }: Record<string, unknown>): void {
    const told = {
      content: String(content),
      photos: String(photos),
      logFile: logFile ? String(logFile) : null,
    }
    // Put in front to keep the newest first.
    this.of(phone, userId).unshift(create(told, Date.now()))
  }

  remove(phone: unknown, { userId, feedbackId }: Record<string, unknown>): void {
    const list = this.of(phone, userId)
    // The filtered items are worked out before splice() empties the list, so none are lost. An
    // unknown id leaves the contents as they were.
    list.splice(0, list.length, ...list.filter(({ id }) => id !== feedbackId))
  }
}

function create(sample: Sample, time: number): Feedback {
  const { photos = '', logFile = null, replyContent = null, replyFiles = null } = sample
  // Files alone count as an answer too. The answer is dated 3 hours after the report, so the first
  // sample, 29 hours old, was answered 26 hours ago.
  const isAnswered = replyContent !== null || replyFiles !== null
  return {
    id: crypto.randomUUID(),
    createAt: timeText(time).replace(' ', 'T'),
    content: sample.content,
    photos,
    logFile,
    replyContent,
    replyTime: isAnswered ? timeText(time + 3 * hour).replace(' ', 'T') : null,
    replyFiles,
    replyReadStatus: 0,
  }
}
