import type { ReactNode } from 'react'
import { useBuildContext } from '@/toolkit/BuildContext.ts'
import type { MaterialPlayer } from '../player/MaterialPlayer.ts'
import { ControlCell, ListeningPlayButton } from './ControlCells.tsx'
import styles from './PlayControls.module.css'
import { PlayProgressBar } from './PlayProgressBar.tsx'
import { setPlaybackRate, setRegularTime } from './playerSheets.tsx'
import { SleepTimeText } from './SleepTimeText.tsx'

interface PlayControlsProps {
  player: MaterialPlayer
  canDrag: boolean
  showTranslation: boolean
  isCollected: boolean
  isLiked: boolean
  onTranslation: () => void
  onCollect: () => void
  onLike: () => void
  onList: () => void
  /** The last control of the row. */
  playMode: ReactNode
}

/** What the pupil can do with what plays, in three rows. */
export function PlayControls(props: PlayControlsProps) {
  const { player, canDrag, playMode, onList } = props
  const { canGoPrevious, canGoNext } = player
  const isPlaying = player.playerState === 'playing'
  return (
    <footer className={styles.controls}>
      <Choices {...props} />
      <div className={styles.row}>
        <button type="button" aria-label="后退15秒" className={styles.skip} onClick={() => player.skip(-15)}>
          <img src="assets/images/walkman/减15秒.png" alt="" />
        </button>
        <PlayProgressBar key={player.materialDetails?.id} player={player} canDrag={canDrag} />
        <button type="button" aria-label="前进15秒" className={styles.skip} onClick={() => player.skip(15)}>
          <img src="assets/images/walkman/加15秒.png" alt="" />
        </button>
      </div>
      <div className={styles.row}>
        <ListeningPlayButton icon="assets/images/walkman/列表.png" name="播放列表" onTap={onList} />
        <ListeningPlayButton
          icon={canGoPrevious ? 'assets/images/walkman/上一个.png' : 'assets/images/walkman/上一个_灰.png'}
          name="上一个"
          enabled={canGoPrevious}
          onTap={() => player.previous()}
        />
        <ListeningPlayButton
          icon={isPlaying ? 'assets/images/walkman/暂停.png' : 'assets/images/walkman/播放.png'}
          name={isPlaying ? '暂停' : '播放'}
          isLarge
          onTap={() => player.playOrPause()}
        />
        <ListeningPlayButton
          icon={canGoNext ? 'assets/images/walkman/下一个.png' : 'assets/images/walkman/下一个_灰.png'}
          name="下一个"
          enabled={canGoNext}
          onTap={() => player.next()}
        />
        {playMode}
      </div>
    </footer>
  )
}

function Choices({ player, showTranslation, isCollected, isLiked, ...props }: PlayControlsProps) {
  const context = useBuildContext()
  const { playbackRateChanged, playbackRateOptions, sleepTimer } = player
  const isTimed = sleepTimer.secondsLeft !== null
  return (
    <div className={styles.row}>
      <ControlCell
        icon={showTranslation ? 'assets/images/walkman/关闭译文.png' : 'assets/images/walkman/译文.png'}
        onTap={props.onTranslation}
      >
        {showTranslation ? '关闭译文' : '显示译文'}
      </ControlCell>
      <ControlCell
        icon={isTimed ? 'assets/images/walkman/定时中.png' : 'assets/images/walkman/定时.png'}
        name="定时"
        onTap={() => setRegularTime(context, player)}
      >
        {isTimed ? <SleepTimeText timer={sleepTimer} /> : '定时'}
      </ControlCell>
      <ControlCell
        icon={playbackRateChanged ? 'assets/images/walkman/倍速设置.png' : 'assets/images/walkman/倍速.png'}
        name="倍速"
        onTap={() => setPlaybackRate(context, player)}
      >
        {playbackRateChanged ? playbackRateOptions.find(({ selected }) => selected)?.value : '倍速'}
      </ControlCell>
      <ControlCell
        icon={isCollected ? 'assets/images/walkman/收藏了.png' : 'assets/images/walkman/收藏.png'}
        isOn={isCollected}
        onTap={props.onCollect}
      >
        收藏
      </ControlCell>
      <ControlCell
        icon={isLiked ? 'assets/images/walkman/点赞了.png' : 'assets/images/walkman/点赞.png'}
        isOn={isLiked}
        onTap={props.onLike}
      >
        点赞
      </ControlCell>
    </div>
  )
}
