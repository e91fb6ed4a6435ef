import { asMap } from '@/platform/json.ts'
import type { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import type { ResponseData } from '@/plugins/net/response/ResponseData.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { courseTask } from '../courseTask.ts'
import { CourseDetailModel } from './CourseDetailModel.ts'

interface Screen {
  postTask(task: VLDioRequestTask, options: { returnSuccessOnly: boolean }): Promise<ResponseData>
}

/** A course as the logged-in pupil finds it. Throws when it cannot be had. */
export async function fetchCourse(screen: Screen, id: string): Promise<CourseDetailModel> {
  const userId = UserData.loggedUserData?.id
  if (!userId) throw new Error('用户信息缺失')
  const { data } = await screen.postTask(courseTask('detail', { userId, id }), { returnSuccessOnly: true })
  const course = asMap(asMap(data)?.data) ?? asMap(data)
  if (!course) throw new TypeError('课程详情数据格式错误')
  return CourseDetailModel.fromJson(course)
}
