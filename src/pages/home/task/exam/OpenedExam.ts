import { vlAddEventBusListen } from '@/common/base/vlAddEventBusListen.ts'
import { AllExamOnline } from '@/common/events/AllExamOnline.ts'
import { FinishExam } from '@/common/events/FinishExam.ts'
import { isJustHandedIn, noteReceipt, wasSent } from '@/common/run/receipts.ts'
import { FlutterVLBaseMCPlugin } from '@/plugins/base_kit/FlutterVLBaseMCPlugin.ts'
import { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import { VLWidgetNetCancelToken } from '@/plugins/net/core/VLWidgetNetCancelToken.ts'
import { isKnownFailure } from '@/plugins/net/error/isKnownFailure.ts'
import { isFinished } from '@/publicModel/itemStatus.ts'
import { UserData } from '@/publicModel/UserData.ts'
import type { BuildContext } from '@/toolkit/BuildContext.ts'
import { isSeen } from '@/toolkit/seen.ts'
import { reportBagFinished } from '../reportBagFinished.ts'
import { sendWordErrors } from '../sendWordErrors.ts'
import type { ExamOnlineData } from './ExamOnlineData.ts'
import { ExamOnlineModel } from './ExamOnlineModel.ts'
import { openOnlineExam } from './openOnlineExam.ts'

/** For a list of exams: opens them, and sees to the one that the pupil has finished. */
export class OpenedExam extends VLWidgetNetCancelToken(Object) {
  /** The one that was opened last, from whichever list: the host does not say which the pupil has finished. */
  private static _latest: ExamOnlineData | null = null
  /** Of the list in which the pupil has tapped an exam. */
  private _context: BuildContext | null = null

  protected override get isInFront(): boolean {
    return this._context !== null && isSeen(this._context)
  }

  /** For as long as the screen lives. */
  listen(screen: Parameters<typeof vlAddEventBusListen>[0]): void {
    vlAddEventBusListen(screen, FinishExam, 'openedExam', () => this._finish())
    vlAddEventBusListen(screen, AllExamOnline, 'otherExams', () => {
      OpenedExam._latest = null
    })
  }

  /** Of an exam that was handed in since its list has loaded, the server is asked first: it must not open as new. */
  async open(context: BuildContext, listed: ExamOnlineData): Promise<void> {
    this._context = context
    const exam = !isFinished(listed.status) && wasSent(listed.id) ? await this._ask(listed) : listed
    // The server may be late too.
    if (exam && !isFinished(exam.status) && isJustHandedIn(exam.id)) {
      void FlutterVLBaseMCPlugin.shared.toast('考试已提交，请稍后再看')
      return
    }
    if (exam && context.route?.isActive && openOnlineExam(context, exam)) OpenedExam._latest = exam
  }

  private async _ask({ id: itemId }: ExamOnlineData): Promise<ExamOnlineData | null> {
    const data = { itemId, userId: UserData.loggedUserData?.id ?? '' }
    try {
      const task = new VLDioRequestTask({ path: '/homeworkExam/getMockExamById', data })
      const reply = await this.postTask(task, { returnSuccessOnly: true })
      return ExamOnlineModel.fromJson(reply.data).itemList[0] ?? null
    } catch (error) {
      if (this.isInFront && !isKnownFailure(error)) void FlutterVLBaseMCPlugin.shared.toast('网络开了小差~')
      return null
    }
  }

  /** Every list hears of it. The first one does what there is to do. */
  private _finish() {
    const exam = OpenedExam._latest
    OpenedExam._latest = null
    if (!exam) return
    noteReceipt(exam.id)
    if (exam.bagId) void reportBagFinished(exam.bagId)
    sendWordErrors(exam.id)
  }
}
