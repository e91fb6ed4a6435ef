/*
 * Shows three buttons that push word pages: a practice with self check, one with a lock status,
 * and the word book. The route builder prepares the method channel and the button defaults, then
 * loads the user data and the word book cache in the background while the buttons are already on
 * screen.
 */
import { hostEvents } from '@/common/config/hostEvents.ts'
import { VLMethodChannel } from '@/common/config/VLMethodChannel.ts'
import { ModuleKey } from '@/common/report/ModuleKey.ts'
import { SceneTypeEnum } from '@/pages/enum/SceneTypeEnum.ts'
import { WordBookCache } from '@/pages/word/model/WordBookCache.ts'
import { WordBookPage } from '@/pages/word/WordBookPage.tsx'
import { WordPracticePage } from '@/pages/word/WordPracticePage.tsx'
import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import { CommonButtonConfig } from '@/plugins/base_ui/widgets/CommonButtonConfig.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { useBuildContext } from '@/toolkit/BuildContext.ts'
import type { RouteBuilder } from '@/toolkit/Route.ts'

const { wordPractice: practice } = SceneTypeEnum

/** The ways into word practice. */
function WordPractice() {
  const context = useBuildContext()
  // Shared by both practice entries. Each spreads it into a new object and adds its own option, so
  // neither changes what the other receives.
  const module = { title: '单词练习', moduleId: 'module-words' }
  // A page is created only when its button is tapped. The word book gets WordPracticePage.ofBook
  // itself, not the result of calling it.
  const ways = {
    'Word practice': () =>
      new WordPracticePage(ModuleKey.wordPracticeNew, practice, { ...module, showSelfCheck: true }),
    'Locked word practice': () =>
      new WordPracticePage(ModuleKey.wordPracticeNew, practice, { ...module, lockStatus: 1 }),
    'Strange words': () => new WordBookPage(WordPracticePage.ofBook),
  }
  return (
    <div style={{ padding: '60px 20px', display: 'grid', gap: 14 }}>
      {Object.entries(ways).map(([name, page]) => (
        <button key={name} type="button" onClick={() => void page().beingPush(context)}>
          {name}
        </button>
      ))}
    </div>
  )
}

export const wordPractice: RouteBuilder = ({ navigator }) => {
  VLMethodChannel.shared.initVLMethodChannel(hostEvents(() => navigator.canPop))
  CommonButtonConfig.init(ScaleEdgeInset.vlSetWidth(44), 16)
  // The cache is read only after the refresh has resolved; if the refresh rejects, the read is
  // skipped.
  void UserData.refreshFromNative().then(() => WordBookCache.readCache())
  return <WordPractice />
}
