import { AppWidget } from '@/common/base/AppWidget.ts'
import { MyCollectionModel } from '../model/MyCollectionModel.ts'
import { MyMaterialItemState } from './MyMaterialItemState.ts'

/** The materials that the pupil has collected. */
export class MyCollectionItem extends AppWidget {
  createState() {
    return new _MyCollectionItemState()
  }
}

class _MyCollectionItemState extends MyMaterialItemState<MyCollectionItem, MyCollectionModel> {
  protected readonly emptyText = '还没有收藏内容哦~'
  protected readonly cancelWord = '取消收藏'
  protected readonly albumName = '我的收藏'
  protected readonly mark = 'collected'

  protected fetchPage(page: number) {
    const path = '/apiv2/student/userCollection/findListenReadMaterialPage'
    const data = { studentId: this.owner, page, pageSize: this.pageSize }
    return this.requestPage(path, data, json => MyCollectionModel.fromJson(json))
  }

  protected sinceOf({ collectionAt: time }: MyCollectionModel) {
    return { label: '收藏于', time }
  }
}
