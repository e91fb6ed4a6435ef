import { asMap, type JsonMap } from '@/platform/json.ts'
import { VLMap } from '@/plugins/base_kit/base/extension/VLMap.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { JsonUtils } from '@/plugins/base_kit/base/utils/JsonUtils.ts'
import { FlutterVLBaseMCPlugin } from '@/plugins/base_kit/FlutterVLBaseMCPlugin.ts'
import { SchoolNotice } from './SchoolNotice.ts'

const cacheKey = 'LastStudyVoucher'
const lifetime = 5 * 60_000

/** The pupil's study card. */
export class StudyVoucherModel {
  studentId: string | null = null
  vipExpireDate: string | null = null
  /** False while the card is valid; true or null once it is not. */
  expireStatus: boolean | null = null
  experienceType: boolean | null = null
  productName: string | null = null
  productShortName: string | null = null
  voucherStatus: unknown = null
  productScope: unknown = null
  productPhoto: string | null = null
  productRemark: string | null = null
  schoolNotice: SchoolNotice | null = null
  showSchoolNotice: boolean | null = null
  /** When the card was fetched. */
  dateTimeMillisecondsOfRequest: number | null = null

  constructor(
    readonly id: string,
    readonly voucherCode: string,
    readonly productType: number,
  ) {}

  static fromJson(json: unknown): StudyVoucherModel | null {
    const map = asMap(json)
    if (!map) return null
    const text = (key: string) => VLMap.value(map, key, 'text')
    const id = text('id')
    const code = text('voucherCode')
    const { productType, dateTimeMillisecondsOfRequest: requested } = map
    if (!VLString.isNotEmpty(id) || !VLString.isNotEmpty(code)) return null
    if (typeof productType !== 'number' || !Number.isInteger(productType)) return null
    const card = new StudyVoucherModel(id, code, productType)
    card.studentId = text('studentId')
    card.vipExpireDate = text('vipExpireDate')
    card.expireStatus = JsonUtils.tryGetBool(map, 'expireStatus')
    card.experienceType = JsonUtils.tryGetBool(map, 'experienceType')
    card.productName = text('productName')
    card.productShortName = text('productShortName')
    card.voucherStatus = map.voucherStatus ?? null
    card.productScope = map.productScope ?? null
    card.productPhoto = text('productPhoto')
    card.productRemark = text('productRemark')
    card.schoolNotice = SchoolNotice.fromJson(map.schoolNotice)
    card.showSchoolNotice = JsonUtils.tryGetBool(map, 'showSchoolNotice')
    card.dateTimeMillisecondsOfRequest = typeof requested === 'number' ? requested : Date.now()
    return card
  }

  toJson(): JsonMap {
    return {
      id: this.id,
      studentId: this.studentId,
      voucherCode: this.voucherCode,
      productType: this.productType,
      vipExpireDate: this.vipExpireDate,
      expireStatus: this.expireStatus,
      experienceType: this.experienceType,
      productName: this.productName,
      productShortName: this.productShortName,
      voucherStatus: this.voucherStatus,
      productScope: this.productScope,
      productPhoto: this.productPhoto,
      productRemark: this.productRemark,
      schoolNotice: this.schoolNotice?.toJson() ?? null,
      showSchoolNotice: this.showSchoolNotice,
      dateTimeMillisecondsOfRequest: this.dateTimeMillisecondsOfRequest,
    }
  }

  get dateTimeOfRequest(): Date | null {
    const time = this.dateTimeMillisecondsOfRequest
    return time === null ? null : new Date(time)
  }

  /** Whether the server need not be asked again yet. */
  get isFresh(): boolean {
    const time = this.dateTimeMillisecondsOfRequest
    // Either way: a phone whose clock was put back has a card from the future.
    return time !== null && Math.abs(Date.now() - time) < lifetime
  }

  /** The day on which the card ends, without its time. */
  get vipExpireDateOnlyDate(): string {
    return this.vipExpireDate?.split(/[ T]/)[0] ?? ''
  }

  /** The card that the host keeps of the pupil who had one last. */
  static async readCache(): Promise<StudyVoucherModel | null> {
    return StudyVoucherModel.fromJson(await FlutterVLBaseMCPlugin.cacheGet(cacheKey, 'map'))
  }

  static async updateCache({ voucher }: { voucher?: StudyVoucherModel | null } = {}): Promise<void> {
    await FlutterVLBaseMCPlugin.cacheSet(cacheKey, voucher?.toJson())
  }
}
