/*
 * Serves 23 made-up exams in pages, and the results by question type for one of them. The exams
 * are built once when the module loads, so their dates are relative to that moment and do not move
 * on while the process runs. A client takes an examineeId from the list and sends it back to get
 * the results.
 */
import type { Backend } from '../Backend.ts'
import { timeText } from '../orders.ts'

const day = 24 * 60 * 60_000

const names = [
  '七年级上学期期中听说考试',
  'Unit 1&2 随堂测验 100%',
  '广州市阳光实验学校 2025 学年第一学期七年级英语期末听说模拟考试（第二场）',
  '九月月考听说测试',
  'Listening and Speaking Test for the First Term',
]

/**
 * Null means that there is no score, while the 0 in the last pair is a real score. Code that reads
 * these must compare with null and not test for a falsy value.
 */
const scores: [score: number | null, total: number | null][] = [
  [85, 100],
  [72.5, 100],
  [41, 100],
  [24, 30],
  [null, 100],
  [null, null],
  [0, 30],
]

/** More than fit on two pages, with scores of all colours and without. */
const exams = Array.from({ length: 23 }, (_, index) => {
  // Seven score pairs and five names repeat at different rhythms, so none of the 23 exams shares
  // both with another. The remainder stays within the array; the fallback is there for the type
  // checker.
  const [score, totalScore] = scores[index % scores.length] ?? [null, null]
  // Exam 0 ended 2 days ago, exam 1 14 days ago and exam 22 266 days ago, which puts the list in
  // order from latest to oldest.
  const end = Date.now() - (index * 12 + 2) * day
  return {
    batchNum: `batch-${index}`,
    createAt: timeText(end),
    groupId: `room-group-${index % 3}`,
    id: `room-exam-${index}`,
    schoolId: '501',
    schoolName: '阳光实验学校',
    testName: names[index % names.length],
    groupVersion: 1,
    dateStart: timeText(end - 60 * 60_000),
    dateEnd: timeText(end),
    evaluateFlag: 1,
    uploadStatus: 1,
    examineeId: `examinee-${index}`,
    score,
    totalScore,
  }
})

/**
 * The share is the part of the total that is reached, from 0 to 1.
 */
const groups: [name: string, share: number, total: number][] = [
  ['听选信息', 0.95, 8],
  ['回答问题', 0.8, 10],
  ['信息转述与询问（根据图表和提示，用英语转述所听到的内容并提出两个问题）', 0.5, 12],
  ['模仿朗读', 0.72, 100],
]

/** Exams that pupils have sat in the computer room of their school. */
export function addExamRooms(backend: Backend): void {
  backend.route('/apiv2/student/exam/findExamListV2', ({ data }) => {
    // Pages count from 1: with 10 a page, page 3 slices from 20 to 30 and holds the last 3 exams.
    const [page, pageSize] = [Number(data.page ?? data.pageIndex), Number(data.pageSize)]
    const pageContents = exams.slice((page - 1) * pageSize, page * pageSize)
    return { page, pageSize, total: exams.length, pageContents }
  })
  backend.route('/apiv2/student/exam/getStudentAnswerList', ({ data }) => {
    const exam = exams.find(({ examineeId }) => examineeId === data.examineeId)
    if (!exam) return []
    // Scores are rounded to half points: 0.95 of 8 is 7.6, doubled 15.2, rounded 15, halved 7.5.
    // They depend on the exam only in that they are null when its score is null.
    return groups.map(([questionsTypeName, share, totalScore], index) => ({
      answerId: `${exam.examineeId}-${index}`,
      batchNum: exam.batchNum,
      groupId: exam.groupId,
      questionsId: `questions-${index}`,
      questionsTypeName,
      score: exam.score === null ? null : Math.round(share * totalScore * 2) / 2,
      totalScore,
      seq: index,
    }))
  })
}
