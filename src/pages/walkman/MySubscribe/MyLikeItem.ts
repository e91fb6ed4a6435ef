import { AppWidget } from '@/common/base/AppWidget.ts'
import { MyLikeModel } from '../model/MyLikeModel.ts'
import { MyMaterialItemState } from './MyMaterialItemState.ts'

/** The materials that the pupil likes. */
export class MyLikeItem extends AppWidget {
  createState() {
    return new _MyLikeItemState()
  }
}

class _MyLikeItemState extends MyMaterialItemState<MyLikeItem, MyLikeModel> {
  protected readonly emptyText = '还没有点赞内容哦~'
  protected readonly cancelWord = '取消点赞'
  protected readonly albumName = '我的点赞'
  protected readonly mark = 'liked'

  protected fetchPage(page: number) {
    const path = '/apiv2/student/userLikes/findListenReadMaterialPage'
    const data = { userId: this.owner, page, pageSize: this.pageSize }
    return this.requestPage(path, data, json => MyLikeModel.fromJson(json))
  }

  protected sinceOf({ likesAt: time }: MyLikeModel) {
    return { label: '点赞于', time }
  }
}
