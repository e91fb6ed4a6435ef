import { GlobalLoading } from '@/plugins/base_kit/base/widgets/GlobalLoading.tsx'
import { FlutterVLBaseMCPlugin } from '@/plugins/base_kit/FlutterVLBaseMCPlugin.ts'
import type { BuildContext } from '@/toolkit/BuildContext.ts'
import type { ExamModuleModel } from '../model/ExamModuleModel.ts'
import { chooseTextUnit } from './chooseTextUnit.ts'
import { ListenAndReadTheText_UnitPage } from './ListenAndReadTheText_UnitPage.tsx'
import { ListenAndReadTheText_PickBookUnitCache } from './models/ListenAndReadTheText_PickBookUnitCache.ts'

/** Leads to the texts of the unit that the pupil has chosen, and first to the choice when there is none. */
export async function openTexts(context: BuildContext, module: ExamModuleModel): Promise<void> {
  if (!module.id) {
    void FlutterVLBaseMCPlugin.shared.toast('数据异常，未能请求列表数据')
    return
  }
  // A second tap must not open a second page meanwhile.
  const known = await GlobalLoading.during(ListenAndReadTheText_PickBookUnitCache.ReadCache())
  if (!context.route?.isActive) return
  const choice = known ?? (await chooseTextUnit(context, module.id))
  if (!choice || !context.route.isActive) return
  void new ListenAndReadTheText_UnitPage(module, choice).beingPush(context)
}
