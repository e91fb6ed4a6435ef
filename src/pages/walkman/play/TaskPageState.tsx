import { ChoiceDialog } from '@/common/utils/dialog/ChoiceDialog.tsx'
import type { TaskPlayer } from '../player/TaskPlayer.ts'
import type { TaskChoice } from '../WalkManPlayPag.ts'
import { PlayPageState } from './PlayPageState.tsx'
import { SheetOfMaterials } from './SheetOfMaterials.tsx'

/** Listening for the teacher. The sound ends with the page. */
export abstract class TaskPageState<P extends TaskPlayer> extends PlayPageState<P> {
  constructor(protected readonly choice: TaskChoice) {
    super()
  }

  override initState(): void {
    super.initState()
    void this.player.open(this.choice.task)
  }

  protected leavePlayer(): void {
    this.player.close()
  }

  protected openPlayList(): void {
    const { player } = this
    ChoiceDialog.showWidget(
      this.context,
      <SheetOfMaterials
        materialDetailsList={player.loadedMaterials}
        callBack={index => player.pick(index)}
      />,
    )
  }
}
