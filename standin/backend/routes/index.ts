/*
 * Gathers the functions that register the features' routes and runs them one after another on the
 * same Backend. A new feature needs both its import and an entry in the list; with the import
 * alone its routes stay unknown. The features do not call each other here, but some share state
 * through modules, as the home tab does with the notices.
 */
import type { Backend } from '../Backend.ts'
import { addAccount } from './account.ts'
import { addAnswers } from './answers.ts'
import { addCourseOrders } from './courseOrders.ts'
import { addCourses } from './courses.ts'
import { addDubs } from './dubs.ts'
import { addEvents } from './events.ts'
import { addExam } from './exam.ts'
import { addExamRooms } from './examRooms.ts'
import { addExpand } from './expand.ts'
import { addFavorites } from './favorites.ts'
import { addHome } from './home.ts'
import { addHomework } from './homework.ts'
import { addLaunchPage } from './launchPage.ts'
import { addLessonFilms } from './lessonFilms.ts'
import { addListening } from './listening.ts'
import { addMaterials } from './materials.ts'
import { addMedia } from './media.ts'
import { addNotices } from './notices.ts'
import { addProfile } from './profile.ts'
import { addReports } from './reports.ts'
import { addShop } from './shop.ts'
import { addStatistics } from './statistics.ts'
import { addSymbols } from './symbols.ts'
import { addWordHomework } from './wordHomework.ts'
import { addWordPractice } from './wordPractice.ts'
import { addWords } from './words.ts'

/** Every feature's routes. */
const features: ((backend: Backend) => void)[] = [
  addAccount,
  addStatistics,
  addMedia,
  addMaterials,
  addReports,
  addLaunchPage,
  addWords,
  addShop,
  addCourses,
  addCourseOrders,
  addLessonFilms,
  addHomework,
  addHome,
  addNotices,
  addExamRooms,
  addAnswers,
  addWordHomework,
  addWordPractice,
  addFavorites,
  addDubs,
  addSymbols,
  addExpand,
  addEvents,
  addListening,
  addExam,
  addProfile,
]

export function addRoutes(backend: Backend): void {
  // The functions run synchronously and nothing catches their errors. Some read the disk while
  // registering: if a lesson film is missing, statSync throws in addLessonFilms, and addHomework
  // and everything after it in the list is not registered.
  for (const add of features) add(backend)
}
