import { GlobalLoading } from '@/plugins/base_kit/base/widgets/GlobalLoading.tsx'
import { FlutterVLBaseMCPlugin } from '@/plugins/base_kit/FlutterVLBaseMCPlugin.ts'
import { VLLog } from '@/plugins/base_kit/VLLog.ts'
import { codePatience, inTime } from './inTime.ts'

/** What a dynamic import brings, or null, of which the pupil then knows. The screen takes no taps until then. */
export async function loadCode<T>(load: () => Promise<T>): Promise<T | null> {
  const loaded = await GlobalLoading.during(inTime(load(), codePatience)).catch(error => {
    VLLog.e('loadCode', String(error))
    return null
  })
  if (!loaded) void FlutterVLBaseMCPlugin.shared.toast('加载失败，请稍后重试')
  return loaded
}
