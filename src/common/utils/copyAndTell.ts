import { copyText } from '@/platform/copyText.ts'
import { FlutterVLBaseMCPlugin } from '@/plugins/base_kit/FlutterVLBaseMCPlugin.ts'

/** Copies the text and says so in a toast. */
export async function copyAndTell(text: string, success = '复制成功'): Promise<void> {
  const copied = await copyText(text)
  await FlutterVLBaseMCPlugin.shared.toast(copied ? success : '复制失败，请稍后重试')
}
