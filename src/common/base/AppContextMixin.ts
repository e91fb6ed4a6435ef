import { openHostPage } from '@/common/utils/openHostPage.ts'
import { MessageDialog } from '@/plugins/base_ui/widgets/MessageDialog.tsx'
import { UserData } from '@/publicModel/UserData.ts'
import type { BuildContext } from '@/toolkit/BuildContext.ts'
import type { Constructor } from '@/toolkit/mixin.ts'

interface OfUser {
  /** The logged-in pupil when not given. */
  user?: UserData | null
}

/** Keeps what needs an account from visitors, and offers them the login. */
export function AppContextMixin<T extends Constructor>(Base: T) {
  abstract class WithAppContext extends Base {
    isNotLoggedIn({ user = UserData.loggedUserData }: OfUser = {}): boolean {
      return !user || user.isVisitorAccount
    }

    isNotLoggedInAndShowMessage(context: BuildContext, ofUser: OfUser = {}): boolean {
      const answer = this.isNotLoggedIn(ofUser)
      if (answer) this.showMessageOfNotLoggedIn(context)
      return answer
    }

    showMessageOfNotLoggedIn(context: BuildContext): void {
      MessageDialog.showMessageDialog(context, '您现在是游客身份，请登录后再使用此功能。', {
        confirmText: '去登录',
        confirmCallback: () => void openHostPage(context, 'account.exit'),
      })
    }
  }
  return WithAppContext
}
