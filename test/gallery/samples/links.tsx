import { useState } from 'react'
import type { VLLineItem } from '@/common/widgets/question/VLLineItem.ts'
import { VLLinkWidget } from '@/common/widgets/question/VLLinkWidget.tsx'
import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import { VLLinkItem } from '@/publicModel/VLLinkItem.ts'
import type { RouteBuilder } from '@/toolkit/Route.ts'
import { backend } from '../media.ts'

const picture = (name: string) => `${backend}/media/cover-${name}.jpg`
const leftItems = () => [
  new VLLinkItem(
    'l1',
    'The boy flies it on a windy day, high over the trees and the little houses of the village.',
  ),
  new VLLinkItem('l2', '小船'),
  new VLLinkItem('l3', 'Read here'),
]
const rightItems = () => [
  new VLLinkItem('r1', null, picture('boat')),
  new VLLinkItem('r2', null, picture('library')),
  new VLLinkItem('r3', null, picture('kite')),
]

const insets = ScaleEdgeInset.only({ left: 20, top: 15, right: 20, bottom: 20 })
const pairs = (lines: readonly VLLineItem[]) =>
  lines.map(({ start, end }) => `${start.item.id}-${end.item.id}`)

function Links() {
  const [log, setLog] = useState('')
  const [answer] = useState(() => {
    const first = { leftId: 'l1', rightId: 'r1', isRight: null, label: null }
    const tell = (lines: VLLineItem[]) => setLog(pairs(lines).join(' '))
    return new VLLinkWidget(rightItems(), leftItems(), false, [first], 800, tell, insets)
  })
  const [review] = useState(() => {
    const lines = [
      { leftId: 'l1', rightId: 'r3', isRight: true, label: '1' },
      { leftId: 'l2', rightId: 'r2', isRight: false, label: '2' },
      { leftId: 'l3', rightId: 'r1', isRight: false, label: '3' },
    ]
    return new VLLinkWidget(rightItems(), leftItems(), true, lines, 0, null, insets)
  })
  return (
    <div style={{ height: '100%', overflow: 'auto', paddingTop: 44 }}>
      {answer.toElement()}
      <output>{log}</output>
      <div data-review>{review.toElement()}</div>
    </div>
  )
}

export const links: RouteBuilder = () => <Links />
