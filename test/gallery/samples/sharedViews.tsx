import { useState } from 'react'
import { Destroy } from '@/common/events/Destroy.ts'
import { EnentBusUtils } from '@/common/utils/eventbus/EnentBusUtils.ts'
import { BannerView } from '@/common/widgets/BannerView.tsx'
import { BezierTabIndicator } from '@/common/widgets/BezierTabIndicator.tsx'
import { CustomPageRoute } from '@/common/widgets/CustomPageRoute.ts'
import { HomeworkTaskSubmittedMinFinishRateAlert } from '@/common/widgets/HomeworkTaskSubmittedMinFinishRateAlert.tsx'
import { IconTextView } from '@/common/widgets/IconTextView.tsx'
import { ItemText } from '@/common/widgets/ItemText.tsx'
import { MeasureSize } from '@/common/widgets/MeasureSize.tsx'
import { PageErrorView, type PageErrorViewState } from '@/common/widgets/PageErrorView.tsx'
import { RichTextLimitedLines } from '@/common/widgets/RichTextLimitedLines.tsx'
import { SliverHeaderDelegate } from '@/common/widgets/SliverHeaderDelegate.tsx'
import { TmdTabIndicator } from '@/common/widgets/TmdTabIndicator.tsx'
import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import { CommonButtonConfig } from '@/plugins/base_ui/widgets/CommonButtonConfig.ts'
import { CustomButton } from '@/plugins/base_ui/widgets/CustomButton.tsx'
import { HomeworkTaskSubmittedResult } from '@/publicModel/HomeworkTaskSubmittedResult.ts'
import { useBuildContext } from '@/toolkit/BuildContext.ts'
import type { RouteBuilder } from '@/toolkit/Route.ts'
import { Scaffold } from '@/toolkit/Scaffold.tsx'
import { TabBar } from '@/toolkit/TabBar.tsx'
import { TabController } from '@/toolkit/TabController.ts'
import { GlobalKey } from '@/toolkit/Widget.tsx'

const long = '打开课本，跟着老师一起读。Pronunciation practice with rather long English sentences. '
const orange = 0xfff87858
const errorKey = new GlobalKey<PageErrorViewState>()

function Views() {
  const context = useBuildContext()
  const [tabs] = useState(() => new TabController(6))
  const [ranks] = useState(() => new TabController(2))
  const [said, setSaid] = useState('')
  const [size, setSize] = useState('')
  const [banners, setBanners] = useState(3)
  const show = () => {
    const result = new HomeworkTaskSubmittedResult(60, 45.5, 38)
    new HomeworkTaskSubmittedMinFinishRateAlert(result, { onClose: () => setSaid('closed') }).show(context)
  }
  const slideUp = () => {
    const page = () => <Scaffold background={0xffeffaf3}>From below</Scaffold>
    void context.navigator.push(new CustomPageRoute(page))
  }
  const reload = () => {
    setSaid('reload')
    errorKey.currentState?.startLoading()
  }
  const cards = ['#f87858', '#1dc060', '#ffa516'].map((background, index) => (
    <button
      key={background}
      type="button"
      style={{ width: '100%', height: '100%', color: '#fff', background }}
      onClick={() => setSaid(`banner ${index}`)}
    >
      Banner {index}
    </button>
  ))
  const banner = new BannerView(cards.slice(0, banners), 90, { indicatorAlignment: 'bottomRight' })
  return (
    <Scaffold
      background={0xfff6f6f6}
      appBar={
        <div style={{ padding: '30px 0 0' }}>
          <TabBar
            controller={tabs}
            tabs={['全部', '未学完', '已学完的课程', '听力', '口语', '写作练习']}
            indicator={<BezierTabIndicator borderSide={{ color: orange, width: 4 }} width={30} />}
            labelStyle={{ fontSize: 20 }}
            onTap={tab => setSaid(`tab ${tab}`)}
          />
        </div>
      }
      bottomBar={
        <output>
          {said} {size}
        </output>
      }
    >
      <div data-scroll style={{ height: '100%', overflow: 'auto' }}>
        {banner.toElement()}
        <SliverHeaderDelegate
          maxExtent={92}
          minExtent={60}
          builder={(_, shrink, over) => (
            <div data-header={shrink} style={{ height: '100%', background: over ? '#fff' : '#fdeee8' }}>
              <TabBar
                controller={ranks}
                tabs={['优秀榜', '最新发布']}
                indicator={<TmdTabIndicator borderSide={{ color: orange, width: 3 }} width={24} />}
              />
            </div>
          )}
        />
        <ItemText text="姓名" content={`林小雨 ${long}`} onTap={() => setSaid('name')} />
        <ItemText
          text="班级"
          hasIcon={false}
          bottomLeft={12}
          bottomRight={12}
          onTap={() => setSaid('class')}
        />
        <div style={{ padding: 16 }}>
          <RichTextLimitedLines
            maxLines={2}
            text={
              <span>
                <b>{long}</b>
                {long.repeat(3)}
              </span>
            }
          />
          <MeasureSize
            onChange={({ width, height }) => setSize(`${Math.round(width)}×${Math.round(height)}`)}
          >
            <IconTextView
              text={`${banners} 张`}
              topIcon="assets/images/icon_home_selected.png"
              rightIcon="assets/images/icon_right_gray_18.png"
              onTap={() => setBanners(banners === 3 ? 1 : 3)}
            />
          </MeasureSize>
          <CustomButton height={40} radius={20} borderColor={orange} onTap={show}>
            提交
          </CustomButton>
          <CustomButton height={40} onTap={slideUp}>
            打开
          </CustomButton>
          <CustomButton height={40} onTap={() => EnentBusUtils.eventBus.fire(new Destroy())}>
            停止
          </CustomButton>
        </div>
        {new PageErrorView(reload, { key: errorKey }).toElement()}
        <div style={{ height: 600 }} />
      </div>
    </Scaffold>
  )
}

export const sharedViews: RouteBuilder = () => {
  CommonButtonConfig.init(ScaleEdgeInset.vlSetWidth(44), 16)
  return <Views />
}
