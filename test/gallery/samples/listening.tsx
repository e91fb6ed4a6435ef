import { WalkMan } from '@/common/events/WalkMan.ts'
import { VLAudioPlayer } from '@/common/tools/VLAudioPlayer.ts'
import { EnentBusUtils } from '@/common/utils/eventbus/EnentBusUtils.ts'
import { PagesBottomNavigationBar } from '@/pages/bottomNavigationBar/PagesBottomNavigationBar.tsx'
import { WalkManCache } from '@/pages/walkman/model/cache/WalkManCache.ts'
import { BottomPlayWidget } from '@/pages/walkman/widget/BottomPlayWidget.tsx'
import { UserData } from '@/publicModel/UserData.ts'
import type { BuildContext } from '@/toolkit/BuildContext.ts'
import { OverlayEntry } from '@/toolkit/Overlay.ts'
import { PageRoute, type RouteBuilder } from '@/toolkit/Route.ts'
import { Scaffold } from '@/toolkit/Scaffold.tsx'

const query = () => WalkManCache.queryWalkManCache(UserData.loggedUserData?.id ?? null)

const Start = ({ open }: { open: () => Promise<unknown> }) => (
  <Scaffold>
    <button type="button" style={{ padding: 60 }} onClick={() => void open()}>
      听
    </button>
  </Scaffold>
)

/** Plays what the pupil left, as the play page does before it closes. */
async function listen() {
  await UserData.refreshFromNative()
  const item = (await query())?.playingAudioItem
  if (item) await VLAudioPlayer.shared.play(item)
}

const above: RouteBuilder = ({ navigator }) => (
  <Scaffold>
    <button type="button" style={{ padding: 60 }} onClick={() => navigator.pop()}>
      返回
    </button>
  </Scaffold>
)

function openAbove({ navigator }: BuildContext) {
  void navigator.push(new PageRoute(above))
}

function Buttons({ context }: { context: BuildContext }) {
  const actions = {
    盖住: () => openAbove(context),
    随身听入口: () => {
      EnentBusUtils.eventBus.fire(new WalkMan())
      setTimeout(() => openAbove(context), 200)
    },
  }
  return (
    <div
      style={{ position: 'absolute', top: 120, left: 110, display: 'flex', gap: 20, pointerEvents: 'auto' }}
    >
      {Object.entries(actions).map(([name, act]) => (
        <button key={name} type="button" onClick={act}>
          {name}
        </button>
      ))}
    </div>
  )
}

/** The tabs with the mini player, under buttons that open other screens. */
export const listening: RouteBuilder = context => {
  const open = async () => {
    await listen()
    context.navigator.overlay.insert(new OverlayEntry(() => <Buttons context={context} />))
    await new PagesBottomNavigationBar().beingPush(context)
  }
  return <Start open={open} />
}

/** The bar of the listening pages. */
export const listeningBar: RouteBuilder = ({ navigator }) => {
  const open = async () => {
    await listen()
    const cache = await query()
    if (!cache) return
    const bar = new BottomPlayWidget(cache).toElement()
    await navigator.push(new PageRoute(() => <Scaffold bottomBar={bar} background={0xfff6f6f6} />))
  }
  return <Start open={open} />
}
