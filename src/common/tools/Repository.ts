import { FavoriteChanged } from '@/common/events/FavoriteChanged.ts'
import { EnentBusUtils } from '@/common/utils/eventbus/EnentBusUtils.ts'
import { FlutterVLBaseMCPlugin } from '@/plugins/base_kit/FlutterVLBaseMCPlugin.ts'
import { VLLog } from '@/plugins/base_kit/VLLog.ts'
import { DioClient } from '@/plugins/net/core/DioClient.ts'
import { ResponseData, sessionEndedState } from '@/plugins/net/response/ResponseData.ts'

const tell = (text: string) => void FlutterVLBaseMCPlugin.shared.toast(text)

export class Repository {
  /** Puts a favourite of the pupil on or off. Answers whether the back end took it; the pupil hears why not. */
  static async collect(
    studentId: string,
    contentId: string,
    contentType: number | string,
    operateFlag: number | string | boolean,
  ): Promise<boolean> {
    try {
      const { data } = await DioClient.doPost({ studentId, contentId, contentType, operateFlag })
      const { isSuccess, state, note } = ResponseData.fromJson(data ?? {})
      // Whoever ends a session says so.
      if (!isSuccess && state !== sessionEndedState) tell(note || '操作失败，请重试')
      if (isSuccess)
        EnentBusUtils.eventBus.fire(new FavoriteChanged(String(contentType), contentId, Boolean(operateFlag)))
      return isSuccess
    } catch (error) {
      VLLog.w('Repository', `collect: ${error}`)
      tell('网络开了小差~')
      return false
    }
  }
}
