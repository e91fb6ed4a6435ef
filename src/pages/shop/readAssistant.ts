import { AssistantInfo } from '@/pages/home/AssistantInfo.ts'
import { asMap } from '@/platform/json.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { FlutterVLBaseMCPlugin } from '@/plugins/base_kit/FlutterVLBaseMCPlugin.ts'
import { UserData } from '@/publicModel/UserData.ts'

/** The teacher whom the home tab has stored for this pupil; null without a name or a number. */
export async function readAssistant(): Promise<AssistantInfo | null> {
  try {
    const stored = asMap(await FlutterVLBaseMCPlugin.cacheGet('assistantInfo', 'map'))
    const assistant = AssistantInfo.fromJson(stored)
    const { assistantName, assistantPhone } = assistant
    if (stored?.studentId && stored.studentId !== UserData.loggedUserData?.id) return null
    return VLString.isNotEmpty(assistantName) && VLString.isNotEmpty(assistantPhone) ? assistant : null
  } catch {
    return null
  }
}
