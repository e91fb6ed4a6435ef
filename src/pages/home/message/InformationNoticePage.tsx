import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AllExamOnline } from '@/common/events/AllExamOnline.ts'
import { NoticeRead } from '@/common/events/NoticeRead.ts'
import { AppBarUtils } from '@/common/utils/AppBarUtils.tsx'
import { EnentBusUtils } from '@/common/utils/eventbus/EnentBusUtils.ts'
import { openScreen } from '@/common/utils/openScreen.ts'
import { PagedListState } from '@/common/widgets/list/PagedListState.tsx'
import { PageName } from '@/pages/enum/PageName.ts'
import { ActivityMaterialType } from '@/pages/events/models/ActivityMaterialType.ts'
import { EventsTaskModel } from '@/pages/events/models/EventsTaskModel.ts'
import { asMap, type JsonMap, readMap } from '@/platform/json.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import type { ResponseData } from '@/plugins/net/response/ResponseData.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { Scaffold } from '@/toolkit/Scaffold.tsx'
import { destinations } from '../destinations.ts'
import { AllExamOnlinePage } from '../task/exam/AllExamOnlinePage.tsx'
import { ExamOnlineModel } from '../task/exam/ExamOnlineModel.ts'
import { OpenedExam } from '../task/exam/OpenedExam.ts'
import { TaskBagDetailsPage } from '../task/TaskBagDetailsPage.tsx'
import { InformationNoticeItem } from './InformationNoticeItem.tsx'
import type { NoticeDetails } from './NoticeDetails.ts'
import { NoticeDetailsModel } from './NoticeDetailsModel.ts'

/** The pupil's messages, each of which leads to what it is about. */
export class InformationNoticePage extends AppWidget {
  createState() {
    return new _InformationNoticePageState()
  }
}

const idOf = (value: unknown): string | null => {
  const text = typeof value === 'number' ? String(value) : value
  return typeof text === 'string' && VLString.isNotEmpty(text) ? text : null
}

const service = '/apiv2/student/userNotice'

class _InformationNoticePageState extends PagedListState<InformationNoticePage, NoticeDetails> {
  protected override readonly pageName = PageName.messageHistory
  protected readonly emptyText = '暂无消息'
  protected override readonly tellsEnd = 'after pull-up'
  private readonly _openedExam = new OpenedExam()
  /** A list that the server has sent before may not know of them. */
  private readonly _readIds = new Set<string | null>()

  override initState(): void {
    super.initState()
    this._openedExam.listen(this)
  }

  /** New messages would move the one that the pupil is about to delete. */
  protected override get isHeld(): boolean {
    return this.list.rows.some(({ showDelete }) => showDelete)
  }

  protected async fetchPage(page: number): Promise<readonly (NoticeDetails | null)[]> {
    const data = { userId: this.owner ?? '', pageSize: 10, page }
    const task = new VLDioRequestTask({ path: `${service}/findList`, data, showLoading: false })
    const reply = await this.postTask(task, { returnSuccessOnly: true })
    const notices = NoticeDetailsModel.fromJson(reply.data).pageContents ?? []
    this._markRead(notices)
    return notices
  }

  /** Marks the message as read, then opens what it is about. */
  async noticeBatchRead(notice: NoticeDetails): Promise<void> {
    if (!(await this._change('batchRead', notice))) return
    this._readIds.add(notice.id)
    this._markRead([notice, ...this.list.rows])
    this.setState()
    this.readFinished(notice)
  }

  async noticeBatchDelete(notice: NoticeDetails): Promise<void> {
    if (!(await this._change('batchDelete', notice))) return
    this.takeOut(notice)
    this.loadOutdated()
    this.toast('删除消息成功')
  }

  /** The home tab counts the messages: it hears of a change also when the pupil does not wait for it. */
  private async _change(name: string, { id }: NoticeDetails): Promise<boolean> {
    const onDone = () => EnentBusUtils.eventBus.fire(new NoticeRead())
    return (await this._ask(`${service}/${name}`, { noticeIds: [id ?? ''] }, onDone)) !== null
  }

  /** Opens what a message is about. */
  readFinished(notice: NoticeDetails): void {
    this._openerOf(notice)?.()
  }

