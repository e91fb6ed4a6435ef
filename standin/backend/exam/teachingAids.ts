/** By their covers. */
const aids: [cover: string | null, name: string, expireAt?: string][] = [
  ['listen', '听说同步练 七年级上册', '2027-01-31 23:59:59'],
  ['read', '阅读天天练 七年级', '2026-12-31 23:59:59'],
  ['grammar', '语法小花园（初中通用）：从词法到句法的 120 个小练习，配答案与详细解析', '2027-08-31T00:00:00'],
  ['review', '期末总复习 七年级上册'],
  ['exam', '听说考试冲刺 广州版', '2026-06-30'],
  ['cloze', '完形与填空 七至九年级', '2027-01-31 23:59:59'],
  ['summer', '暑假作业 七年级', '2026-09-01 00:00:00'],
  ['star', '拔尖特训 八年级', '2027-01-31 23:59:59'],
  [null, '课堂小测本', '2027-01-31 23:59:59'],
  ['listen', '听说同步练 七年级下册', '2027-07-31 23:59:59'],
  ['read', '阅读天天练 八年级', '2027-07-31 23:59:59'],
  ['review', '期末总复习 七年级下册', '2027-07-31 23:59:59'],
]

/**
 * The prefix of the id matters: modulesBelow() knows teaching aids by "aid-". The number comes
 * from the position, so inserting an aid shifts the ids after it. A null cover stays null instead
 * of becoming an address, and a missing expiry date becomes null.
 */
export const teachingAids = (origin: string) =>
  aids.map(([cover, name, expireAt = null], index) => ({
    id: `aid-${index + 1}`,
    name,
    provinceId: 440000,
    cityId: 440100,
    gradeId: 7,
    seq: index + 1,
    mainPhoto: cover && `${origin}/media/aid-${cover}.webp`,
    publish: true,
    expireStatus: false,
    expireAt,
  }))
