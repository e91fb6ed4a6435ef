import { settings } from '@/common/config/settings.ts'
import { VLMethodChannel } from '@/common/config/VLMethodChannel.ts'
import { runInTurn } from '@/common/utils/runInTurn.ts'
import { asMap, type JsonMap } from '@/platform/json.ts'
import { UserContext } from '@/plugins/base_kit/base/context/UserContext.ts'
import { VLMap } from '@/plugins/base_kit/base/extension/VLMap.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { JsonUtils } from '@/plugins/base_kit/base/utils/JsonUtils.ts'
import { FlutterVLBaseMCPlugin } from '@/plugins/base_kit/FlutterVLBaseMCPlugin.ts'
import { VLLog } from '@/plugins/base_kit/VLLog.ts'
import { BaseUserData } from './BaseUserData.ts'
import { fetchLastCard, type LastCard } from './fetchLastCard.ts'
import type { SchoolNotice } from './SchoolNotice.ts'
import { StoredUser } from './StoredUser.ts'
import { StudyVoucherModel } from './StudyVoucherModel.ts'
import { VLAppContext } from './VLAppContext.ts'

/** What the host keeps of a pupil, in the order in which it is written. */
const storedFields = [
  'id',
  'loginAccount',
  'sessionId',
  'expire',
  'schoolId',
  'realName',
  'brief',
  'schoolName',
  'name',
  'type',
  'schoolChange',
  'provinceName',
  'storedGradeId',
  'provinceId',
  'clazzId',
  'cityId',
  'head',
  'phone',
  'className',
  'gradeName',
  'expireAt',
  'cardNo',
  'cityName',
  'examineNum',
  'passWord',
] as const

type StoredField = (typeof storedFields)[number]

type UserFields = Pick<UserData, 'id' | 'loginAccount'> &
  Partial<Pick<UserData, Exclude<StoredField, 'storedGradeId'> | 'lastVoucher'>> & {
    gradeId?: string | null
  }

const keyOf = (field: StoredField) =>
  field === 'storedGradeId' ? 'gradeId' : field === 'examineNum' ? 'examineeNum' : field

const juniorGrades = new Set(['0', '1', '2', '3', '7'])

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

interface ContentParams {
  gradeTypeId: number
  gradeId: number
  provinceId: number
  cityId: number
  studentId?: string
}

/** Undefined for a value of the wrong type. */
function readField(map: JsonMap, field: StoredField): string | number | null | undefined {
  if (field === 'type' || field === 'schoolChange') return VLMap.value(map, field, 'int')
  const value = map[keyOf(field)] ?? null
  return value === null || typeof value === 'string' ? value : undefined
}

/** The logged-in pupil, as the host stores it. */
export class UserData extends BaseUserData {
  readonly loginAccount: string
  /** "1" once the membership has run out. */
  expire: string | null = null
  realName: string | null = null
  brief: string | null = null
  schoolName: string | null = null
  name: string | null = null
  type: number | null = null
  schoolChange: number | null = null
  provinceName: string | null = null
  storedGradeId: string | null = null
  provinceId: string | null = null
  clazzId: string | null = null
  cityId: string | null = null
  head: string | null = null
  phone: string | null = null
  className: string | null = null
  gradeName: string | null = null
  expireAt: string | null = null
  cardNo: string | null = null
  cityName: string | null = null
  /** The number under which the pupil sits exams in a computer room. */
  examineNum: string | null = null
  /** In plain form in memory only. Never logged, shown or part of the text of the record. */
  passWord: string | null = null
  lastVoucher: StudyVoucherModel | null = null
  showSchoolNotice: boolean | null = null
  schoolNotice: SchoolNotice | null = null

  constructor({ id, gradeId = null, ...fields }: UserFields) {
    super(id)
    this.loginAccount = fields.loginAccount
    Object.assign(this, fields)
    this.storedGradeId = gradeId
  }

  /** Null for anything but a map with an id and a login account whose other texts are texts. */
  static fromJson(json: unknown): UserData | null {
    const map = asMap(json)
    const id = map && VLMap.value(map, 'id', 'text')
    const loginAccount = map && VLMap.value(map, 'loginAccount', 'text')
    if (!map || !VLString.isNotEmpty(id) || !VLString.isNotEmpty(loginAccount)) return null
    const user = new UserData({ id, loginAccount })
    for (const field of storedFields) {
      const value = readField(map, field)
      if (value === undefined) return null
      Reflect.set(user, field, value)
    }
    return user
  }

  toJson(): JsonMap {
    const entries = storedFields.map(field => [keyOf(field), this[field]])
    const card = this.lastVoucher ? { lastVoucher: this.lastVoucher.toJson() } : {}
    return { ...Object.fromEntries(entries), ...card }
  }

  override toString(): string {
    return JSON.stringify({ ...this.toJson(), passWord: undefined })
  }

