import type { ModuleKey } from '@/common/report/ModuleKey.ts'
import { FlutterVLBaseMCPlugin } from '@/plugins/base_kit/FlutterVLBaseMCPlugin.ts'
import { VLLog } from '@/plugins/base_kit/VLLog.ts'
import { EngineType } from '@/plugins/evaluate/EngineType.ts'
import type { OralType } from '@/plugins/evaluate/OralType.ts'
import { BasicInfo } from '@/publicModel/BasicInfo.ts'

/** The settings of the whole product, which the host keeps up to date. */
export class AppBasicInfoCacheUtils {
  /** Which engine scores what is read aloud in a feature area. */
  static async getEngineType(oralType: OralType, moduleKey: ModuleKey): Promise<EngineType> {
    try {
      const json = await FlutterVLBaseMCPlugin.cacheGet('basicInfo', 'map')
      const config = json && BasicInfo.fromJson(json).basicConfig?.appOralEngineGrayConfigV2
      if (!config?.grayEngineConfigEnable) return EngineType.sound
      // The school's own list rules alone, even where it says nothing of this area.
      const entries = config.mySchoolConfigs?.length ? config.mySchoolConfigs : config.globalConfigs
      const found = entries?.find(
        each => each.oralType === oralType.value && each.moduleKeys.includes(moduleKey.value),
      )
      return AppBasicInfoCacheUtils.engineTypeConvert(found?.engineType)
    } catch (error) {
      VLLog.w('AppBasicInfoCacheUtils', `getEngineType: ${error}`)
      return EngineType.sound
    }
  }

  static engineTypeConvert(text: string | null | undefined): EngineType {
    return text === EngineType.zhiYan.value ? EngineType.zhiYan : EngineType.sound
  }
}
