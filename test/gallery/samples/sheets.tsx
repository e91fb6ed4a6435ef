import { useState } from 'react'
import { DraggableSheet } from '@/common/widgets/sheet/DraggableSheet.tsx'
import { DraggableSheetController } from '@/common/widgets/sheet/DraggableSheetController.ts'
import { SheetFrame } from '@/plugins/base_ui/widgets/SheetFrame.tsx'
import { showModal } from '@/plugins/base_ui/widgets/showModal.ts'
import { useBuildContext } from '@/toolkit/BuildContext.ts'
import type { RouteBuilder } from '@/toolkit/Route.ts'
import { Scaffold } from '@/toolkit/Scaffold.tsx'

const passage =
  'Last Saturday Tom and his grandfather built a kite out of old newspapers. 风很大，他们一直放到天黑。They had to run up the hill three times before the wind took it. '
const answers = [
  'A. newspapers',
  'B. a very old blanket that nobody in the family needed any more',
  'C. 树叶',
  'D. glass',
]

function Paper() {
  const context = useBuildContext()
  const [controller] = useState(() => new DraggableSheetController())
  const [isOpen, setIsOpen] = useState(true)
  const [said, setSaid] = useState('')
  const choose = async () => {
    const grade = await showModal<string>(context, close => (
      <SheetFrame title="选择年级" onClose={close}>
        {['七年级', '八年级', '九年级'].map(name => (
          <button
            key={name}
            type="button"
            style={{ display: 'block', width: '100%', padding: 16 }}
            onClick={() => close(name)}
          >
            {name}
          </button>
        ))}
      </SheetFrame>
    ))
    setSaid(String(grade))
  }
  const sheet = (
    <div style={{ padding: '0 20px 20px' }}>
      <h3>1. What was the kite made of?</h3>
      {answers.map(answer => (
        <button
          key={answer}
          type="button"
          style={{ display: 'block', padding: '12px 0', textAlign: 'left', fontSize: 18 }}
          onClick={() => setSaid(`${answer[0]} ${controller.height}`)}
        >
          {answer}
        </button>
      ))}
      <textarea placeholder="请输入正确答案" style={{ width: '100%', height: 100 }} />
      <p>{passage.repeat(3)}</p>
    </div>
  )
  return (
    <Scaffold appBar={<div style={{ padding: '40px 20px 10px' }}>阅读理解 {said}</div>}>
      <DraggableSheet controller={controller} sheet={isOpen ? sheet : null}>
        <div style={{ padding: '0 20px 100px', fontSize: 18, lineHeight: 1.7 }}>
          <button type="button" onClick={() => setIsOpen(!isOpen)}>
            开关
          </button>{' '}
          <button type="button" onClick={() => void choose()}>
            年级
          </button>
          <p>{passage.repeat(12)}</p>
          <p>The end.</p>
        </div>
      </DraggableSheet>
    </Scaffold>
  )
}

export const sheets: RouteBuilder = () => <Paper />
