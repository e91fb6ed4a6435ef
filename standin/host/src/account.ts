import { logIn, type Pupil, pupils } from '../../backend/pupils.ts'
import type { HostBridge } from './HostBridge.ts'
import type { PageAction, Phone } from './Phone.ts'
import { becomePupil, userKey } from './samplePupil.ts'
import { store } from './store.ts'

/** What the pupil can change on the host's account pages. */
const changes: Record<string, Record<string, Partial<Pupil>>> = {
  'account.joinClazz': {
    'Join 七年级2班': { schoolId: '501', schoolName: '阳光实验学校', clazzId: '3001', className: '2班' },
    'Join 高一5班': { schoolId: '501', schoolName: '阳光实验学校', clazzId: '3002', className: '5班' },
  },
  'account.bindPhone': { 'Bind 13900001234': { phone: '13900001234' } },
  'account.changePhone': { 'Change to 13900005678': { phone: '13900005678' } },
  'account.gradeAndLocation': {
    '八年级, 广州': { gradeId: '2', gradeName: '八年级', cityId: '440100', cityName: '广州市' },
    '高二, 广东': { gradeId: '5', gradeName: '高二' },
    '七年级, 深圳': { gradeId: '1', gradeName: '七年级', cityId: '440300', cityName: '深圳市' },
  },
  'account.changeSchool': {
    'Change to 海滨中学': { schoolId: '502', schoolName: '海滨中学', clazzId: null, className: null },
  },
  'exam.bindNum': { 'Bind 440100250001': { examineeNum: '440100250001' } },
}

export class Account {
  constructor(
    private readonly bridge: HostBridge,
    private readonly phone: Phone,
  ) {}

  /** The buttons of a page that changes the pupil; none for any other page. */
  actionsOf(page: string): PageAction[] {
    if (page === 'account.exit') return this.logInActions(pupil => void becomePupil(this.bridge, pupil))
    return Object.entries(changes[page] ?? {}).map(([label, change]) => ({
      label,
      run: () => {
        store.set(userKey, { ...Object(store.get(userKey)), ...change })
        void this.tell('userDataChanged', { event: page })
      },
    }))
  }

  /** The log-in page for a further account. */
  addAccount(): void {
    const add = (pupil: Pupil) => void becomePupil(this.bridge, pupil)
    void this.phone.showNativePage('login', null, this.logInActions(add))
  }

  private logInActions(use: (pupil: Pupil) => void): PageAction[] {
    return Object.values(pupils).map(pupil => ({
      label: `${pupil.realName} (${pupil.loginAccount})`,
      run: () => use(logIn(pupil)),
    }))
  }

  private tell(method: string, args: unknown) {
    return this.bridge.tell('velmoStudent.Method', method, args)
  }
}
