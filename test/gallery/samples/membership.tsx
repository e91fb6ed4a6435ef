/*
 * Lists buttons that lead to the pages for study cards, orders, courses and events, and to the
 * dialogs about locks and membership. One record maps a label to its action and the component
 * renders a button per entry, so a new entry needs no extra markup. The actions share one build
 * context, and the membership check takes the user's card from UserData when it is clicked.
 */
import { hostEvents } from '@/app/hostEvents.ts'
import { VLMethodChannel } from '@/common/config/VLMethodChannel.ts'
import { ModuleKey } from '@/common/report/ModuleKey.ts'
import { MyCoursePage } from '@/pages/course/MyCoursePage.tsx'
import { MyEventsPage } from '@/pages/events/MyEventsPage.tsx'
import { MyOrderListPage } from '@/pages/profile/MyOrderListPage.tsx'
import { LockStatusAndFreeControl } from '@/pages/shop/LockStatusAndFreeControl.ts'
import { openVipListPage } from '@/pages/shop/openVipListPage.ts'
import { VipQueryPage } from '@/pages/shop/VipQueryPage.tsx'
import { VipUtils } from '@/pages/shop/VipUtils.tsx'
import { integer, jsonRecord } from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import { CommonButtonConfig } from '@/plugins/base_ui/widgets/CommonButtonConfig.ts'
import { SchoolNotice } from '@/publicModel/SchoolNotice.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { useBuildContext } from '@/toolkit/BuildContext.ts'
import type { RouteBuilder } from '@/toolkit/Route.ts'

/**
 * lockStatus is the only field declared here, so open can build a module from a bare { lockStatus:
 * 1 }. limitedByLockControlType comes with the mixin.
 */
class Module extends LockStatusAndFreeControl(jsonRecord({ lockStatus: integer })) {}

const notice = SchoolNotice.fromJson({
  title: '学校通知',
  content: '本学期的学习卡由学校统一开通，请勿重复购买。',
})

/** Where the profile tab and locked features lead. */
function Membership() {
  const context = useBuildContext()
  // Gives null both when no user is loaded and when the user has no last voucher. As a function it
  // reads the card at the time of the call, not the one from an earlier render.
  const cardOf = () => UserData.loggedUserData?.lastVoucher ?? null
  const open = (lockStatus: number) => Module.fromJson({ lockStatus }).limitedByLockControlType(context)
  const ways = {
    我的学习卡: () => void openVipListPage(context),
    会员: () => void new VipQueryPage().beingPush(context),
    我的订单: () => void new MyOrderListPage().beingPush(context),
    我的课程: () => void new MyCoursePage().beingPush(context),
    我的活动: () => void new MyEventsPage({ moduleKey: ModuleKey.events }).beingPush(context),
    'Feature for members': () =>
      void VipUtils.vipExpire(context, cardOf(), () => void openVipListPage(context)),
    'Open module': () => void open(0),
    'Locked module': () => void open(1),
    'Notice of the school': () => VipUtils.showVipDialog(context, notice),
  }
  return (
    <div style={{ padding: '60px 20px', display: 'grid', gap: 14 }}>
      {Object.entries(ways).map(([name, go]) => (
        <button key={name} type="button" onClick={go}>
          {name}
        </button>
      ))}
      {VipUtils.lock(context, cardOf())}
    </div>
  )
}

export const membership: RouteBuilder = ({ navigator }) => {
  VLMethodChannel.shared.initVLMethodChannel(hostEvents(() => navigator.canPop))
  CommonButtonConfig.init(ScaleEdgeInset.vlSetWidth(44), 16)
  // Not awaited, so the component can render before the refresh has ended.
  void UserData.refreshFromNative()
  return <Membership />
}
