import { ResourceUtils } from '@/common/utils/ResourceUtils.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import type { VideoType } from './VideoType.ts'
import { VLVideoPlayerController } from './VLVideoPlayerController.ts'

interface VideoOptions {
  allowFullScreen?: boolean
  bottomProgress?: boolean
  httpHeaders?: Record<string, string> | null
}

/** One video to play. */
export class VLPlayVideoItem {
  readonly allowFullScreen: boolean
  /** Whether a paused video shows how far it is. */
  bottomProgress: boolean
  /** What its server expects. A web view sends its own headers, whatever stands here. */
  readonly httpHeaders: Record<string, string> | null
  private controller: VLVideoPlayerController | null = null

  constructor(
    readonly path: string,
    readonly type: VideoType,
    { allowFullScreen = true, bottomProgress = true, httpHeaders = null }: VideoOptions = {},
  ) {
    this.allowFullScreen = allowFullScreen
    this.bottomProgress = bottomProgress
    this.httpHeaders = httpHeaders
  }

  /** Takes the copy on the phone when the video has been downloaded. Null without a path. */
  static async auto(
    path: string | null | undefined,
    options: Omit<VideoOptions, 'bottomProgress'> = {},
  ): Promise<VLPlayVideoItem | null> {
    if (!VLString.isNotEmpty(path)) return null
    if (!path.includes('http')) return new VLPlayVideoItem(path, 'file', options)
    const downloaded = await ResourceUtils.getFilePathOnUrl(path).catch(() => null)
    return downloaded
      ? new VLPlayVideoItem(downloaded, 'file', options)
      : new VLPlayVideoItem(path, 'network', options)
  }

  get playerController(): VLVideoPlayerController {
    this.controller ??= this.createPlayerController()
    return this.controller
  }

  set playerController(controller: VLVideoPlayerController) {
    this.controller = controller
  }

  /** A new one at each call. */
  createPlayerController(): VLVideoPlayerController {
    return new VLVideoPlayerController({ kind: this.type, address: this.path })
  }

  /** Another path is of the same kind. The copy has a player of its own. */
  copy({ path = this.path, ...changes }: { path?: string } & Omit<VideoOptions, 'httpHeaders'> = {}) {
    const { allowFullScreen, bottomProgress, httpHeaders } = this
    return new VLPlayVideoItem(path, this.type, { allowFullScreen, bottomProgress, httpHeaders, ...changes })
  }
}