  /** Null for a message that tells all by itself, or does not say what it is about. */
  private _openerOf({ noticeCategory, extraData }: NoticeDetails): (() => void) | null {
    const data = readMap(extraData)
    if (!data) return null
    const bagId = idOf(data.bagId)
    const itemId = idOf(data.homeworkItemId)
    switch (noticeCategory) {
      case 101:
      case 107:
      case 108:
        return bagId ? () => void this.checkHomeworkBagValid(bagId) : null
      case 102:
      case 103:
      case 104:
        return itemId ? () => void this.getBagIdByItemId(itemId) : null
      case 201:
      case 202:
      case 203:
      case 204:
        return itemId ? () => void this.getMockExamById(itemId) : null
      case 205:
        return () => {
          EnentBusUtils.eventBus.fire(new AllExamOnline())
          void new AllExamOnlinePage().beingPush(this.context)
        }
      case 401:
        return () => {
          if (!this.isNotLoggedInAndShowMessage(this.context))
            void openScreen(this.context, destinations.feedbackList())
        }
      case 501:
        return bagId ? () => this._openEvent(bagId) : null
      default:
        return null
    }
  }

  /** Opens the homework unless the teacher has taken it back. */
  async checkHomeworkBagValid(bagId: string): Promise<void> {
    const reply = await this._ask('/homework/checkHomeworkBagValid', { bagId })
    if (reply) void new TaskBagDetailsPage(bagId).beingPush(this.context)
  }

  async getBagIdByItemId(itemId: string): Promise<void> {
    const reply = await this._ask('/homework/getBagIdByItemId', { itemId })
    const bagId = idOf(asMap(reply?.data)?.bagId)
    if (bagId) void new TaskBagDetailsPage(bagId).beingPush(this.context)
    else if (reply) this.toast('获取作业信息失败，请重试')
  }

  async getMockExamById(itemId: string): Promise<void> {
    const pupil = UserData.loggedUserData
    const reply = await this._ask('/homeworkExam/getMockExamById', { itemId })
    if (!reply) return
    const { isRemove, itemList } = ExamOnlineModel.fromJson(asMap(reply.data) ?? {})
    const [exam] = itemList
    if (isRemove === '1') UserData.leaveClass(pupil)
    else if (exam) void this._openedExam.open(this.context, exam)
    else this.toast('获取试题信息失败，请重试')
  }

  private _openEvent(id: string) {
    const usual = { defaultActivityMaterialType: ActivityMaterialType.video }
    const event = EventsTaskModel.fromJson({ id }, usual)
    if (event) void openScreen(this.context, destinations.event(event))
  }

  /**
   * Null when the server has not done it, or when the pupil has left or another one is there. With `onDone` it changes
   * something, which does not end with the screen.
   */
  private async _ask(path: string, data: JsonMap, onDone?: () => void): Promise<ResponseData | null> {
    const { owner } = this
    const outlivesScreen = onDone !== undefined
    const task = new VLDioRequestTask({ path, data: { ...data, userId: owner ?? '' }, outlivesScreen })
    try {
      const reply = await this.postTask(task, { returnSuccessOnly: true })
      onDone?.()
      return this.mounted && owner === this.owner ? reply : null
    } catch (error) {
      this.tellFailure(error)
      return null
    }
  }

  private _markRead(notices: readonly (NoticeDetails | null)[]) {
    for (const notice of notices) if (notice && this._readIds.has(notice.id)) notice.setRead()
  }

  override build(): ReactNode {
    const appBar = AppBarUtils.buildCommonAppBar(this.context, { titleText: '历史消息' })
    return (
      <Scaffold appBar={appBar} background={0xfff6f6f9}>
        {super.build()}
      </Scaffold>
    )
  }

  protected card(notice: NoticeDetails) {
    const toggle = () => {
      this.setState(() => {
        notice.showDelete = !notice.showDelete
      })
      this.loadOutdated()
    }
    return (
      <InformationNoticeItem
        notice={notice}
        leadsOn={this._openerOf(notice) !== null}
        onTap={() => (notice.read ? this.readFinished(notice) : void this.noticeBatchRead(notice))}
        onMore={toggle}
        onDelete={() => void this.noticeBatchDelete(notice)}
      />
    )
  }
}
