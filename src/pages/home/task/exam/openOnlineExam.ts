import { VLMethodChannel } from '@/common/config/VLMethodChannel.ts'
import { FlutterVLBaseMCPlugin } from '@/plugins/base_kit/FlutterVLBaseMCPlugin.ts'
import type { BuildContext } from '@/toolkit/BuildContext.ts'
import { handOver } from '../handOver.ts'
import type { ExamOnlineData } from './ExamOnlineData.ts'

/** Why an exam does not open. */
const reasons: Record<string, string> = {
  '2': '当前考试已结束',
  '4': '成绩未公布，暂时不能查看',
  '10': '当前考试未开始',
}

/** The host runs the exam. Answers whether it may be opened now; else the pupil reads why not. */
export function openOnlineExam(context: BuildContext, exam: ExamOnlineData): boolean {
  const reason = reasons[exam.status ?? '']
  if (reason) void FlutterVLBaseMCPlugin.shared.toast(reason)
  else void handOver(context, VLMethodChannel.shared.examPracticeGroup(exam), '考试')
  return !reason
}
