import { decimal, forgiving, jsonRecord, text } from '@/plugins/base_kit/base/utils/jsonRecord.ts'

/** How far the pupil is with a teaching aid, in percent. */
export class TeacherLearningProgressModel extends jsonRecord(
  forgiving({ studentId: text, moduleId: text, avgScoreRate: decimal, progress: decimal }),
) {}
