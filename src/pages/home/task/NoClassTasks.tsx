import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetState } from '@/common/base/AppWidgetState.ts'
import { openHostPage } from '@/common/utils/openHostPage.ts'
import { EmptyView } from '@/common/widgets/EmptyView.tsx'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { UserData } from '@/publicModel/UserData.ts'

/** Stands in place of what teachers give to their class. Whoever is in none is shown the way into one. */
export class NoClassTasks extends AppWidget {
  constructor(readonly text: string) {
    super()
  }

  createState() {
    return new NoClassTasksState()
  }
}

class NoClassTasksState extends AppWidgetState<NoClassTasks> {
  override build() {
    const { text } = this.widget
    if (VLString.isNotEmpty(UserData.loggedUserData?.clazzId)) return <EmptyView text={text} />
    const step = this.isNotLoggedIn() ? '登录' : '加入班级'
    return (
      <EmptyView
        picture="assets/images/home/no_class.png"
        text={text}
        wayOn={{ hint: `${step}后，就能看到老师布置的任务`, button: step, onTap: () => this._join() }}
      />
    )
  }

  private _join() {
    if (!this.isNotLoggedInAndShowMessage(this.context)) void openHostPage(this.context, 'account.joinClazz')
  }
}
