import { useState } from 'react'
import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import { AppCommonButton } from '@/plugins/base_ui/widgets/AppCommonButton.tsx'
import { CommonButtonConfig } from '@/plugins/base_ui/widgets/CommonButtonConfig.ts'
import { CustomButton } from '@/plugins/base_ui/widgets/CustomButton.tsx'
import type { RouteBuilder } from '@/toolkit/Route.ts'

function Buttons() {
  const [taps, setTaps] = useState(0)
  const tap = () => setTaps(count => count + 1)
  return (
    <div style={{ padding: '60px 20px', display: 'grid', gap: 12 }}>
      <AppCommonButton onTap={tap} text="确认" />
      <AppCommonButton onTap={tap} text="取消" buttonStyle="cancel" />
      <AppCommonButton onTap={tap} text="删除" buttonStyle="warning" downColor={0xff1dc060} />
      <AppCommonButton onTap={tap} text="不可用" enable={false} />
      <AppCommonButton onTap={tap} text="高度为零" height={0} />
      <AppCommonButton onTap={tap} text="很长的按钮文字也要放得下 a rather long label on one button" />
      <AppCommonButton onTap={tap} child={<i>child</i>} text="hidden" margin={ScaleEdgeInset.all(10)} />
      <CustomButton width={120} height={40} radius={8} color={0xffffe6e6} onTap={tap}>
        自定义
      </CustomButton>
      <output>{taps}</output>
    </div>
  )
}

/** As they are before the module sets its own looks. */
export const plainButtons: RouteBuilder = () => <Buttons />

export const buttons: RouteBuilder = () => {
  CommonButtonConfig.init(ScaleEdgeInset.vlSetWidth(44), 16)
  return <Buttons />
}
