import { VLMethodChannel } from '@/common/config/VLMethodChannel.ts'
import { FlutterVLBaseMCPlugin } from '@/plugins/base_kit/FlutterVLBaseMCPlugin.ts'
import type { BuildContext } from '@/toolkit/BuildContext.ts'
import { handOver } from '../handOver.ts'
import { whyClosed } from '../StatusTag.tsx'
import type { ExamOnlineData } from './ExamOnlineData.ts'

/** The host runs the exam. Answers whether it may be opened now; else the pupil reads why not. */
export function openOnlineExam(context: BuildContext, exam: ExamOnlineData): boolean {
  const reason = exam.status === '4' ? '成绩未公布，暂时不能查看' : whyClosed(exam.status, '考试')
  if (reason) void FlutterVLBaseMCPlugin.shared.toast(reason)
  else void handOver(context, VLMethodChannel.shared.examPracticeGroup(exam), '考试')
  return !reason
}
