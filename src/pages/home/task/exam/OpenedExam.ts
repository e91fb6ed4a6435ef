import { vlAddEventBusListen } from '@/common/base/vlAddEventBusListen.ts'
import { AllExamOnline } from '@/common/events/AllExamOnline.ts'
import { FinishExam } from '@/common/events/FinishExam.ts'
import type { BuildContext } from '@/toolkit/BuildContext.ts'
import { reportBagFinished } from '../reportBagFinished.ts'
import { sendWordErrors } from '../sendWordErrors.ts'
import type { ExamOnlineData } from './ExamOnlineData.ts'
import { openOnlineExam } from './openOnlineExam.ts'

/** The exam that the pupil has opened from a list: the host does not say which one they have finished. */
export class OpenedExam {
  /** Another list may remember an exam that the pupil has left unfinished. */
  private static _latest: OpenedExam | null = null
  private _exam: ExamOnlineData | null = null

  /** For as long as the screen lives. */
  listen(screen: Parameters<typeof vlAddEventBusListen>[0]): void {
    vlAddEventBusListen(screen, FinishExam, 'openedExam', () => this._finish())
    vlAddEventBusListen(screen, AllExamOnline, 'otherExams', () => {
      this._exam = null
    })
  }

  open(context: BuildContext, exam: ExamOnlineData): void {
    if (!openOnlineExam(context, exam)) return
    this._exam = exam
    OpenedExam._latest = this
  }

  private _finish() {
    const exam = this._exam
    this._exam = null
    if (!exam || OpenedExam._latest !== this) return
    if (exam.bagId) void reportBagFinished(exam.bagId)
    sendWordErrors(exam.id)
  }
}
