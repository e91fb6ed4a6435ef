import { useEffect, useState } from 'react'
import { VLPlayVideoItem } from '@/common/widgets/video/VLPlayVideoItem.ts'
import { VLVideoPlayerWidget } from '@/common/widgets/video/VLVideoPlayerWidget.tsx'
import styles from './VideoPlay.module.css'

interface VideoPlayProps {
  url: string
  /** While the pupil is being recorded. */
  isStill?: boolean
}

/** The video of a practice step. It is made once for each address, however often the step is drawn. */
export function VideoPlay({ url, isStill = false }: VideoPlayProps) {
  const [player, setPlayer] = useState<VLVideoPlayerWidget | null>(null)
  useEffect(() => {
    let made: VLVideoPlayerWidget | null = null
    let isOver = false
    void VLPlayVideoItem.auto(url).then(item => {
      if (isOver || !item) return
      made = new VLVideoPlayerWidget(item, item.playerController, { showControls: true, key: url })
      setPlayer(made)
    })
    return () => {
      isOver = true
      setPlayer(null)
      void made?.controller.dispose()
    }
  }, [url])
  useEffect(() => {
    if (isStill) void player?.controller.pause()
  }, [isStill, player])
  return (
    player && (
      <div className={styles.video} inert={isStill}>
        {player.toElement()}
      </div>
    )
  )
}
