import { useState } from 'react'
import { CustomRatingBar } from '@/common/widgets/CustomRatingBar.tsx'
import { CustomSwitch } from '@/common/widgets/CustomSwitch.tsx'
import { LineSliderWidget } from '@/common/widgets/LineSliderWidget.tsx'
import { CustomProcessLine } from '@/common/widgets/question/CustomProcessLine.tsx'
import { VLCustomSwitch } from '@/common/widgets/VLCustomSwitch.tsx'
import { VLImageAnimation } from '@/common/widgets/VLImageAnimation.tsx'
import { VLTextField } from '@/common/widgets/VLTextField.tsx'
import { BasePageView } from '@/plugins/base_ui/widgets/BasePageView.tsx'
import { PageController } from '@/plugins/base_ui/widgets/PageController.ts'
import type { RouteBuilder } from '@/toolkit/Route.ts'
import { ScreenMetrics } from '@/toolkit/ScreenMetrics.ts'
import styles from './speech.module.css'

function Meters() {
  const [isOn, turn] = useState(false)
  const [isFast, hurry] = useState(false)
  const [value, drag] = useState(0.3)
  const [drags, count] = useState(0)
  return (
    <>
      <section className={styles.card} aria-label="开关">
        译文 <CustomSwitch label="译文" value={isOn} onChanged={turn} />{' '}
        <VLCustomSwitch value={isFast} size={{ width: 52, height: 26 }} radius={14} onChanged={hurry} />
      </section>
      <section className={styles.card} aria-label="进度">
        <CustomProcessLine progress={value} />
        <p />
        <LineSliderWidget
          value={value}
          backgroundColor={0xfff5f5f9}
          valueColor={0xff19c2ff}
          barHeight={6}
          dragRadius={3}
          dragWidget={<div style={{ height: 26, borderRadius: 13, background: '#19c2ff40' }} />}
          dragWidth={26}
          onChange={drag}
          onDragEnd={() => count(drags + 1)}
        />
        <output>{`${Math.round(value * 100)}% ${drags}`}</output>
      </section>
      <section className={styles.card} aria-label="星级">
        {[null, 0, 20, 59, 60, 100].map(score => (
          <div key={score}>
            <CustomRatingBar score={score} /> <CustomRatingBar score={score} newStyle />{' '}
            <CustomRatingBar score={score} color={0xff1dc060} starWidth={20} starSpaceWidth={2} /> {score}
          </div>
        ))}
      </section>
    </>
  )
}

/** The slider in a pager, which must not take its drags. */
export const meters: RouteBuilder = () => (
  <div className={styles.page}>
    <div style={{ height: 480 }}>
      {BasePageView.builder(new PageController(), (_, index) => (index === 0 ? <Meters /> : '下一页'), 2)}
    </div>
  </div>
)

function Fields() {
  const [text, setText] = useState('')
  const [sent, send] = useState('')
  return (
    <>
      <section className={styles.card} aria-label="班级">
        <VLTextField
          hintText="例如：不一班"
          autofocus
          maxLines={1}
          maxLength={6}
          onChanged={setText}
          onSubmitted={send}
        />
        <output>{`${text}|${sent}`}</output>
      </section>
      <section className={styles.card} aria-label="答案">
        <VLTextField
          hintText="请输入正确答案"
          keyboardType="email"
          style={{ color: '#ff7c53' }}
          border="1px solid #e5e5e5"
          counterText="最多 10 行"
        />
      </section>
    </>
  )
}

export const fields: RouteBuilder = () => (
  <div className={styles.page}>
    <Fields />
  </div>
)

function Celebration({ frameTime }: { frameTime: number }) {
  const [round, setRound] = useState(0)
  const [ends, setEnds] = useState(0)
  const size = ScreenMetrics.current.width - 32
  const thumb = <img src="assets/images/public/icon_点赞_gray2.png" alt="" width={60} />
  return (
    <div className={styles.page}>
      <button type="button" onClick={() => setRound(round + 1)}>
        点赞
      </button>
      <output>{ends}</output>
      {round > 0 && (
        <>
          {VLImageAnimation.gif(
            'assets/images/expand/gif_点赞结束.gif',
            { width: 60, height: 60 },
            frameTime,
            {
              key: `like${round}`,
              backgroundWidget: thumb,
              loopEndCallback: () => setEnds(count => count + 1),
            },
          )}
          {VLImageAnimation.gif(
            'assets/images/expand/gif_礼花_03.gif',
            { width: size, height: size },
            frameTime,
            {
              key: round,
              loopEndCallback: () => setEnds(count => count + 1),
            },
          )}
          {VLImageAnimation.gif('missing.gif', { width: 60, height: 60 }, frameTime, {
            key: `none${round}`,
            backgroundWidget: thumb,
            loopEndCallback: () => setEnds(count => count + 1),
          })}
        </>
      )}
    </div>
  )
}

export const celebration: RouteBuilder = () => <Celebration frameTime={30} />
