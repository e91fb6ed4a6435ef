import { AppWidget } from '@/common/base/AppWidget.ts'
import { vlAddEventBusListen } from '@/common/base/vlAddEventBusListen.ts'
import { H5URL } from '@/common/config/H5URL.ts'
import { WalkManAddSubscribeNum } from '@/common/events/WalkManAddSubscribeNum.ts'
import { EnentBusUtils } from '@/common/utils/eventbus/EnentBusUtils.ts'
import { StringUtils } from '@/common/utils/StringUtils.ts'
import { AlbumDetailsPage } from '../AlbumDetailsPage.tsx'
import { subscribeRequest } from '../albumRequests.ts'
import { MySubscribeModel } from '../model/MySubscribeModel.ts'
import { MyItemState } from './MyItemState.tsx'

/** The albums that the pupil has subscribed to. */
export class MySubscribeItem extends AppWidget {
  createState() {
    return new _MySubscribeItemState()
  }
}

class _MySubscribeItemState extends MyItemState<MySubscribeItem, MySubscribeModel> {
  protected readonly emptyText = '还没有订阅内容哦~'
  protected readonly cancelWord = '取消订阅'
  protected readonly shared = { page: H5URL.shareAlbumURL, text: '我正在听这个专辑，感觉还不错哟~' }

  override initState(): void {
    super.initState()
    vlAddEventBusListen(this, WalkManAddSubscribeNum, 'subscribers', ({ change, id }) =>
      this.follow(id, change > 0),
    )
  }

  protected fetchPage(page: number) {
    const path = '/apiv2/student/subscribe/findListenReadAlbumPage'
    const data = { userId: this.owner, page, pageSize: this.pageSize }
    return this.requestPage(path, data, json => MySubscribeModel.fromJson(json))
  }

  protected cancelRequest({ id }: MySubscribeModel) {
    return subscribeRequest(id, false)
  }

  protected override didCancel({ id }: MySubscribeModel): void {
    EnentBusUtils.eventBus.fire(new WalkManAddSubscribeNum(-1, id ?? ''))
  }

  protected contentOf({ name: title, playNum, subscribeNum, subscribeAt: time }: MySubscribeModel) {
    const text = StringUtils.unitConversion(Math.trunc(subscribeNum ?? 0))
    return {
      title,
      playNum,
      figure: { icon: 'assets/images/walkman/订阅数.png', text },
      since: { label: '订阅于', time },
    }
  }

  protected open({ id }: MySubscribeModel): void {
    void new AlbumDetailsPage(id ?? '').beingPush(this.context)
  }
}