  /** What is null stays as it is. The notice of the school is not copied. */
  copyWith({ head, lastVoucher }: Partial<Pick<UserData, 'head' | 'lastVoucher'>>): UserData {
    const copy = new UserData({ ...this, gradeId: this.storedGradeId })
    return Object.assign(copy, {
      head: head ?? this.head,
      lastVoucher: lastVoucher ?? this.lastVoucher,
      showSchoolNotice: null,
      schoolNotice: null,
    })
  }

  /** The type of the grade: "7" for a junior high school, "8" for a senior one. */
  get gradeId(): '7' | '8' {
    return this.storedGradeId !== null && juniorGrades.has(this.storedGradeId) ? '7' : '8'
  }

  get isExpired(): boolean {
    return this.expire === '1'
  }

  get allowChangeSchool(): boolean {
    return this.schoolChange === 1
  }

  get location(): string {
    return this.gradeId === '8' ? `${this.provinceName ?? ''}高中` : `${this.cityName ?? ''}初中`
  }

  get isReviewAccount(): boolean {
    return settings.reviewAccountIds.includes(this.id)
  }

  get isVisitorAccount(): boolean {
    const { id, loginAccount } = settings.visitorAccount
    return this.id === id || this.loginAccount === loginAccount
  }

  /** The pupil who is logged in. */
  static get loggedUserData(): UserData | null {
    const user = UserContext.shared.userData
    return user instanceof UserData ? user : null
  }

  static accountNumber(user: UserData | null): string {
    return !user || user.isVisitorAccount ? '--------' : user.loginAccount
  }

  /** 1 for a junior high school, else 2. */
  static section(user: UserData | null): 1 | 2 {
    return user?.gradeId === '7' ? 1 : 2
  }

  /** What every request for a list of contents says of the pupil. */
  static paramKeys(user: UserData | null): ContentParams {
    const gradeTypeId = Number(user?.gradeId ?? '8')
    const provinceId = JsonUtils.tryGetInt2(user, 'provinceId') ?? 440000
    const cityId = gradeTypeId === 8 ? -1 : (JsonUtils.tryGetInt2(user, 'cityId') ?? 440100)
    const params = { gradeTypeId, gradeId: gradeTypeId, provinceId, cityId }
    return user ? { ...params, studentId: user.id } : params
  }

  /** Logs the pupil in, or out when there is none: their session goes into every later request. */
  static refreshLoggedUserData(user: UserData | null): void {
    UserContext.shared.userData = user
    const context = VLAppContext.shared
    context.refreshSession()
    context.onSessionEnded = endSession
    context.setRunningEnvironment()
  }

  /** Writes the record into the host's store. Does not wait until it is there. */
  refreshCache(): Promise<void> {
    return StoredUser.write(this.toJson())
  }

  /** Takes class and school off the record. False when there was no class. */
  removeClazzMsg(): boolean {
    if (!VLString.isNotEmpty(this.clazzId)) return false
    this.clazzId = null
    this.className = null
    this.schoolId = null
    this.schoolName = null
    return true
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
    const [stored, known] = await Promise.all([
      StoredUser.read(),
      knownCard(),
      VLAppContext.shared.refreshContext(),
    ])
    // A host that fails has not said that nobody is logged in.
    if (stored === undefined) return UserData.loggedUserData
    const user = UserData.fromJson(stored)
    const card = user && known?.studentId === user.id ? known : null
    if (user) user.lastVoucher = card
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
   * once, as at the start, share one request.
   */
  static askForLastCard(user: UserData | null = UserData.loggedUserData): Promise<LastCard | null> {
    const session = `${user?.id} ${user?.sessionId}`
    if (UserData.asking?.session === session) return UserData.asking.answer
    const answer = UserData.fetchAndStoreCard(user).finally(() => {
      if (UserData.asking?.answer === answer) UserData.asking = null
    })
    UserData.asking = { session, answer }
    return answer
  }

  private static async fetchAndStoreCard(user: UserData | null): Promise<LastCard | null> {
    if (!VLString.isNotEmpty(user?.id)) {
      VLLog.d(tag, '无用户信息，无法更新最近学习卡数据(getLatestCard)')
      return null
    }
    const answer = await fetchLastCard(user.id, user.schoolId)
    const logged = UserData.loggedUserData
    // The pupil may have logged out, or another one in, while the request ran.
    if (!answer || logged?.id !== user.id) return null
    const { card, ...notice } = answer
    FlutterVLBaseMCPlugin.cacheSet('lastVoucher', card?.toJson()).catch(logFailure)
    UserContext.shared.userData = Object.assign(logged.copyWith({ lastVoucher: card }), notice)
    const isOwn = card && (!VLString.isNotEmpty(card.studentId) || card.studentId === user.id)
    if (isOwn) card.studentId = user.id
    await StudyVoucherModel.updateCache({ voucher: isOwn ? card : null }).catch(logFailure)
    return answer
  }
}
