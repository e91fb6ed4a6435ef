import { VLMethodChannel } from '@/common/config/VLMethodChannel.ts'
import { runInTurn } from '@/common/utils/runInTurn.ts'
import { UserContext } from '@/plugins/base_kit/base/context/UserContext.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { FlutterVLBaseMCPlugin } from '@/plugins/base_kit/FlutterVLBaseMCPlugin.ts'
import { VLLog } from '@/plugins/base_kit/VLLog.ts'
import { AppLifecycle } from '@/toolkit/AppLifecycle.ts'
import { fetchLastCard, type LastCard } from './fetchLastCard.ts'
import { StoredUser } from './StoredUser.ts'
import { StudyVoucherModel } from './StudyVoucherModel.ts'
import { UserRecord } from './UserRecord.ts'
import { VLAppContext } from './VLAppContext.ts'

const tag = 'UserData'

const logFailure = (error: unknown) => VLLog.e(tag, String(error))

/** The server knows the session no more: the pupil has to log in again. */
function endSession(): void {
  UserData.refreshLoggedUserData(null)
  void FlutterVLBaseMCPlugin.shared.toast('请重新登陆')
  VLMethodChannel.shared.nativePage('account.exit', { isReLogin: true }).catch(logFailure)
}

/** The study card that is known, from memory or from the host's store. */
const knownCard = async (): Promise<StudyVoucherModel | null> =>
  UserData.loggedUserData?.lastVoucher ?? StudyVoucherModel.readCache().catch(() => null)

/** The pupil who is logged in: how they come and go, and what the server knows of their study card. */
export class UserData extends UserRecord {
  /** The pupil who is logged in. */
  static get loggedUserData(): UserData | null {
    const user = UserContext.shared.userData
    return user instanceof UserData ? user : null
  }

  /** Logs the pupil in, or out when there is none: their session goes into every later request. */
  static refreshLoggedUserData(user: UserData | null): void {
    UserContext.shared.userData = user
    const context = VLAppContext.shared
    context.refreshSession()
    context.onSessionEnded = endSession
    context.setRunningEnvironment()
  }

  /**
   * The server has told the pupil, as they were when it was asked, that they are no longer in their class. Who has
   * joined another one meanwhile stays there.
   */
  static leaveClass(asked: UserData | null): void {
    const pupil = UserData.loggedUserData
    if (pupil?.id === asked?.id && pupil?.clazzId === asked?.clazzId) pupil?.refreshDataWhenRemoveClazzMsg()
  }

  /** For a pupil who has left their class. */
  refreshDataWhenRemoveClazzMsg(): void {
    this.removeClazzMsg()
    UserData.refreshLoggedUserData(this)
    void this.refreshCache()
    UserContext.shared.sendUserDataChange(this)
  }

  /**
   * Logs in whoever the host's store names. A study card that is missing or old is fetched meanwhile: the first
   * screen does not wait for the network. One call runs after the other, so that the newest record stays.
   */
  static refreshFromNative(): Promise<UserData | null> {
    return runInTurn('refreshFromNative', UserData.readFromNative)
  }

  private static async readFromNative(): Promise<UserData | null> {
    // Asked all at once: the first screen waits for the answers.
    const [answer, known] = await Promise.all([
      StoredUser.read(),
      knownCard(),
      VLAppContext.shared.refreshContext(),
    ])
    // A host that fails has not said that nobody is logged in.
    const stored = answer === undefined ? await StoredUser.read() : answer
    const before = UserData.loggedUserData
    if (stored === undefined) return before
    const user = UserData.fromJson(stored)
    // A newer one may have come while the host was asked.
    const latest = (before?.id === user?.id && before?.lastVoucher) || known
    const card = user && latest?.studentId === user.id ? latest : null
    if (user) {
      user.lastVoucher = card
      user.hasNoCard = !card && before?.id === user.id && before.hasNoCard
    }
    UserData.refreshLoggedUserData(user)
    if (user && !card?.isFresh) void UserData.refreshVoucherOfLastCard(user)
    return user
  }

  /** Null when the pupil has no card, or when the server gave no answer: then all that is known of one stays. */
  static async refreshVoucherOfLastCard(
    user: UserData | null = UserData.loggedUserData,
  ): Promise<StudyVoucherModel | null> {
    return (await UserData.askForLastCard(user))?.card ?? null
  }

  /** The question that is under way, and whose card it is about. */
  private static asking: { session: string; answer: Promise<LastCard | null> } | null = null

  /**
   * The same, but tells a pupil without a card from a server that gave no answer, which is null. Several who ask at
   * once, as at the start, share one request, but for whoever has to know how things stand now.
   */
  static askForLastCard(
    user: UserData | null = UserData.loggedUserData,
    { isShared = true } = {},
  ): Promise<LastCard | null> {
    const session = `${user?.id} ${user?.sessionId}`
    if (isShared && UserData.asking?.session === session) return UserData.asking.answer
    const forget = () => {
      if (UserData.asking?.answer === answer) UserData.asking = null
    }
    const answer = UserData.fetchAndStoreCard(user).finally(() => {
      away.unsubscribe()
      forget()
    })
    UserData.asking = { session, answer }
    // A parent may pay meanwhile, so the return to the app asks anew.
    const away = AppLifecycle.changes.subscribe(state => state === 'paused' && forget())
    return answer
  }

  private static async fetchAndStoreCard(owner: UserData | null): Promise<LastCard | null> {
    if (!VLString.isNotEmpty(owner?.id)) {
      VLLog.d(tag, '无用户信息，无法更新最近学习卡数据(getLatestCard)')
      return null
    }
    const answer = await fetchLastCard(owner.id, owner.schoolId)
    const logged = UserData.loggedUserData
    // The pupil may have logged out, or another one in, while the request ran.
    if (!answer || logged?.id !== owner.id) return null
    const { card, ...notice } = answer
    FlutterVLBaseMCPlugin.cacheSet('lastVoucher', card?.toJson()).catch(logFailure)
    const user = Object.assign(logged.copyWith({ lastVoucher: card }), notice)
    user.hasNoCard = !user.lastVoucher
    UserContext.shared.userData = user
    // The text of the record does not tell of it.
    if (user.hasNoCard && !logged.hasNoCard) UserContext.shared.sendUserDataChange(user)
    const isOwn = card && (!VLString.isNotEmpty(card.studentId) || card.studentId === user.id)
    if (isOwn) card.studentId = user.id
    await StudyVoucherModel.updateCache({ voucher: isOwn ? card : null }).catch(logFailure)
    return answer
  }
}
