/*
 * Shows one button that opens the word practice page for a module whose lockStatus is 1. The route
 * builder sets up the method channel, the button defaults and the user data, then returns the
 * component. A click builds the page and pushes it on the component's own build context.
 */
import { hostEvents } from '@/app/hostEvents.ts'
import { VLMethodChannel } from '@/common/config/VLMethodChannel.ts'
import { ModuleKey } from '@/common/report/ModuleKey.ts'
import { SceneTypeEnum } from '@/pages/enum/SceneTypeEnum.ts'
import { WordPracticePage } from '@/pages/word/WordPracticePage.tsx'
import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import { CommonButtonConfig } from '@/plugins/base_ui/widgets/CommonButtonConfig.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { useBuildContext } from '@/toolkit/BuildContext.ts'
import type { RouteBuilder } from '@/toolkit/Route.ts'

const module = { title: '单词练习', moduleId: 'module-locked', lockStatus: 1 }

function LockedWords() {
  const context = useBuildContext()
  const open = () =>
    new WordPracticePage(ModuleKey.wordPracticeNew, SceneTypeEnum.wordPractice, module).beingPush(context)
  return (
    <button type="button" style={{ padding: '60px 20px' }} onClick={() => void open()}>
      Locked word practice
    </button>
  )
}

/** Word practice of which the pupil's study card does not include everything. */
export const lockedWords: RouteBuilder = ({ navigator }) => {
  // navigator.canPop is read when the callback runs, so the answer follows the route stack of that
  // moment.
  VLMethodChannel.shared.initVLMethodChannel(hostEvents(() => navigator.canPop))
  CommonButtonConfig.init(ScaleEdgeInset.vlSetWidth(44), 16)
  void UserData.refreshFromNative()
  return <LockedWords />
}
