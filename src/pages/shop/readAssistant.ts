import { AssistantInfo } from '@/pages/home/AssistantInfo.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { FlutterVLBaseMCPlugin } from '@/plugins/base_kit/FlutterVLBaseMCPlugin.ts'

/** The teacher whom the home tab has stored; null without a name or a number. */
export async function readAssistant(): Promise<AssistantInfo | null> {
  try {
    const assistant = AssistantInfo.fromJson(await FlutterVLBaseMCPlugin.cacheGet('assistantInfo', 'map'))
    const { assistantName, assistantPhone } = assistant
    return VLString.isNotEmpty(assistantName) && VLString.isNotEmpty(assistantPhone) ? assistant : null
  } catch {
    return null
  }
}
