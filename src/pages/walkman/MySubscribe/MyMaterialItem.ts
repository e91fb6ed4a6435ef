import { AppWidget } from '@/common/base/AppWidget.ts'
import { vlAddEventBusListen } from '@/common/base/vlAddEventBusListen.ts'
import { H5URL } from '@/common/config/H5URL.ts'
import type { JsonMap } from '@/platform/json.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import type { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import { AlbumDetailsModel } from '../model/AlbumDetailsModel.ts'
import { ListenReadMaterialList } from '../model/ListenReadMaterialList.ts'
import { MyCollectionModel } from '../model/MyCollectionModel.ts'
import { MyLikeModel } from '../model/MyLikeModel.ts'
import { openPlayPage } from '../openPlayPage.ts'
import { type MaterialMark, MaterialMarked, materialMarks } from '../play/materialMarks.ts'
import { MyItemState } from './MyItemState.tsx'

interface Kind<Row> {
  mark: MaterialMark
  path: string
  /** What the list's request calls the pupil. */
  ownerOf: (id: string | null) => JsonMap
  read: (json: unknown) => Row
  /** What the pupil has done with the materials, as every text has it. */
  word: string
  timeOf: (row: Row) => string | null
}

/** Materials on which the pupil has put a mark. They play one after the other, like an album. */
abstract class MyMaterialItem<Row extends MyCollectionModel | MyLikeModel> extends AppWidget {
  abstract readonly kind: Kind<Row>

  createState() {
    return new _MyMaterialItemState<Row>()
  }
}

export class MyCollectionItem extends MyMaterialItem<MyCollectionModel> {
  readonly kind: Kind<MyCollectionModel> = {
    mark: 'collected',
    path: '/apiv2/student/userCollection/findListenReadMaterialPage',
    ownerOf: studentId => ({ studentId }),
    read: json => MyCollectionModel.fromJson(json),
    word: '收藏',
    timeOf: ({ collectionAt }) => collectionAt,
  }
}

export class MyLikeItem extends MyMaterialItem<MyLikeModel> {
  readonly kind: Kind<MyLikeModel> = {
    mark: 'liked',
    path: '/apiv2/student/userLikes/findListenReadMaterialPage',
    ownerOf: userId => ({ userId }),
    read: json => MyLikeModel.fromJson(json),
    word: '点赞',
    timeOf: ({ likesAt }) => likesAt,
  }
}

class _MyMaterialItemState<Row extends MyCollectionModel | MyLikeModel> extends MyItemState<
  MyMaterialItem<Row>,
  Row
> {
  protected readonly shared = {
    page: H5URL.shareListenReadMaterialURL,
    text: '我正在听这个音频，感觉还不错哟~',
  }

  override initState(): void {
    super.initState()
    vlAddEventBusListen(this, MaterialMarked, 'marks', ({ mark, id, isSet }) => {
      if (mark === this.widget.kind.mark) this.follow(id, isSet)
    })
  }

  protected get emptyText(): string {
    return `还没有${this.widget.kind.word}内容哦~`
  }

  protected get cancelWord(): string {
    return `取消${this.widget.kind.word}`
  }

  protected fetchPage(page: number) {
    const { path, ownerOf, read } = this.widget.kind
    return this.requestPage(path, { ...ownerOf(this.owner), page, pageSize: this.pageSize }, read)
  }

  protected cancelRequest(row: Row): VLDioRequestTask {
    return materialMarks[this.widget.kind.mark].change(row, false)
  }

  protected contentOf(row: Row) {
    const { word, timeOf } = this.widget.kind
    const { title, playNum, duration } = row
    const text = VLString.formatTime(duration ?? 0)
    return {
      title,
      playNum,
      figure: { icon: 'assets/images/walkman/时间.png', text },
      since: { label: `${word}于`, time: timeOf(row) },
    }
  }

  protected open(row: Row): void {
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
      name: `我的${this.widget.kind.word}`,
      coverPicture: row.coverPicture,
      listenReadMaterialList: entries,
    })
    if (material) void openPlayPage(this.context, { albumDetailsModel, material, cache: false })
  }
}
