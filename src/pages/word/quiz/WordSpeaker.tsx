import { useLayoutEffect, useState } from 'react'
import { VLAudioPlayer } from '@/common/tools/VLAudioPlayer.ts'
import styles from './WordSpeaker.module.css'

interface WordSpeakerProps {
  /** That of the sound for which the speaker stands, whoever plays it. */
  itemKey: string | null
  onTap: () => void
}

const isPlaying = (itemKey: string | null) =>
  VLAudioPlayer.isPlaying && VLAudioPlayer.shared.currentItem?.itemKey === itemKey

/** The large speaker of a word that is to be heard. It moves while the word is spoken. */
export function WordSpeaker({ itemKey, onTap }: WordSpeakerProps) {
  const [playing, setPlaying] = useState(() => isPlaying(itemKey))
  useLayoutEffect(() => {
    const changes = VLAudioPlayer.shared.onPlayerChanged.subscribe(({ item, type, value }) => {
      if (type === 'PlayerState' && item.itemKey === itemKey) setPlaying(value === 'playing')
    })
    return () => changes.unsubscribe()
  }, [itemKey])
  return (
    <button type="button" aria-label={playing ? '播放中' : '播放'} className={styles.speaker} onClick={onTap}>
      <img
        src={
          playing ? 'assets/images/word/喇叭正在播放.gif' : 'assets/images/word/单词练习_听词选义_播放.png'
        }
        alt=""
      />
    </button>
  )
}
