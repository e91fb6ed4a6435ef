import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { ModuleKey } from '@/common/report/ModuleKey.ts'
import { AppBarUtils } from '@/common/utils/AppBarUtils.tsx'
import { PagedState } from '@/common/widgets/list/PagedState.tsx'
import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { ListView } from '@/toolkit/ListView.tsx'
import { Scaffold } from '@/toolkit/Scaffold.tsx'
import { EventListPage } from './EventListPage.tsx'
import styles from './MyEventsPage.module.css'
import { EventsTaskModel } from './models/EventsTaskModel.ts'
import { EventCard } from './widgets/EventCard.tsx'

/** The events of the pupil's class. */
export class MyEventsPage extends AppWidget {
  createState() {
    return new MyEventsPageState()
  }
}

export class MyEventsPageState extends PagedState<MyEventsPage, EventsTaskModel> {
  /** Another class has other events. */
  protected override get owner() {
    const { id, clazzId } = UserData.loggedUserData ?? {}
    return `${id} ${clazzId}`
  }

  protected fetchPage(page: number) {
    const data = { clazzId: UserData.loggedUserData?.clazzId ?? null, page, pageSize: this.pageSize }
    return this.requestPage('/apiv2/student/activity/searchClazzPage', data, json =>
      EventsTaskModel.fromJson(json),
    )
  }

  override build(): ReactNode {
    const appBar = AppBarUtils.buildCommonAppBar(this.context, {
      titleText: '我的活动',
      textColor: 0xffffffff,
      background: 0xff199bff,
      backIcon: 'assets/images/public/icon_back_transparent_96.png',
      statusBarIconBrightness: 'light',
      onPressed: () => this.vlPop(),
    })
    return (
      <Scaffold appBar={appBar} background={0xfff2f2f2}>
        <div className={styles.page}>
          <div className={styles.banner}>
            <img src="assets/images/events/banner.png" alt="" />
          </div>
          <div className={styles.list}>{super.build()}</div>
        </div>
      </Scaffold>
    )
  }

  override widgetOfEmpty(): ReactNode {
    return (
      <div className={styles.empty}>
        <img src="assets/images/events/icon_无活动.png" alt="" />
        还没有举办过活动呢
      </div>
    )
  }

  override widgetOfContent(): ReactNode {
    const { rows } = this.list
    const open = (event: EventsTaskModel) =>
      void new EventListPage(ModuleKey.events, event).beingPush(this.context)
    return (
      <div className={styles.events}>
        <ListView
          itemCount={rows.length}
          gap={ScaleEdgeInset.vlSetWidth(15)}
          itemBuilder={index => {
            const event = rows[index]
            return event && <EventCard event={event} onTap={() => open(event)} />
          }}
        />
      </div>
    )
  }
}
