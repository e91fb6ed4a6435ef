import type { ExamModuleModel } from '@/pages/exam/model/ExamModuleModel.ts'
import { modulesOfChannel, recommendations } from './homeRequests.ts'
import { canOpen } from './openModule.ts'

/** Those that the home tab can open. */
export const recommendedModules = (channels: unknown): ExamModuleModel[] =>
  modulesOfChannel(channels, recommendations).filter(canOpen)
