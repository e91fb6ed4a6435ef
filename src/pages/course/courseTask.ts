import type { JsonMap } from '@/platform/json.ts'
import { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'

/** A request about the pupil's courses, which show by themselves that they load. */
export const courseTask = (name: string, data: JsonMap): VLDioRequestTask =>
  new VLDioRequestTask({ path: `/apiv2/student/appCourse/${name}`, data, showLoading: false })
