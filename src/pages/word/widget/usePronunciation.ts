import { useState } from 'react'
import type { ModuleKey } from '@/common/report/ModuleKey.ts'
import { playSound } from '@/common/tools/playSound.ts'
import { MessageDialog } from '@/plugins/base_ui/widgets/MessageDialog.tsx'
import { useBuildContext } from '@/toolkit/BuildContext.ts'
import type { WordDetailsModel } from '../model/WordDetailsModel.ts'
import { type Accent, pronunciationOf } from '../utils/wordSound.ts'

/** The accent that the pupil has chosen for a word, British at first, and how to hear the word in it. */
export function usePronunciation(word: WordDetailsModel, moduleKey: ModuleKey, errorTitle = '温馨提示') {
  const context = useBuildContext()
  const [accent, onSwitch] = useState<Accent>(1)
  const play = () =>
    void playSound(pronunciationOf(word, accent), moduleKey, text =>
      MessageDialog.showMessageDialog(context, text, { title: errorTitle, dialogStyle: 'one' }),
    )
  return { accent, onSwitch, play }
}
