import { FlutterVLBaseMCPlugin } from '@/plugins/base_kit/FlutterVLBaseMCPlugin.ts'
import { VLLog } from '@/plugins/base_kit/VLLog.ts'
import { DioClient } from '@/plugins/net/core/DioClient.ts'
import { BaseResponse } from '@/plugins/net/response/BaseResponse.ts'

/** The state with which the back end accepts a request. */
const accepted = 11

export class Repository {
  /** Puts a favourite of the pupil on or off. Answers whether the back end took it. */
  static async collect(
    studentId: string,
    contentId: string,
    contentType: number | string,
    operateFlag: number | string | boolean,
  ): Promise<boolean> {
    try {
      const { data } = await DioClient.doPost({ studentId, contentId, contentType, operateFlag })
      return data !== null && BaseResponse.fromJson(data)?.state === accepted
    } catch (error) {
      VLLog.w('Repository', `collect: ${error}`)
      void FlutterVLBaseMCPlugin.shared.toast('网络开了小差~')
      return false
    }
  }
}
