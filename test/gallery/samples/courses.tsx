import { MyCoursePage } from '@/pages/course/MyCoursePage.tsx'
import type { RouteBuilder } from '@/toolkit/Route.ts'

export const myCourses: RouteBuilder = () => new MyCoursePage().toElement()
