import { HomeworkPlayer } from '../player/HomeworkPlayer.ts'
import { TaskPageState } from './TaskPageState.tsx'

const unsaved = '上传答案失败，请重试'

/** Listening as homework, one item after the other. */
export class HomeworkPageState extends TaskPageState<HomeworkPlayer> {
  protected createPlayer(): HomeworkPlayer {
    const { task, taskList } = this.choice
    return new HomeworkPlayer(task, taskList, {
      onAllDone: () => this._leave(),
      askToRetry: () => this._askToRetry(),
    })
  }

  /** Also from under a sheet or the film that fills the screen. */
  private _leave() {
    if (!this.mounted) return
    const { navigator, route } = this.context
    if (route) navigator.removePage(route)
  }

  private _askToRetry(): Promise<boolean> {
    if (!this.isOpen) {
      this.toast(unsaved)
      return Promise.resolve(false)
    }
    return new Promise(resolve =>
      this.showMessageDialog(unsaved, {
        onWillPop: false,
        confirmCallback: () => resolve(true),
        cancelCallback: () => resolve(false),
      }),
    )
  }
}
