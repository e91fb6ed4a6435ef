import { startApp } from '@/app/startApp.tsx'
import { PullToRefresh } from '@/common/widgets/list/PullToRefresh.tsx'
import { VLRefreshController } from '@/common/widgets/list/VLRefreshController.ts'
import { PaperModel } from '@/pages/exam/paper/model/PaperModel.ts'
import { PaperItem } from '@/pages/exam/paper/PaperItem.tsx'
import { ListView } from '@/toolkit/ListView.tsx'
import '../drawFrames.ts'

const controller = new VLRefreshController()
const look = {
  marginBottom: 10,
  padding: 14,
  borderRadius: 12,
  background: '#fff',
  boxShadow: '0 1px 4px #0001',
}

/** As much as a row of a homework list holds. */
const row = (index: number) => (
  <div data-row={index} style={look}>
    <button type="button" style={{ display: 'flex', gap: 10, width: '100%', textAlign: 'left' }}>
      <img src="assets/images/ic_default_avatar.png" alt="" width={56} height={56} />
      <span style={{ flex: 1 }}>
        <b>Unit {index} 单词听写练习</b>
        <br />
        {'完成后老师会收到成绩。'.repeat(1 + (index % 3))}
      </span>
      <em>{index % 100}分</em>
    </button>
    <div style={{ display: 'flex', justifyContent: 'space-between', marginTop: 10 }}>
      {['听', '说', '读', '写', '测'].map(skill => (
        <button
          key={skill}
          type="button"
          style={{ padding: '4px 14px', border: '1px solid', borderRadius: 14 }}
        >
          {skill}
        </button>
      ))}
    </div>
  </div>
)

const nothing = () => {}
const findPack = async (paper: PaperModel) => {
  paper.resourceExists = false
}

const paper = (index: number) => {
  const paper = PaperModel.fromJson({
    id: `${index}`,
    shortName: `听说练习 <b>第 ${index} 套</b>`,
    groupType: 1,
    materialCategory: 1,
    ...(index % 4 ? { scoreRate: index % 100, score: index % 100 } : {}),
  })
  return (
    <div data-row={index}>
      <PaperItem
        {...{ paper, findPack }}
        isLocked={false}
        onTap={nothing}
        onLongPress={() => Promise.resolve(false)}
      />
    </div>
  )
}

const itemBuilder = location.hash === '#papers' ? paper : row

startApp(
  () => (
    <PullToRefresh controller={controller} enablePullUp onRefresh={nothing} onLoad={nothing}>
      <ListView itemCount={1000} itemBuilder={itemBuilder} />
    </PullToRefresh>
  ),
  { observers: [], onError: error => console.error(error) },
)
