import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { vlAddEventBusListen } from '@/common/base/vlAddEventBusListen.ts'
import { EventNotification } from '@/common/events/EventNotification.ts'
import type { ModuleKey } from '@/common/report/ModuleKey.ts'
import { ChoiceDialog } from '@/common/utils/dialog/ChoiceDialog.tsx'
import { PagedState } from '@/common/widgets/list/PagedState.tsx'
import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import { KeyValue } from '@/publicModel/KeyValue.ts'
import { ListView } from '@/toolkit/ListView.tsx'
import { changeWorks } from '../changeWorks.ts'
import { ExpandDubWorksModel } from '../models/ExpandDubWorksModel.ts'
import { FilmFooter } from '../video/FilmFooter.tsx'
import { ExpandDubWorksUpdatedEventNotification } from './models/ExpandDubWorksUpdatedEventNotification.ts'
import styles from './WorksListState.module.css'

/** Some of the pupil's own dubs. */
export abstract class WorksListPage extends AppWidget {
  constructor(
    moduleKey: ModuleKey,
    /** The pupil may not dub. */
    readonly isLocked: boolean,
  ) {
    super({ moduleKey })
  }
}

const orders = { desc: '时间倒序', asc: '时间顺序' }
type Order = keyof typeof orders

/** A list of the pupil's dubs, in which several can be picked at once. */
export abstract class WorksListState<W extends WorksListPage> extends PagedState<W, ExpandDubWorksModel> {
  protected override readonly tellsEnd = 'always'
  private _order: Order = 'desc'
  private _isEditing = false
  /** The server has not answered yet. */
  private _isChanging = false

  /** As the server says it: 1 for the published ones. */
  protected abstract readonly publish: number
  protected abstract itemOf(work: ExpandDubWorksModel): ReactNode
  protected abstract open(work: ExpandDubWorksModel): void
  /** What can be done with the picked ones. */
  protected abstract actions(): ReactNode

  override initState(): void {
    super.initState()
    vlAddEventBusListen(this, EventNotification, 'DubVideo.PublishedWorks', news => {
      if (news.name === 'DubVideo.PublishedWorks') this.loadAgain()
      if (news instanceof ExpandDubWorksUpdatedEventNotification) this.takeLikes(news.worksModel)
    })
  }

  protected override get isHeld(): boolean {
    return this._isEditing
  }

  private takeLikes({ id, totalLikes }: ExpandDubWorksModel) {
    const shown = this.list.rows.find(work => work.id === id)
    if (!shown) return
    this.setState(() => {
      shown.totalLikes = totalLikes
    })
  }

  protected fetchPage(page: number) {
    const { owner: studentId, pageSize, publish } = this
    const data = { studentId, page, pageSize, orderSort: this._order, publish }
    const path = '/apiv2/student/dubWorks/selectPageByStudent'
    return this.requestPage(path, data, json => ExpandDubWorksModel.fromJson(json))
  }

  private readonly _sort = () => {
    const keys = Object.keys(orders) as Order[]
    const choices = keys.map(order => new KeyValue(orders[order], order, order === this._order))
    ChoiceDialog.showChoiceDialog(this.context, choices, index => {
      const order = keys[index]
      if (!order || order === this._order) return
      this.setState(() => {
        this._order = order
      })
      this.reload()
    })
  }

  private readonly _switchEditing = () => {
    this.setState(() => {
      this._isEditing = !this._isEditing
    })
    if (!this._isEditing) this.loadOutdated()
  }

  private _tapHandle(work: ExpandDubWorksModel) {
    if (!this._isEditing) return this.open(work)
    this.setState(() => {
      work.isPicked = !work.isPicked
    })
  }

  private get _pickedWorks(): ExpandDubWorksModel[] {
    return this.list.rows.filter(({ isPicked }) => isPicked)
  }

  protected readonly _deleteHandle = () => {
    const works = this._pickedWorks
    if (works.length === 0) return this.toast('请选择要删除的作品')
    const question = '删除作品后，作品会从排行榜和你的作品中心移除，且不可恢复，是否确定？'
    const remove = async () => {
      if (await this._change('batchRemove', works)) this.outdate()
    }
    this.showMessageDialog(question, {
      confirmButtonStyle: 'warning',
      confirmCallback: () => void remove(),
    })
  }

  protected readonly _publishHandle = async () => {
    const works = this._pickedWorks
    if (works.length === 0) return this.toast('请选择要发布的作品')
    if (await this._change('batchPublish', works))
      new EventNotification('DubVideo.PublishedWorks').fireEvent()
  }

  /** Answers whether it is done. The works have then left this list. */
  private async _change(action: Parameters<typeof changeWorks>[1], works: readonly ExpandDubWorksModel[]) {
    if (this._isChanging) return false
    this._isChanging = true
    try {
      await changeWorks(this, action, works)
    } catch (error) {
      this.tellFailure(error)
      return false
    } finally {
      this._isChanging = false
    }
    this._isEditing = false
    this.takeOut(...works)
    return true
  }

  override build(): ReactNode {
    const { _isEditing } = this
    return (
      <div className={styles.page}>
        <header className={styles.head}>
          <button type="button" onClick={this._sort}>
            {orders[this._order]}
            <img src="assets/images/public/icon_down_gray.png" alt="" />
          </button>
          {(_isEditing || this.loadDataStatus !== 'empty') && (
            <button type="button" className={_isEditing ? styles.done : ''} onClick={this._switchEditing}>
              {_isEditing ? '完成' : '编辑'}
            </button>
          )}
        </header>
        <div className={styles.list}>{super.build()}</div>
        <div className={`${styles.bar} ${_isEditing ? styles.open : ''}`} inert={!_isEditing}>
          <div className={styles.actions}>
            <FilmFooter>{this.actions()}</FilmFooter>
          </div>
        </div>
      </div>
    )
  }

  override widgetOfEmpty(): ReactNode {
    return super.widgetOfEmpty('暂无作品')
  }

  override widgetOfContent(): ReactNode {
    const { rows } = this.list
    return (
      <div className={styles.rows}>
        <ListView
          itemCount={rows.length}
          gap={ScaleEdgeInset.vlSetWidth(12)}
          itemBuilder={index => rows[index] && this._row(rows[index])}
        />
      </div>
    )
  }

  private _row(work: ExpandDubWorksModel): ReactNode {
    const { isPicked } = work
    return (
      <button
        type="button"
        className={styles.row}
        {...(this._isEditing && { 'aria-pressed': isPicked })}
        onClick={() => this._tapHandle(work)}
      >
        {this._isEditing && (
          <span className={styles.mark}>
            {isPicked && <img src="assets/images/public/icon_picked_green.png" alt="" />}
          </span>
        )}
        <span className={styles.item}>{this.itemOf(work)}</span>
      </button>
    )
  }
}
