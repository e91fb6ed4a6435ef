import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AddTeaching } from '@/common/events/AddTeaching.ts'
import { AppBarUtils } from '@/common/utils/AppBarUtils.tsx'
import { EnentBusUtils } from '@/common/utils/eventbus/EnentBusUtils.ts'
import { openScreen } from '@/common/utils/openScreen.ts'
import { EmptyView } from '@/common/widgets/EmptyView.tsx'
import { RefreshedState } from '@/common/widgets/list/RefreshedState.tsx'
import { PageName } from '@/pages/enum/PageName.ts'
import { readList } from '@/plugins/base_kit/base/utils/readEntries.ts'
import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { ListView } from '@/toolkit/ListView.tsx'
import { Scaffold } from '@/toolkit/Scaffold.tsx'
import styles from './MyTeachingPage.module.css'
import { TeachingModel } from './model/TeachingModel.ts'
import { chooseTeaching, chosenTeachings } from './teachingChoice.ts'
import { MyTeachingItem } from './widgets/MyTeachingItem.tsx'

/** All teaching aids of a module, of which the pupil puts some on the tab, and those that are there already. */
export class MyTeachingPage extends AppWidget {
  constructor(readonly moduleId: string) {
    super()
  }

  override createState() {
    return new _MyTeachingPageState()
  }
}

/** How long after a tap its echo may come, in milliseconds. */
const echoTime = 400

class _MyTeachingPageState extends RefreshedState<MyTeachingPage> {
  protected override readonly pageName = PageName.myReferenceBook
  private _teachingList: readonly TeachingModel[] = []
  /** By id, since the list may be loaded anew before the host has answered. */
  private readonly _changing = new Set<string | null>()

  protected async fetchContent() {
    const { moduleId } = this.widget
    const task = new VLDioRequestTask({
      path: '/apiv2/student/module/getMyTeachingAids',
      data: { studentId: UserData.loggedUserData?.id ?? '', moduleId },
      showLoading: false,
    })
    const { data } = await this.postTask(task, { returnSuccessOnly: true })
    const offered = readList(data, json => TeachingModel.fromJson(json))
    // Only now, since the pupil may have changed it meanwhile.
    const chosen = await chosenTeachings()
    const isIn = (list: readonly TeachingModel[], { id }: TeachingModel) => list.some(each => each.id === id)
    // One that is no longer offered can still be taken off the tab.
    const teachings = [...offered, ...chosen.filter(each => !isIn(offered, each))]
    for (const teaching of teachings) teaching.isAdded = isIn(chosen, teaching)
    return () => {
      this._teachingList = teachings
      return teachings.length > 0
    }
  }

  private async _toggle(teaching: TeachingModel) {
    const { id } = teaching
    if (this._changing.has(id)) return
    this._changing.add(id)
    const isAdded = !teaching.isAdded
    const isKept = await chooseTeaching(teaching, isAdded).catch(() => false)
    // The host may keep it before the second tap of a double tap, which would take it back.
    setTimeout(() => this._changing.delete(id), isKept ? echoTime : 0)
    if (isKept) {
      EnentBusUtils.eventBus.fire(new AddTeaching())
      this.setState(() => {
        for (const each of this._teachingList) if (each.id === id) each.isAdded = isAdded
      })
    }
    this.toast(isKept ? '操作成功' : '操作失败，请重试')
  }

  private _open(teaching: TeachingModel) {
    const { id, name } = teaching
    void openScreen(
      this.context,
      async () => new (await import('./paper/PaperPage.tsx')).PaperPage(id, name, teaching),
    )
  }

  override widgetOfEmpty(): ReactNode {
    return <EmptyView text="暂无书本可添加" />
  }

  override widgetOfContent(): ReactNode {
    const { _teachingList: teachings } = this
    return (
      <div className={styles.list}>
        <ListView
          itemCount={teachings.length}
          gap={ScaleEdgeInset.vlSetWidth(10)}
          itemBuilder={index => {
            const teaching = teachings[index]
            return (
              teaching && (
                <MyTeachingItem
                  teaching={teaching}
                  onTap={() => this._open(teaching)}
                  onToggle={() => void this._toggle(teaching)}
                />
              )
            )
          }}
        />
      </div>
    )
  }

  override build(): ReactNode {
    const appBar = AppBarUtils.buildCommonAppBar(this.context, { titleText: '我的教辅' })
    return (
      <Scaffold appBar={appBar} background={0xfff6f6f9}>
        {super.build()}
      </Scaffold>
    )
  }
}
