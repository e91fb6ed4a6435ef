import type { ReactNode } from 'react'
import { vlAddEventBusListen } from '@/common/base/vlAddEventBusListen.ts'
import { PagedState } from '@/common/widgets/list/PagedState.tsx'
import { VLTextField } from '@/common/widgets/VLTextField.tsx'
import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { FocusNode } from '@/toolkit/FocusNode.ts'
import { ListView } from '@/toolkit/ListView.tsx'
import styles from './AllCompositionPage.module.css'
import { EntryMaterialPage } from './EntryMaterialPage.tsx'
import { EventPage } from './EventPage.ts'
import { EventsWorksModel } from './models/EventsWorksModel.ts'
import { EventsWorksUpdatedEventNotification } from './models/EventsWorksUpdatedEventNotification.ts'
import { SortType } from './models/SortType.ts'
import { openWork } from './openWork.ts'
import { takeLikes } from './takeLikes.ts'
import { DubbingCompositionItem, ReadingCompositionItem } from './widgets/CompositionItems.tsx'
import { EventButton } from './widgets/EventButton.tsx'
import { EventFrame } from './widgets/EventFrame.tsx'
import { SortTypePickerDialog } from './widgets/SortTypePickerDialog.tsx'

/** All entries of an event, which pupils search and sort. */
export class AllCompositionPage extends EventPage {
  createState() {
    return new _AllCompositionPageState()
  }
}

/** A field that is left is searched a moment later, when its keyboard has gone. */
const searchDelay = 250

class _AllCompositionPageState extends PagedState<AllCompositionPage, EventsWorksModel> {
  private readonly _focusNode = new FocusNode()
  private _typedText = ''
  private _searchedName = ''
  private _sort = SortType.submitTime
  private _onlyMine = false
  private _searching: ReturnType<typeof setTimeout> | undefined

  override initState(): void {
    super.initState()
    this._focusNode.addListener(this._followFocus)
    vlAddEventBusListen(this, EventsWorksUpdatedEventNotification, 'WorksUpdate', news => {
      if (news.isLikesChanged && takeLikes(news.worksModel, this.list.rows)) this.setState()
      // It may have taken the place of one in the list.
      if (news.isSubmitted && news.eventTask.id === this.widget.eventTask.id) this.outdate()
    })
  }

  protected fetchPage(page: number) {
    const { id: userId = null, clazzId = null } = UserData.loggedUserData ?? {}
    const data = {
      studentId: this._onlyMine ? userId : '',
      realName: this._searchedName,
      sortColumn: this._sort.value,
      worksActivityId: this.widget.eventTask.id,
      userId,
      clazzId,
      page,
      pageSize: this.pageSize,
    }
    return this.requestPage('/apiv2/student/activityWorks/search', data, json =>
      EventsWorksModel.fromJson(json),
    )
  }

  private readonly _search = () => {
    clearTimeout(this._searching)
    if (!this.mounted || this._typedText === this._searchedName) return
    this._searchedName = this._typedText
    this.reload()
  }

  /** Whoever taps beside the field has typed all. */
  private readonly _followFocus = () => {
    clearTimeout(this._searching)
    if (!this._focusNode.hasFocus) this._searching = setTimeout(this._search, searchDelay)
  }

  private readonly _chooseSort = () => {
    SortTypePickerDialog.show(this.context, this._sort, SortType.members(), sort => {
      if (sort === this._sort) return
      this.setState(() => {
        this._sort = sort
      })
      this.reload()
    })
  }

  private readonly _switchMine = () => {
    this.setState(() => {
      this._onlyMine = !this._onlyMine
    })
    this.reload()
  }

  private readonly _join = () => {
    const { moduleKey, eventTask } = this.widget
    void new EntryMaterialPage(moduleKey, eventTask).beingPush(this.context)
  }

  override build(): ReactNode {
    return (
      <EventFrame title="全部作品" onBack={() => this.vlPop()}>
        <div className={styles.page}>
          {this._filters()}
          <div className={styles.list} onPointerDown={() => this.hideKeyBoard()}>
            {super.build()}
          </div>
        </div>
      </EventFrame>
    )
  }

  private _filters(): ReactNode {
    return (
      <div className={styles.filters}>
        <div className={styles.search}>
          <img src="assets/images/events/ic_search.png" alt="" />
          <VLTextField
            focusNode={this._focusNode}
            hintText="请输入学生名字"
            maxLines={1}
            textInputAction="search"
            onChanged={text => {
              this._typedText = text.trim()
            }}
            onSubmitted={this._search}
          />
        </div>
        <button type="button" className={styles.filter} onClick={this._chooseSort}>
          <img src="assets/images/events/ic_arrow_down.png" alt="" />按{this._sort.label}
        </button>
        <button
          type="button"
          className={styles.filter}
          aria-pressed={this._onlyMine}
          onClick={this._switchMine}
        >
          <img
            src={
              this._onlyMine ? 'assets/images/events/ic_eye.png' : 'assets/images/events/ic_eye_disable.png'
            }
            alt=""
          />
          只看我的
        </button>
      </div>
    )
  }

  override widgetOfEmpty(): ReactNode {
    return (
      <div className={styles.empty}>
        <img src="assets/images/events/img_no_zuopin.png" alt="" />
        暂无作品
        <div className={styles.join}>
          <EventButton text="立即参赛" onTap={this._join} />
        </div>
      </div>
    )
  }

  override widgetOfContent(): ReactNode {
    const { rows } = this.list
    const { moduleKey, eventTask } = this.widget
    const Item = eventTask.isReading ? ReadingCompositionItem : DubbingCompositionItem
    const itemOf = (work: EventsWorksModel) => (
      <Item
        work={work}
        eventTask={eventTask}
        onTap={() => openWork(this.context, moduleKey, eventTask, work)}
      />
    )
    return (
      <div className={styles.rows}>
        <ListView
          itemCount={rows.length}
          columns={eventTask.isReading ? 1 : 2}
          gap={ScaleEdgeInset.vlSetWidth(eventTask.isReading ? 10 : 11)}
          itemBuilder={index => rows[index] && itemOf(rows[index])}
        />
      </div>
    )
  }
}
