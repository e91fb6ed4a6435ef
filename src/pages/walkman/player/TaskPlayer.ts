import { FinishHomeworkTask } from '@/common/events/FinishHomeworkTask.ts'
import { VLAudioPlayer } from '@/common/tools/VLAudioPlayer.ts'
import { MaterialDetailModel } from '@/pages/text/model/MaterialDetailModel.ts'
import { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import type { VLDioResponse } from '@/plugins/net/core/VLDioResponse.ts'
import type { TaskBadDetailsData } from '@/publicModel/TaskBadDetailsData.ts'
import { UserData } from '@/publicModel/UserData.ts'
import type { ListenReadMaterialDetailsModel } from '../model/ListenReadMaterialDetailsModel.ts'
import { MaterialPlayer } from './MaterialPlayer.ts'

/** Plays what a homework item is about. Its sound ends with its page. */
export abstract class TaskPlayer extends MaterialPlayer<TaskBadDetailsData> {
  /** The items that the page can come to. */
  protected abstract get tasks(): readonly TaskBadDetailsData[]

  get task(): TaskBadDetailsData {
    return this.item
  }

  /** What has been loaded on this page, for the play list. */
  get loadedMaterials(): ListenReadMaterialDetailsModel[] {
    return [...this.materialDetailsCache.values()]
  }

  /** Goes to one of the loaded materials. */
  pick(index: number): void {
    const id = [...this.materialDetailsCache.keys()][index]
    const task = this.tasks.find(each => (each.id ?? '') === id)
    if (task) void this.open(task)
  }

  get title(): string {
    return this.task.name ?? ''
  }

  protected detailsRequest({ id }: TaskBadDetailsData): VLDioRequestTask {
    return new VLDioRequestTask({ path: '/apiv2/common/material/getMaterialByItemId', data: { id } })
  }

  protected readDetails(data: unknown): ListenReadMaterialDetailsModel {
    const { listenReadMaterialData, listenReadMaterialPracticeData } = MaterialDetailModel.fromJson(data)
    const details = listenReadMaterialData ?? listenReadMaterialPracticeData
    if (!details) throw new TypeError('The item has no listening material')
    return details
  }

  /** The pupil for whom it plays is still logged in. */
  protected get isOfPupil(): boolean {
    return this.userId === (UserData.loggedUserData?.id ?? null)
  }

  /** Whoever shows the item hears that answers are in. Another pupil who has logged in meanwhile may have the same one. */
  protected tellLists(taskItem: TaskBadDetailsData, isUnsure: boolean): void {
    if (this.isOfPupil) new FinishHomeworkTask({ taskItem, isUnsure }).fireEvent()
  }

  /** Nothing is sent in the name of another pupil, or of nobody. It fails, and can be tried again. */
  override postTaskResponse(task: VLDioRequestTask): Promise<VLDioResponse> {
    if (!this.isOfPupil) {
      task.cancelToken = new AbortController()
      task.cancelToken.abort('cancel')
    }
    return super.postTaskResponse(task)
  }

  override close(): void {
    super.close()
    void VLAudioPlayer.release()
  }
}
