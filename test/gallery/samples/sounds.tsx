import { useEffect, useState } from 'react'
import { VLAudioItem } from '@/common/tools/VLAudioItem.ts'
import { VLAudioPlayer } from '@/common/tools/VLAudioPlayer.ts'
import { WordItem } from '@/common/tools/WordItem.ts'
import type { RouteBuilder } from '@/toolkit/Route.ts'
import { media } from '../media.ts'

function word(name: string): VLAudioItem {
  const path = media(`word-${name}-uk`)
  return new VLAudioItem(path, {
    itemKey: name,
    wordItem: new WordItem({ path, wordId: name, wordName: name }),
  })
}

const items: Record<string, () => VLAudioItem> = {
  Passage: () => new VLAudioItem(media('passage-kite'), { itemKey: 'passage' }),
  'One second of it': () =>
    new VLAudioItem(media('passage-kite'), { itemKey: 'part', position: 3000, pauseTime: 4000 }),
  Sentence: () => new VLAudioItem(media('sentence-boat'), { itemKey: 'sentence' }),
  Word: () => word('bridge'),
  'Unknown word': () => word('nothing'),
  Right: () => VLAudioItem.fromAsset('audio/true.mp3'),
  Wrong: () => VLAudioItem.fromAsset('audio/false.mp3'),
  Missing: () => new VLAudioItem(media('missing'), { itemKey: 'missing' }),
  Nothing: () => new VLAudioItem('null'),
}

function Sounds() {
  const [log, setLog] = useState<string[]>([])
  const [position, setPosition] = useState(0)
  useEffect(() => {
    const subscription = VLAudioPlayer.shared.onPlayerChanged.subscribe(({ item, type, value }) => {
      if (type === 'Position') setPosition(value)
      else setLog(lines => [...lines, `${item.itemKey ?? item.url} ${type} ${value}`])
    })
    return () => subscription.unsubscribe()
  }, [])
  const play = async (item: VLAudioItem) => {
    const audioPlayErrorCallBack = (text: string) => setLog(lines => [...lines, `error ${text}`])
    const result = await VLAudioPlayer.shared.play(item, { audioPlayErrorCallBack })
    setLog(lines => [...lines, `result ${result}`])
  }
  const actions: Record<string, () => unknown> = {
    ...Object.fromEntries(Object.entries(items).map(([name, make]) => [name, () => play(make())])),
    Pause: VLAudioPlayer.pause,
    Resume: () => VLAudioPlayer._getPlayerInstance().resume(),
    Stop: VLAudioPlayer.stop,
    Release: VLAudioPlayer.release,
    Faster: () => VLAudioPlayer._getPlayerInstance().setPlaybackRate(2),
    Clear: () => setLog([]),
  }
  return (
    <div style={{ height: '100%', overflow: 'auto', padding: '60px 20px' }}>
      <div style={{ display: 'flex', flexWrap: 'wrap', gap: 16 }}>
        {Object.entries(actions).map(([name, act]) => (
          <button key={name} type="button" onClick={() => void act()}>
            {name}
          </button>
        ))}
      </div>
      <p>
        Position <output data-position>{Math.round(position)}</output>
      </p>
      <ol>
        {log.map((line, index) => (
          <li key={index}>{line}</li>
        ))}
      </ol>
    </div>
  )
}

export const sounds: RouteBuilder = () => <Sounds />
