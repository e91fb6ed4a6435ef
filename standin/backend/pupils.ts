import { settings } from '../../src/common/config/settings.ts'
import { uniqueId } from '../uniqueId.ts'

/** A pupil's record as the back end sends it and the host keeps it. */
export interface Pupil {
  id: string
  loginAccount: string
  realName: string
  sessionId?: string
  [key: string]: unknown
}

const school = {
  schoolId: '501',
  schoolName: '阳光实验学校',
  provinceId: '440000',
  provinceName: '广东省',
  cityId: '440100',
  cityName: '广州市',
  schoolChange: 1,
  type: 1,
  expire: '0',
  head: null,
  passWord: '123456',
}

export const pupils: Record<
  'junior' | 'senior' | 'expired' | 'withoutCard' | 'withoutClass' | 'visitor',
  Pupil
> = {
  junior: {
    ...school,
    id: '1001',
    loginAccount: 'linxiaoyu',
    realName: '林小雨',
    phone: '13800001001',
    clazzId: '3001',
    className: '2班',
    gradeId: '1',
    gradeName: '七年级',
    cardNo: 'VM20250001',
    examineeNum: '440100250001',
  },
  senior: {
    ...school,
    id: '1002',
    loginAccount: 'wangzixuan',
    realName: '王子轩',
    phone: '13800001002',
    clazzId: '3002',
    className: '5班',
    gradeId: '4',
    gradeName: '高一',
    cardNo: 'VM20250002',
  },
  expired: {
    ...school,
    id: '1003',
    loginAccount: 'chensiqi',
    realName: '陈思琪',
    clazzId: '3001',
    className: '2班',
    gradeId: '2',
    gradeName: '八年级',
    expire: '1',
  },
  withoutCard: {
    ...school,
    id: '1005',
    loginAccount: 'ouyangruoxi',
    realName: '欧阳若曦',
    clazzId: '3001',
    className: '2班',
    gradeId: '1',
    gradeName: '七年级',
    expire: '1',
  },
  withoutClass: {
    ...school,
    id: '1004',
    loginAccount: 'zhaoyiming',
    realName: '赵一鸣',
    schoolId: null,
    schoolName: null,
    gradeId: '1',
    gradeName: '七年级',
  },
  visitor: {
    ...school,
    ...settings.visitorAccount,
    realName: '游客',
    gradeId: '1',
    gradeName: '七年级',
  },
}

/** The pupil with a new session. It names its pupil, so it outlives a restart of the back end. */
export const logIn = (pupil: Pupil): Pupil => ({ ...pupil, sessionId: `${pupil.id}-${uniqueId()}` })

export const pupilOfSession = (sessionId: string): Pupil | null =>
  Object.values(pupils).find(({ id }) => sessionId.startsWith(`${id}-`)) ?? null
