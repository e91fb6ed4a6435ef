/*
 * Offers one button for past notices and one for the exam rooms, each pushing its page on the
 * component's build context. The route builder prepares the channel, the button defaults and the
 * user data before it returns the component.
 */
import { hostEvents } from '@/common/config/hostEvents.ts'
import { VLMethodChannel } from '@/common/config/VLMethodChannel.ts'
import { AllExamRoomPage } from '@/pages/home/AllExamRoomPage.tsx'
import { InformationNoticePage } from '@/pages/home/InformationNoticePage.tsx'
import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import { CommonButtonConfig } from '@/plugins/base_ui/widgets/CommonButtonConfig.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { useBuildContext } from '@/toolkit/BuildContext.ts'
import type { RouteBuilder } from '@/toolkit/Route.ts'

function Links() {
  const context = useBuildContext()
  // The values are the classes themselves. An instance is made at the click, so opening the same
  // entry twice gives two separate page objects.
  const pages = { 历史消息: InformationNoticePage, 机房考试: AllExamRoomPage }
  return (
    <div style={{ padding: '60px 20px', display: 'grid', gap: 14 }}>
      {Object.entries(pages).map(([name, Page]) => (
        <button key={name} type="button" onClick={() => void new Page().beingPush(context)}>
          {name}
        </button>
      ))}
    </div>
  )
}

export const messages: RouteBuilder = ({ navigator }) => {
  VLMethodChannel.shared.initVLMethodChannel(hostEvents(() => navigator.canPop))
  CommonButtonConfig.init(ScaleEdgeInset.vlSetWidth(44), 16)
  void UserData.refreshFromNative()
  return <Links />
}
