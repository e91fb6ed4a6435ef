import { ExamModuleModel } from '@/pages/exam/model/ExamModuleModel.ts'

/** The modules for dubbing that the tab has shown last. Until then only the pupil's study card counts. */
export const dubModules: { current: readonly ExamModuleModel[] } = { current: [] }

/** In which the pupil has opened something last. */
let openedId: string | null = null

const isLocked = (module = new ExamModuleModel()) => module.lockControlType().isLocked

/** Whether the pupil may not dub the videos of a module, of which they are about to open something. */
export function isDubbingLocked(module = dubModules.current.at(-1)): boolean {
  openedId = module?.id ?? null
  return isLocked(module)
}

/** For a page that was opened while the pupil might not dub: they may have got a study card since. */
export function isStillLocked(wasLocked: boolean): boolean {
  const module = dubModules.current.find(({ id }) => id === openedId)
  const isGone = openedId !== null && !module
  return wasLocked && (isGone || isLocked(module))
}
