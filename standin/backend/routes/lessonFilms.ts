/*
 * Serves lesson films and PDF handouts, some with deliberate troubles, and tells the player which
 * film addresses belong to a lesson. The play info picks streams by the lesson's film, and their
 * addresses lead to the pages registered here for each height and temper. Films and handouts both
 * go out through sendPart, which gets the size and a function that reads a range of bytes. In
 * these functions the end of a range is inclusive.
 */
import { createReadStream, readFileSync, statSync } from 'node:fs'
import type { RequestListener } from 'node:http'
import { PassThrough, Readable } from 'node:stream'
import { fileURLToPath } from 'node:url'
import { sendPart } from '../../sendPart.ts'
import type { Backend } from '../Backend.ts'
import { courseOf } from '../courses/courses.ts'
import { lessonFilms, type Temper } from '../courses/lessonFilms.ts'

/**
 * The path is resolved from this module's place, so it does not depend on the working directory.
 */
const fileOf = (name: string) => fileURLToPath(new URL(`../media/${name}`, import.meta.url))

/** Where in the file the trouble begins: at about 15 seconds. */
const troubled = 0.22

/** The film as a stream of the video service sends it. */
function stream(height: number, temper: Temper): RequestListener {
  const file = fileOf(`lesson-film-${height}.mp4`)
  // The size is taken once, at registration, so the film has to exist by then and must not change
  // while the process runs.
  const { size } = statSync(file)
  const limit = Math.round(size * troubled)
  const read = (start: number, end: number): Readable => {
    // Ranges that end before the trouble are read as they are. In a file of 1000 bytes the limit
    // is 220, so bytes 0 to 219 arrive unharmed under every temper that answers.
    if (temper === 'good' || end < limit) return createReadStream(file, { start, end })
    const rest = new PassThrough()
    if (start < limit)
      createReadStream(file, { start, end: limit - 1 }).pipe(rest, { end: temper !== 'stalls' })
    // This stream is left open on purpose: it delivers the bytes before the limit, then neither
    // more data nor an end, so the player keeps waiting. A range that starts at or after the limit
    // delivers nothing at all.
    if (temper === 'stalls') return rest
    return Readable.from(damaged(file, start, end))
  }
  return (request, response) => {
    // A silent film gets no answer, not even headers, and the request stays open.
    if (temper !== 'silent') sendPart(request, response, { type: 'video/mp4', size, read })
  }
}

function* damaged(file: string, start: number, end: number) {
  const whole = readFileSync(file)
  // Only the copy in memory is overwritten, from the limit to the end. The length stays the same,
  // so the announced size and the ranges still fit.
  whole.fill(0xff, Math.round(whole.length * troubled))
  // The end of subarray is exclusive, hence the 1 added to the inclusive end.
  yield whole.subarray(start, end + 1)
}

/** A PDF file with so many bytes more, which no reader minds. */
function padded(name: string, more: number): Buffer {
  // The tail from the last startxref is repeated behind the filler, so that a reader looking near
  // the end of the file finds it. The offset it holds stays valid because no earlier byte has
  // moved.
  const file = readFileSync(fileOf(name))
  const end = file.subarray(file.lastIndexOf('startxref'))
  return Buffer.concat([file, Buffer.alloc(more, '% \n'), end])
}

/**
 * The content is made anew for every request, as a function and not a buffer, so the large handout
 * takes up no memory until someone asks for it.
 */
const pdf =
  (content: () => Buffer): RequestListener =>
  (request, response) => {
    const file = content()
    const read = (start: number, end: number) => Readable.from([file.subarray(start, end + 1)])
    sendPart(request, response, { type: 'application/pdf', size: file.length, read })
  }

/** The films and the handouts of lessons, with the troubles that they can have. */
export function addLessonFilms(backend: Backend): void {
  // Two heights and four tempers give eight pages, such as /film/stalls/480.mp4. The play info
  // below builds its addresses by the same pattern, so both must change together.
  for (const height of [720, 480])
    for (const temper of ['good', 'stalls', 'silent', 'broken'] as const)
      backend.page(`/film/${temper}/${height}.mp4`, stream(height, temper))
  backend.page(
    '/media/handout-large.pdf',
    pdf(() => padded('handout-kite.pdf', 11 * 1024 * 1024)),
  )
  // Dropping the first 60,000 bytes takes away the header that a PDF file begins with.
  backend.page(
    '/media/handout-damaged.pdf',
    pdf(() => readFileSync(fileOf('handout-kite.pdf')).subarray(60_000)),
  )

  backend.route('/apiv2/common/vod/fastGetPlayInfo', ({ data }) => {
    // The first group is greedy, so a course id may contain hyphens: vod-a-2-3 gives the course
    // a-2 and lesson 3. Lessons count from 1, so that is index 2.
    const [, courseId, number] = /^vod-(.+)-(\d+)$/.exec(String(data.videoId)) ?? []
    const lesson = courseOf(courseId)?.lessons?.[Number(number) - 1]
    // An unknown video is reported within a normal answer, by success and errorCode, not by a
    // Refusal.
    if (!lesson) return { success: false, errorCode: 'InvalidVideo.NotFound', playInfoList: [] }
    // A lesson that names no film gets the good one.
    const streams = lessonFilms[lesson.film ?? 'good']
    return {
      success: true,
      requestId: `play-${data.videoId}`,
      playInfoList: streams.map(({ height, temper }) => ({
        playURL: `${backend.origin}/film/${temper}/${height}.mp4`,
        specification: `H264.${height}`,
        format: 'mp4',
        height: String(height),
        status: 'Normal',
      })),
    }
  })
}
