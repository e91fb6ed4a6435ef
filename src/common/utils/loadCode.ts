import { GlobalLoading } from '@/plugins/base_kit/base/widgets/GlobalLoading.tsx'
import { FlutterVLBaseMCPlugin } from '@/plugins/base_kit/FlutterVLBaseMCPlugin.ts'
import { VLLog } from '@/plugins/base_kit/VLLog.ts'

/** What a dynamic import brings, or null, of which the pupil then knows. The screen takes no taps until then. */
export async function loadCode<T>(load: () => Promise<T>): Promise<T | null> {
  try {
    return await GlobalLoading.during(load())
  } catch (error) {
    VLLog.e('loadCode', String(error))
    void FlutterVLBaseMCPlugin.shared.toast('加载失败，请稍后重试')
    return null
  }
}
