/*
 * Shows four cards in a page view whose scroll physics can be switched while it is mounted. The
 * chosen name picks an entry from a table of physics, and the page callbacks write their events to
 * a log. The log and the pulled mark go straight to the DOM, so reporting an event does not itself
 * render the pages again.
 */
import { useEffect, useRef, useState } from 'react'
import { CustomScrollPhysics } from '@/common/widgets/CustomScrollPhysics.ts'
import { CustomScrollPhysicsController } from '@/common/widgets/CustomScrollPhysicsController.ts'
import { KeepAliveWrapper } from '@/common/widgets/KeepAliveWrapper.tsx'
import { BasePageView } from '@/plugins/base_ui/widgets/BasePageView.tsx'
import { PageController } from '@/plugins/base_ui/widgets/PageController.ts'
import { QuicklyAlwaysScrollableScrollPhysics } from '@/plugins/base_ui/widgets/QuicklyAlwaysScrollableScrollPhysics.ts'
import { ScrollPhysics } from '@/plugins/base_ui/widgets/ScrollPhysics.ts'
import type { RouteBuilder } from '@/toolkit/Route.ts'

/**
 * Made once for the module, so going back to a name hands the page view the same physics object as
 * before.
 */
const behaviours = {
  free: new QuicklyAlwaysScrollableScrollPhysics(),
  locked: new CustomScrollPhysics(new CustomScrollPhysicsController(true, false)),
  frozen: ScrollPhysics.never,
  bouncing: ScrollPhysics.bouncing,
}

/**
 * The tap count is local state. It starts from 0 again when a card is unmounted and built anew,
 * which tells a card that was kept from one that was not.
 */
function Card({ index }: { index: number }) {
  const [taps, setTaps] = useState(0)
  return (
    <div
      data-card={index}
      style={{ height: '100%', overflow: 'auto', padding: 24, background: index % 2 ? '#fff4ef' : '#effaf3' }}
    >
      <h2>Card {index}</h2>
      <button type="button" onClick={() => setTaps(taps + 1)}>
        Taps {taps}
      </button>
      <div style={{ height: 1500 }} />
    </div>
  )
}

function Pages() {
  // The initialiser runs for the first render only, so the page view, the listener and the "first"
  // button share one controller.
  const [controller] = useState(() => new PageController({ initialPage: 1 }))
  const [name, setName] = useState<keyof typeof behaviours>('free')
  const log = useRef<HTMLOutputElement>(null)
  // React renders this output without children, so the text nodes appended here stay in place over
  // later renders.
  const tell = (text: string) => log.current?.append(`${text} `)
  useEffect(() => {
    controller.addListener(() => {
      // Measures the pull past the last page as a share of the viewport. With a viewport of 400
      // and an extent of 1200, an offset of 1300 gives 0.25 and sets the mark, while 1250 gives
      // 0.125 and does not.
      const pulled = (controller.offset - controller.maxScrollExtent) / controller.viewportDimension
      if (pulled > 0.2) log.current?.setAttribute('data-pulled', 'yes')
    })
  }, [controller])
  return (
    <div style={{ height: '100%', padding: '50px 0 40px', display: 'flex', flexDirection: 'column' }}>
      <div style={{ display: 'flex', gap: 12, padding: 12 }}>
        {(Object.keys(behaviours) as (keyof typeof behaviours)[]).map(each => (
          <button key={each} type="button" aria-pressed={each === name} onClick={() => setName(each)}>
            {each}
          </button>
        ))}
        <button type="button" onClick={() => void controller.animateToPage(0)}>
          first
        </button>
      </div>
      <output ref={log} style={{ height: 60, overflow: 'hidden', fontSize: 11 }} />
      <div style={{ flex: 1 }}>
        {BasePageView.builder(
          controller,
          (_, index) => (
            <KeepAliveWrapper keepAlive={index === 1}>
              <Card index={index} />
            </KeepAliveWrapper>
          ),
          4,
          behaviours[name],
          {
            onPageStartChanged: page => tell(`start${page}`),
            onPageChanged: page => tell(`to${page}`),
            onPageEndChangedBetween: (from, to) => tell(`end${from}-${to}`),
          },
        )}
      </div>
    </div>
  )
}

export const pager: RouteBuilder = () => <Pages />
