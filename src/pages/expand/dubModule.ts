import { ExamModuleModel } from '@/pages/exam/model/ExamModuleModel.ts'

/** The module for dubbing that the tab has shown last. Until then only the pupil's study card counts. */
export const dubModule: { current: ExamModuleModel | null } = { current: null }

/** Whether the pupil may not dub videos of the catalogue. */
export const isDubbingLocked = (): boolean =>
  (dubModule.current ?? new ExamModuleModel()).lockControlType().isLocked

/** For a page that was opened while the pupil might not dub: they may have got a study card since. */
export const isStillLocked = (wasLocked: boolean): boolean => wasLocked && isDubbingLocked()
