import { codePatience } from '@/platform/afterAwake.ts'
import { GlobalLoading } from '@/plugins/base_kit/base/widgets/GlobalLoading.tsx'
import { FlutterVLBaseMCPlugin } from '@/plugins/base_kit/FlutterVLBaseMCPlugin.ts'
import { VLLog } from '@/plugins/base_kit/VLLog.ts'
import { inTime } from './inTime.ts'

const tellFailure = () => void FlutterVLBaseMCPlugin.shared.toast('加载失败，请稍后重试')

/** What a dynamic import brings, or null, of which the pupil then knows. The screen takes no taps until then. */
export async function loadCode<T>(load: () => Promise<T>): Promise<T | null> {
  const release = GlobalLoading.show()
  try {
    const loaded = await inTime(load(), codePatience)
    // Whoever has gone on to another screen meanwhile does not wait any more.
    if (!loaded && GlobalLoading.isShowing) tellFailure()
    return loaded
  } catch (error) {
    VLLog.e('loadCode', String(error))
    tellFailure()
    return null
  } finally {
    release()
  }
}
