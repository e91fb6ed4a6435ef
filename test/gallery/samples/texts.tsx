/*
 * Lists three ways of practising one text and prints the value with which the opened page closes.
 * The route builder sets up the method channel and the button defaults first; the component then
 * renders nothing until the user data has been refreshed. A tap parses the sample text, has the
 * chosen entry make a page from it and pushes that page.
 */
import { useEffect, useState } from 'react'
import { hostEvents } from '@/app/hostEvents.ts'
import { VLMethodChannel } from '@/common/config/VLMethodChannel.ts'
import { ReadingData } from '@/pages/text/model/ReadingData.ts'
import { TextReadingPage } from '@/pages/text/TextReadingPage.tsx'
import { TextSentenceReadingPage } from '@/pages/text/TextSentenceReadingPage.tsx'
import { TextSentenceRecitePage } from '@/pages/text/TextSentenceRecitePage.tsx'
import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import type { BaseWidget } from '@/plugins/base_kit/base/widgets/BaseWidget.ts'
import { CommonButtonConfig } from '@/plugins/base_ui/widgets/CommonButtonConfig.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { useBuildContext } from '@/toolkit/BuildContext.ts'
import type { RouteBuilder } from '@/toolkit/Route.ts'
import { readingText } from '../../../standin/backend/texts/texts.ts'
import { backend } from '../media.ts'

/**
 * The keys double as button labels. A text without sentences gives the two sentence pages an empty
 * list.
 */
const practices: Record<string, (text: ReadingData) => BaseWidget> = {
  通篇朗读: text => new TextReadingPage(text),
  逐句跟读: text => new TextSentenceReadingPage(text.sentences ?? [], { textModel: text }),
  逐句复述: text => new TextSentenceRecitePage(text, text.sentences ?? [], { title: '逐句复述' }),
}

/** Opens the ways of practising a text outside homework, and shows with what each closes. */
function Texts() {
  const context = useBuildContext()
  const [pupil, setPupil] = useState<UserData | null>(null)
  const [closed, setClosed] = useState('')
  // The void makes the effect return undefined, because React would take a returned promise for a
  // cleanup function.
  useEffect(() => void UserData.refreshFromNative().then(setPupil), [])
  const open = async (make: (text: ReadingData) => BaseWidget) => {
    // Cleared first, so the result of an earlier page does not stay visible while the next one is
    // open.
    setClosed('')
    const text = ReadingData.fromJson(readingText('text-library', backend))
    // Waits until the page is closed. JSON.stringify(undefined) is undefined, so a page that
    // closes without a value leaves the output empty.
    setClosed(JSON.stringify(await make(text).beingPush(context)))
  }
  if (!pupil) return null
  return (
    <div style={{ padding: 40 }}>
      {Object.entries(practices).map(([name, make]) => (
        <button
          key={name}
          type="button"
          style={{ display: 'block', padding: 8 }}
          onClick={() => void open(make)}
        >
          {name}
        </button>
      ))}
      <output>{closed}</output>
    </div>
  )
}

export const texts: RouteBuilder = ({ navigator }) => {
  // The function defers reading canPop until it is called, so the answer is not frozen at setup.
  VLMethodChannel.shared.initVLMethodChannel(hostEvents(() => navigator.canPop))
  CommonButtonConfig.init(ScaleEdgeInset.vlSetWidth(44), 16)
  return <Texts />
}
