import { ExamModuleModel } from '@/pages/exam/model/ExamModuleModel.ts'
import { asMap } from '@/platform/json.ts'
import { readList } from '@/plugins/base_kit/base/utils/readEntries.ts'
import { recommendations } from './homeRequests.ts'
import { canOpen } from './openModule.ts'

/** Those of one of the server's channels. */
export const modulesOfChannel = (channels: unknown, key: string): ExamModuleModel[] =>
  readList(channels, asMap)
    .filter(({ channelKey }) => channelKey === key)
    .flatMap(({ moduleList }) => readList(moduleList, each => ExamModuleModel.fromJson(each)))

/** Those that the home tab can open. */
export const recommendedModules = (channels: unknown): ExamModuleModel[] =>
  modulesOfChannel(channels, recommendations).filter(canOpen)
