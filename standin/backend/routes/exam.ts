/*
 * Registers the routes for module lists, papers, teaching aids and text scores, and the order that
 * finishes a paper. The handlers pass their calls on to functions of other folders and keep no
 * state here.
 */
import type { Backend } from '../Backend.ts'
import { modulesBelow } from '../exam/modules.ts'
import { finishPaper, papersOfModule, progressOf } from '../exam/papers.ts'
import { teachingAids } from '../exam/teachingAids.ts'
import { listeningModulesBelow } from '../listening/albums.ts'
import { textScores } from '../texts/unitTexts.ts'

/** The papers for exams, the teaching aids, and what pupils have reached with the texts of their book. */
export function addExam(backend: Backend): void {
  // Listening modules are asked first. The exam modules follow only on null or undefined, so an
  // empty list from the first would already be the answer.
  backend.route(
    '/apiv2/student/module/getModuleListByPid',
    ({ data }) => listeningModulesBelow(data.moduleId) ?? modulesBelow(data.moduleId),
  )
  backend.route('/apiv2/student/module/listPaperGroup', papersOfModule)
  backend.route('/apiv2/student/module/getMyTeachingAids', () => teachingAids(backend.origin))
  backend.route('/apiv2/student/module/teachingAidsLearningProgress', progressOf)
  backend.route('/apiv2/student/answer/getAnswerScore', call => ({ scoreByTypes: textScores(call) }))
  backend.order('finishPaper', finishPaper)
}
