import { VLAudioPlayer } from '@/common/tools/VLAudioPlayer.ts'
import { MaterialDetailModel } from '@/pages/text/model/MaterialDetailModel.ts'
import { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import type { TaskBadDetailsData } from '@/publicModel/TaskBadDetailsData.ts'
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

  override close(): void {
    super.close()
    void VLAudioPlayer.release()
  }
}
