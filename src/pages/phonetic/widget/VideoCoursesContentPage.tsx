import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetState } from '@/common/base/AppWidgetState.ts'
import { VideoPlayFillPage } from '@/common/widgets/video/VideoPlayFillPage.tsx'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { ImageUtils } from '@/plugins/base_ui/widgets/image/ImageUtils.tsx'
import type { VideoCourseModel } from '../model/VideoCourseModel.ts'
import styles from './VideoCoursesContentPage.module.css'

/** Films with their covers. A tap plays one. */
export class VideoCoursesContentPage extends AppWidget {
  constructor(
    readonly videos: readonly VideoCourseModel[],
    /** May come several times for one end. */
    readonly onVideoPlayEnd: (videoId: string) => void,
    /** Of the homework. */
    readonly itemId: string,
  ) {
    super()
  }

  createState() {
    return new _VideoCoursesContentPageState()
  }
}

class _VideoCoursesContentPageState extends AppWidgetState<VideoCoursesContentPage> {
  private _play({ id, videoUrl, isLearnt }: VideoCourseModel) {
    const { itemId, onVideoPlayEnd } = this.widget
    const options = { id1: id ?? '', id2: itemId, savePosition: !isLearnt, onEnd: onVideoPlayEnd }
    void new VideoPlayFillPage(videoUrl ?? '', 'network', options).beingPush(this.context)
  }

  private _videoItem(video: VideoCourseModel): ReactNode {
    const { title, coverUrl, videoDuration, progress, isLearnt } = video
    return (
      <button type="button" className={styles.video} onClick={() => this._play(video)}>
        <span className={styles.cover}>
          {ImageUtils.fill(coverUrl)}
          <img src="assets/images/public/icon_video_play.png" alt="" className={styles.play} />
        </span>
        <span className={styles.state}>
          <b>已看{isLearnt ? 100 : (progress ?? 0)}%</b>
          {videoDuration !== null && videoDuration > 0 && (
            <span>
              <img src="assets/images/public/icon_time.png" alt="" className={styles.clock} />
              {VLString.timeStringBySeconds(videoDuration)}
            </span>
          )}
        </span>
        <strong>{title}</strong>
      </button>
    )
  }

  override build(): ReactNode {
    const { videos } = this.widget
    if (videos.length === 0) return <p className={styles.none}>这里还没有视频</p>
    return (
      <ul className={styles.videos}>
        {videos.map(video => (
          <li key={video.id}>{this._videoItem(video)}</li>
        ))}
      </ul>
    )
  }
}
