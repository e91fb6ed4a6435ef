import { ExamModuleModel } from '@/pages/exam/model/ExamModuleModel.ts'
import { asMap } from '@/platform/json.ts'
import { VLLog } from '@/plugins/base_kit/VLLog.ts'
import { recommendations } from './homeRequests.ts'
import { canOpen } from './openModule.ts'

const listOf = (value: unknown): unknown[] => (Array.isArray(value) ? value : [])

/** One that can't be read must not cost the pupil the others. */
function readModule(json: unknown): ExamModuleModel[] {
  try {
    return [ExamModuleModel.fromJson(json)]
  } catch (error) {
    VLLog.w('recommendedModules', String(error))
    return []
  }
}

/** Those of the server's channels that the home tab can open. */
export const recommendedModules = (channels: unknown): ExamModuleModel[] =>
  listOf(channels)
    .map(asMap)
    .filter(channel => channel?.channelKey === recommendations)
    .flatMap(channel => listOf(channel?.moduleList).flatMap(readModule))
    .filter(canOpen)
