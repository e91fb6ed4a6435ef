import { settings } from '@/common/config/settings.ts'
import { asMap, type JsonMap } from '@/platform/json.ts'
import { VLMap } from '@/plugins/base_kit/base/extension/VLMap.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { JsonUtils } from '@/plugins/base_kit/base/utils/JsonUtils.ts'
import { VLLog } from '@/plugins/base_kit/VLLog.ts'
import { BaseUserData } from './BaseUserData.ts'
import type { SchoolNotice } from './SchoolNotice.ts'
import { StoredUser } from './StoredUser.ts'
import type { StudyVoucherModel } from './StudyVoucherModel.ts'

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

type UserFields = Pick<UserRecord, 'id' | 'loginAccount'> &
  Partial<Pick<UserRecord, Exclude<StoredField, 'storedGradeId'> | 'lastVoucher' | 'hasNoCard'>> & {
    gradeId?: string | null
  }

const keyOf = (field: StoredField) =>
  field === 'storedGradeId' ? 'gradeId' : field === 'examineNum' ? 'examineeNum' : field

const juniorGrades = new Set(['0', '1', '2', '3', '7'])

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

/** Whoever wrote the record learns from the log why nobody is logged in. */
function refuse(field: string): null {
  VLLog.e('UserData', `A pupil's record is refused: "${field}" is missing or no text`)
  return null
}

/** A pupil, as the host stores them. */
export class UserRecord extends BaseUserData {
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
  /** Mostly as only the host can read it. Never logged, shown or part of the text of the record. */
  passWord: string | null = null
  lastVoucher: StudyVoucherModel | null = null
  /** The server has said so. A card that is merely not known keeps nobody out. */
  hasNoCard = false
  showSchoolNotice: boolean | null = null
  schoolNotice: SchoolNotice | null = null

  constructor({ id, gradeId = null, ...fields }: UserFields) {
    super(id)
    this.loginAccount = fields.loginAccount
    Object.assign(this, fields)
    this.storedGradeId = gradeId
  }

  /** Null for anything but a map with an id and a login account whose other texts are texts. */
  static fromJson<Of extends UserRecord>(this: new (fields: UserFields) => Of, json: unknown): Of | null {
    const map = asMap(json)
    if (!map) return null
    const id = VLMap.value(map, 'id', 'text')
    const loginAccount = VLMap.value(map, 'loginAccount', 'text')
    if (!VLString.isNotEmpty(id)) return refuse('id')
    if (!VLString.isNotEmpty(loginAccount)) return refuse('loginAccount')
    const user = new this({ id, loginAccount })
    for (const field of storedFields) {
      const value = readField(map, field)
      if (value === undefined) return refuse(keyOf(field))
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
    // A card that was only asked for again is no news to anybody.
    const lastVoucher = this.lastVoucher && { ...this.lastVoucher.toJson(), dateTimeMillisecondsOfRequest: 0 }
    return JSON.stringify({ ...this.toJson(), lastVoucher, passWord: undefined })
  }

  /** What is null stays as it is. The notice of the school is not copied. */
  copyWith({ head, lastVoucher }: Partial<Pick<UserRecord, 'head' | 'lastVoucher'>>): this {
    const copy: this = Object.create(Object.getPrototypeOf(this))
    return Object.assign(copy, this, {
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

  /** The host may not know yet of a card that was paid elsewhere. */
  get isExpired(): boolean {
    return this.expire === '1' && this.lastVoucher?.expireStatus !== false
  }

  /** What is locked for the pupil hangs on it. Null while nobody knows whether there is a card. */
  get cardTerm(): string | null {
    const { lastVoucher: card } = this
    if (card) return `${card.expireStatus} ${card.vipExpireDateOnlyDate}`
    return this.hasNoCard ? '' : null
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

  get shownName(): string {
    return [this.realName, this.name].find(VLString.isNotEmpty) ?? this.loginAccount
  }

  static accountNumber(user: UserRecord | null): string {
    return !user || user.isVisitorAccount ? '--------' : user.loginAccount
  }

  /** 1 for a junior high school, else 2. */
  static section(user: UserRecord | null): 1 | 2 {
    return user?.gradeId === '7' ? 1 : 2
  }

  /** What every request for a list of contents says of the pupil. */
  static paramKeys(user: UserRecord | null): ContentParams {
    const gradeTypeId = Number(user?.gradeId ?? '8')
    const provinceId = JsonUtils.tryGetInt2(user, 'provinceId') ?? 440000
    const cityId = gradeTypeId === 8 ? -1 : (JsonUtils.tryGetInt2(user, 'cityId') ?? 440100)
    const params = { gradeTypeId, gradeId: gradeTypeId, provinceId, cityId }
    return user ? { ...params, studentId: user.id } : params
  }

  /** What of a pupil the contents hang on, to compare. */
  static traitsOf(user: UserRecord | null): string {
    return JSON.stringify([UserRecord.paramKeys(user), user?.schoolId, user?.clazzId])
  }

  /** Writes the record into the host's store. Does not wait until it is there. */
  async refreshCache(): Promise<void> {
    void StoredUser.update(this.toJson())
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
}
