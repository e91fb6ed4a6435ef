import { ExamModuleModel } from '@/pages/exam/model/ExamModuleModel.ts'

/** The modules for dubbing that the tab has shown last. Until then only the pupil's study card counts. */
export const dubModules: { current: readonly ExamModuleModel[] } = { current: [] }

const isLocked = (module = new ExamModuleModel()) => module.lockControlType().isLocked

/** Whether the pupil may not dub videos of the catalogue. */
export const isDubbingLocked = (): boolean => isLocked(dubModules.current.at(-1))

/**
 * For a page that was opened while the pupil might not dub: they may have got a study card since. It does not know its
 * module, so each of them has to be open.
 */
export const isStillLocked = (wasLocked: boolean): boolean =>
  wasLocked && (isDubbingLocked() || dubModules.current.some(module => isLocked(module)))
