import { type NetworkType, VLMethodChannel } from '@/common/config/VLMethodChannel.ts'
import { inTime } from '@/common/utils/inTime.ts'
import { asMap } from '@/platform/json.ts'
import { DioClient } from '@/plugins/net/core/DioClient.ts'
import { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import { ResponseData } from '@/plugins/net/response/ResponseData.ts'
import { CourseVodPlayInfoException } from './CourseVodPlayInfoException.ts'
import { CourseVodPlayInfoModel } from './CourseVodPlayInfoModel.ts'

/** So long a lesson waits for a host to say how the phone is connected. */
const patience = 1000

/** Asks the back end from where lessons can be played. */
export class CourseVodPlayInfoService {
  static readonly instance = new CourseVodPlayInfoService()
  private readonly inFlight = new Map<string, Promise<CourseVodPlayInfoModel>>()

  async currentNetworkType(): Promise<NetworkType> {
    return (await inTime(VLMethodChannel.shared.getNetworkType(), patience)) ?? '4g'
  }

  /** Who asks for the same while a request runs gets its answer. */
  fetch(networkType: string, userId: string, videoId: string): Promise<CourseVodPlayInfoModel> {
    const key = [userId, videoId, networkType].join('|')
    const running = this.inFlight.get(key)
    if (running) return running
    const request = this.request(networkType, userId, videoId).finally(() => this.inFlight.delete(key))
    this.inFlight.set(key, request)
    return request
  }

  private async request(networkType: string, userId: string, videoId: string) {
    const data = { userId, videoId, networkType }
    const path = '/apiv2/common/vod/fastGetPlayInfo'
    const reply = await DioClient.requestTask(new VLDioRequestTask({ path, data, showLoading: false }))
    const response = ResponseData.fromJson(reply.data ?? {})
    if (!response.isSuccess) throw new CourseVodPlayInfoException(response.note || '视频播放信息请求失败')
    const json = asMap(response.data)
    if (!json) throw new CourseVodPlayInfoException('视频播放信息格式错误')
    const info = CourseVodPlayInfoModel.fromJson(json, networkType)
    if (!info.success) {
      const code = info.errorCode && `（${info.errorCode}）`
      throw new CourseVodPlayInfoException(`视频播放信息获取失败${code}`)
    }
    if (info.usableSources.length === 0) throw new CourseVodPlayInfoException('当前课时暂无可播放视频')
    return info
  }
}
