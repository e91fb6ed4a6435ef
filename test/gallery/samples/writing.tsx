/*
 * Shows one button for each of three sample papers and pushes a writing page for the one tapped.
 * The route builder sets up the method channel and the button defaults; the buttons then wait for
 * the user data.
 */
import { useEffect, useState } from 'react'
import { hostEvents } from '@/app/hostEvents.ts'
import { VLMethodChannel } from '@/common/config/VLMethodChannel.ts'
import { WritePage } from '@/pages/write/WritePage.tsx'
import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import { CommonButtonConfig } from '@/plugins/base_ui/widgets/CommonButtonConfig.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { useBuildContext } from '@/toolkit/BuildContext.ts'
import type { RouteBuilder } from '@/toolkit/Route.ts'

/** The sample papers that belong to no homework. */
function Papers() {
  const context = useBuildContext()
  const [isReady, setReady] = useState(false)
  // Only a resolved refresh sets the flag, so after a rejected one the screen stays blank. The
  // void keeps the promise from being returned to React as a cleanup function.
  useEffect(() => void UserData.refreshFromNative().then(() => setReady(true)), [])
  if (!isReady) return null
  return ['paper-all', 'paper-short', 'paper-long'].map(writtenExamId => (
    <button
      key={writtenExamId}
      type="button"
      style={{ display: 'block', padding: 20 }}
      onClick={() => {
        // With as const, 'next' keeps its literal type instead of widening to string.
        const page = { writtenExamId, answerPublic: true, canRedo: true, finishAction: 'next' } as const
        void new WritePage(page).beingPush(context)
      }}
    >
      {writtenExamId}
    </button>
  ))
}

export const writing: RouteBuilder = ({ navigator }) => {
  VLMethodChannel.shared.initVLMethodChannel(hostEvents(() => navigator.canPop))
  CommonButtonConfig.init(ScaleEdgeInset.vlSetWidth(44), 16)
  return <Papers />
}
