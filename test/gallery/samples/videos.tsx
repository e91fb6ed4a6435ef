/*
 * Opens sample videos in three ways: a player with a speed button, a silent player whose taps also
 * drive a separate sound, and a full page that reports its end. The first two resolve an address
 * to an item and push a route around it, the third pushes its own page. The output holds whatever
 * the full page's callback or the download delivered last.
 */
import { useState } from 'react'
import { DioDownloadManager } from '@/common/tools/DioDownloadManager.ts'
import { VLAudioPlayer } from '@/common/tools/VLAudioPlayer.ts'
import { VideoPlayFillPage } from '@/common/widgets/video/VideoPlayFillPage.tsx'
import { VLPlayVideoItem } from '@/common/widgets/video/VLPlayVideoItem.ts'
import type { VLVideoPlayerController } from '@/common/widgets/video/VLVideoPlayerController.ts'
import { VLVideoPlayerWidget } from '@/common/widgets/video/VLVideoPlayerWidget.tsx'
import { useBuildContext } from '@/toolkit/BuildContext.ts'
import { PageRoute, type RouteBuilder } from '@/toolkit/Route.ts'
import { Scaffold } from '@/toolkit/Scaffold.tsx'
import { backend } from '../media.ts'

const addresses = {
  Film: `${backend}/media/clip-park.mp4`,
  Stream: `${backend}/media/lesson-sh.m3u8`,
  Missing: `${backend}/media/none.mp4`,
}

function Embedded({ item }: { item: VLPlayVideoItem }) {
  // The initializer function runs once per mount, so the redraw after a speed change keeps the
  // same player instead of building another.
  const [player] = useState(
    () => new VLVideoPlayerWidget(item, item.playerController, { showControls: true }),
  )
  const [speed, setSpeed] = useState(1)
  // Subtracting from 3 swaps the two speeds: 3 - 1 = 2, and on the next tap 3 - 2 = 1. The setter
  // does not change speed within this call, so both lines compute the same new value.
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

/** A silent film whose page loads and plays the sound. */
function Dubbed({ item }: { item: VLPlayVideoItem }) {
  const [sounds, setSounds] = useState(0)
  const [player] = useState(() => {
    // isPlaying has to be read before playOrPause flips it. If the film stands still, this tap
    // starts it, so the sound is played and counted; otherwise the sound is paused along with the
    // film.
    const onTapControl = (controller: VLVideoPlayerController) => {
      if (!controller.value.isPlaying) {
        // This closure is created once and would see sounds as 0 forever, so the count is raised
        // through an updater function.
        setSounds(count => count + 1)
        void VLAudioPlayer.shared.playURL(`${backend}/media/passage-kite.mp3`)
      } else void VLAudioPlayer.pause()
      void controller.playOrPause()
    }
    return new VLVideoPlayerWidget(item, item.playerController, { showControls: true, onTapControl })
  })
  return (
    <Scaffold>
      <div style={{ height: 44 }} />
      {player.toElement()}
      <p>Sounds {sounds}</p>
    </Scaffold>
  )
}

function Videos() {
  const context = useBuildContext()
  // Null is allowed and renders as nothing, just like the empty start value.
  const [ends, setEnds] = useState<string | null>('')
  // Without a second argument the item opens in Embedded; the Dub button passes Dubbed instead.
  const open = async (address: string, Player = Embedded) => {
    const item = await VLPlayVideoItem.auto(address)
    // An address that yields no item pushes nothing, so the tap then has no visible effect.
    if (item) void context.navigator.push(new PageRoute(() => <Player item={item} />))
  }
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
        <button key={name} type="button" onClick={() => void open(address)}>
          {name}
        </button>
      ))}
      <button
        type="button"
        onClick={() =>
          void DioDownloadManager.share.cacheAudio(addresses.Film, { folder: 'dub' }).then(setEnds)
        }
      >
        Download
      </button>
      <button type="button" onClick={() => void open(addresses.Film, Dubbed)}>
        Dub
      </button>
      <button type="button" onClick={lesson}>
        Lesson
      </button>
      <output>{ends}</output>
    </div>
  )
}

export const videos: RouteBuilder = () => <Videos />
