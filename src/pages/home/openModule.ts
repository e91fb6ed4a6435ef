import { WalkMan } from '@/common/events/WalkMan.ts'
import { EnentBusUtils } from '@/common/utils/eventbus/EnentBusUtils.ts'
import { loadCode } from '@/common/utils/loadCode.ts'
import { type LoadScreen, openScreen } from '@/common/utils/openScreen.ts'
import type { ExamModuleModel } from '@/pages/exam/model/ExamModuleModel.ts'
import type { BuildContext } from '@/toolkit/BuildContext.ts'
import { destinations } from './destinations.ts'

type OpenModule = (context: BuildContext, module: ExamModuleModel) => unknown

/** The mini player needs a moment to make way. */
const playerDelay = 200

async function openWords(context: BuildContext, module: ExamModuleModel) {
  if (module.isNotLoggedInAndShowMessage(context)) return
  const words = await loadCode(() => import('./openWordModule.ts'))
  await words?.openWordModule(context, module)
}

async function openTextModule(context: BuildContext, module: ExamModuleModel) {
  const texts = await loadCode(() => import('@/pages/exam/ListenAndReadTheText/openTexts.ts'))
  await texts?.openTexts(context, module)
}

function openSymbols(context: BuildContext, module: ExamModuleModel) {
  if (!module.limitedByLockControlTypeV2(context)) void openScreen(context, destinations.symbols())
}

/** While it waits a second tap opens nothing. */
const late =
  (load: LoadScreen): LoadScreen =>
  async () => {
    await new Promise(resolve => setTimeout(resolve, playerDelay))
    return load()
  }

function openListening(context: BuildContext, module: ExamModuleModel) {
  EnentBusUtils.eventBus.fire(new WalkMan())
  const load = destinations.listening(module)
  void openScreen(context, late(load))
}

/** By classification and type of content. */
const openers = new Map<string, OpenModule>([
  ['3 13', openWords],
  ['3 14', openTextModule],
  ['1 1', openSymbols],
  ['1 24', openListening],
])

const openerOf = ({ moduleClassify, moduleContentType }: ExamModuleModel) =>
  openers.get(`${moduleClassify} ${moduleContentType}`)

/** Whether a tile of the module would lead anywhere. */
export const canOpen = (module: ExamModuleModel): boolean => openerOf(module) !== undefined

export const openModule: OpenModule = (context, module) => openerOf(module)?.(context, module)
