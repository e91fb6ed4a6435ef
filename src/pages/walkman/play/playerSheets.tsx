import { ChoiceDialog } from '@/common/utils/dialog/ChoiceDialog.tsx'
import type { BuildContext } from '@/toolkit/BuildContext.ts'
import type { MaterialPlayer } from '../player/MaterialPlayer.ts'
import { ownMinutes } from '../player/playerOptions.ts'
import { CustomRegularTimeWidget } from '../widget/CustomRegularTimeWidget.tsx'
import { PlaybackRateSetWidget } from '../widget/PlaybackRateSetWidget.tsx'
import { RegularTimeSetWidget } from '../widget/RegularTimeSetWidget.tsx'

const longestSleep = 300

/** Offers the speeds. */
export function setPlaybackRate(context: BuildContext, player: MaterialPlayer): void {
  ChoiceDialog.showWidget(
    context,
    <PlaybackRateSetWidget
      options={player.playbackRateOptions}
      onSelected={({ key }) => player.setPlaybackRate(Number(key))}
    />,
  )
}

/** Offers to end the listening after a while. */
export function setRegularTime(context: BuildContext, player: MaterialPlayer): void {
  const choose = async (option: { key: string }) => {
    if (option.key !== ownMinutes) {
      player.setSleepTimer(option)
      return
    }
    const minutes = await CustomRegularTimeWidget.customRegularTime(context)
    if (minutes) player.startSleepTimer(Math.min(minutes, longestSleep) * 60)
  }
  ChoiceDialog.showWidget(
    context,
    <RegularTimeSetWidget
      options={player.regularTimeOptions}
      timer={player.sleepTimer}
      onSelected={option => void choose(option)}
    />,
  )
}
