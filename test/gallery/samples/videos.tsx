import { useState } from 'react'
import { VideoPlayFillPage } from '@/common/widgets/VideoPlayFillPage.tsx'
import { VLPlayVideoItem } from '@/common/widgets/VLPlayVideoItem.ts'
import { VLVideoPlayerWidget } from '@/common/widgets/VLVideoPlayerWidget.tsx'
import { useBuildContext } from '@/toolkit/BuildContext.ts'
import { PageRoute, type RouteBuilder } from '@/toolkit/Route.ts'
import { Scaffold } from '@/toolkit/Scaffold.tsx'
import { backend } from '../media.ts'

const addresses = {
  Film: `${backend}/media/clip-park.mp4`,
  Stream: `${backend}/media/lesson-sh.m3u8`,
  Missing: `${backend}/media/none.mp4`,
}

function Embedded({ address }: { address: string }) {
  const [player] = useState(() => {
    const item = new VLPlayVideoItem(address, 'network')
    return new VLVideoPlayerWidget(item, item.playerController, { showControls: true })
  })
  const [speed, setSpeed] = useState(1)
  const change = () => {
    setSpeed(3 - speed)
    void player.controller.setPlaybackSpeed(3 - speed)
  }
  return (
    <Scaffold>
      <div style={{ height: 44 }} />
      {player.toElement()}
      <button type="button" style={{ padding: 20 }} onClick={change}>
        Speed {speed}
      </button>
    </Scaffold>
  )
}

function Videos() {
  const context = useBuildContext()
  const [ends, setEnds] = useState('')
  const open = (address: string) =>
    void context.navigator.push(new PageRoute(() => <Embedded address={address} />))
  const lesson = () =>
    void new VideoPlayFillPage(addresses.Film, 'network', {
      id1: 'kite',
      id2: 'item',
      savePosition: true,
      onEnd: setEnds,
    }).beingPush(context)
  return (
    <div style={{ display: 'grid', gap: 20, padding: '80px 40px' }}>
      {Object.entries(addresses).map(([name, address]) => (
        <button key={name} type="button" onClick={() => open(address)}>
          {name}
        </button>
      ))}
      <button type="button" onClick={lesson}>
        Lesson
      </button>
      <output>{ends}</output>
    </div>
  )
}

export const videos: RouteBuilder = () => <Videos />
