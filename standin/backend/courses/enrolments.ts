/** In which a pupil of the samples is from the beginning. */
export const firstCourses = ['course-phonics', 'course-live', 'course-camp', 'course-grammar']

/** By phone and pupil. */
const enrolments = new Map<string, Set<string>>()

/** The ids of the courses that a pupil takes part in, the latest first. */
export function enrolledIn(phone: unknown, pupilId: unknown): Set<string> {
  const key = `${phone} ${pupilId}`
  const known = enrolments.get(key) ?? new Set(firstCourses)
  enrolments.set(key, known)
  return known
}

export function enrol(phone: unknown, pupilId: unknown, courseId: string): void {
  enrolments.set(`${phone} ${pupilId}`, new Set([courseId, ...enrolledIn(phone, pupilId)]))
}
