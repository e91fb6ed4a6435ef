import type { AppWidget } from '@/common/base/AppWidget.ts'
import { H5URL } from '@/common/config/H5URL.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import type { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import { AlbumDetailsModel } from '../model/AlbumDetailsModel.ts'
import { ListenReadMaterialList } from '../model/ListenReadMaterialList.ts'
import type { MyCollectionModel } from '../model/MyCollectionModel.ts'
import type { MyLikeModel } from '../model/MyLikeModel.ts'
import { openPlayPage } from '../openPlayPage.ts'
import { type MaterialMark, materialMarks } from '../play/materialMarks.ts'
import { MyItemState } from './MyItemState.tsx'

/** Materials on which the pupil has put a mark. They play one after the other, like an album. */
export abstract class MyMaterialItemState<
  W extends AppWidget,
  R extends MyCollectionModel | MyLikeModel,
> extends MyItemState<W, R> {
  protected readonly shared = {
    page: H5URL.shareListenReadMaterialURL,
    text: '我正在听这个音频，感觉还不错哟~',
  }
  protected abstract readonly mark: MaterialMark
  protected abstract readonly albumName: string
  protected abstract sinceOf(row: R): { label: string; time: string | null }

  protected cancelRequest(row: R): VLDioRequestTask {
    return materialMarks[this.mark].change(row, false)
  }

  protected contentOf(row: R) {
    const { title, playNum, duration } = row
    const text = VLString.formatTime(duration ?? 0)
    return {
      title,
      playNum,
      figure: { icon: 'assets/images/walkman/时间.png', text },
      since: this.sinceOf(row),
    }
  }

  protected open(row: R): void {
    const entries = this.list.rows.map(({ id, title, duration, playNum }, index) =>
      Object.assign(new ListenReadMaterialList(), {
        id,
        title,
        duration,
        playNum: Math.trunc(playNum ?? 0),
        seq: index + 1,
      }),
    )
    const material = entries[this.list.rows.indexOf(row)]
    const albumDetailsModel = Object.assign(new AlbumDetailsModel(), {
      name: this.albumName,
      coverPicture: row.coverPicture,
      listenReadMaterialList: entries,
    })
    if (material) void openPlayPage(this.context, { albumDetailsModel, material, cache: false })
  }
}
