import { useState } from 'react'
import { ChoiceDialog } from '@/common/utils/dialog/ChoiceDialog.tsx'
import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import { CommonButtonConfig } from '@/plugins/base_ui/widgets/CommonButtonConfig.ts'
import { MessageDialog, type MessageDialogOptions } from '@/plugins/base_ui/widgets/MessageDialog.tsx'
import { KeyValue } from '@/publicModel/KeyValue.ts'
import { useBuildContext } from '@/toolkit/BuildContext.ts'
import type { RouteBuilder } from '@/toolkit/Route.ts'

const long =
  '本次练习共有三十道题，您已经完成了二十八道。现在退出，录音和成绩将会保留三天，三天后需要重新作答。Pneumonoultramicroscopicsilicovolcanoconiosis is a long word that has to break somewhere. '

const messages: Record<string, [message: string, options?: MessageDialogOptions]> = {
  two: ['确定要退出练习吗？'],
  one: ['评测已完成', { dialogStyle: 'one', confirmText: 'never shown' }],
  warning: ['删除作品后不可恢复，是否确定？', { confirmButtonStyle: 'warning', confirmText: '删除' }],
  long: [
    long.repeat(12),
    { title: '很长的标题会在这里自动换行显示而不会超出对话框的宽度', showAgain: false },
  ],
  rich: ['', { msgTextSpan: <b style={{ color: '#f87858' }}>当前作品已收获 12 个点赞</b> }],
  kept: ['按返回键不会关闭', { onWillPop: false }],
}

function Dialogs() {
  const context = useBuildContext()
  const [said, setSaid] = useState<string[]>([])
  const say = (text: string) => setSaid(before => [...before, text])
  const show = (name: string) => {
    const [message, options] = messages[name] ?? ['']
    MessageDialog.showMessageDialog(context, message, {
      cancelCallback: () => say(`cancel ${context.route?.isCurrent}`),
      confirmCallback: () => say(`confirm ${context.route?.isCurrent}`),
      showAgainCallback: again => say(`again ${again}`),
      ...options,
    })
  }
  const choices = (count: number) =>
    Array.from({ length: count }, (_, index) => new KeyValue(`第 ${index + 1} 项`, index, index === 1))
  const sheets: Record<string, () => void> = {
    choices: () => ChoiceDialog.showChoiceDialog(context, choices(3), index => say(`choice ${index}`)),
    'many choices': () =>
      ChoiceDialog.showChoiceDialog(context, choices(40), index => say(`choice ${index}`)),
    widget: () =>
      ChoiceDialog.showWidget(context, <p style={{ padding: 20 }}>{long}</p>, { title: '课程目录' }),
    rows: () =>
      ChoiceDialog.showListWidget(
        context,
        choices(3).map(({ key }) => <p style={{ padding: 12 }}>{key}</p>),
        index => say(`row ${index}`),
      ),
  }
  return (
    <div style={{ padding: '60px 20px', display: 'flex', flexWrap: 'wrap', gap: 16 }}>
      {Object.keys(messages).map(name => (
        <button key={name} type="button" onClick={() => show(name)}>
          {name}
        </button>
      ))}
      {Object.entries(sheets).map(([name, open]) => (
        <button key={name} type="button" onClick={open}>
          {name}
        </button>
      ))}
      <output>{said.join(', ')}</output>
    </div>
  )
}

export const dialogs: RouteBuilder = () => {
  CommonButtonConfig.init(ScaleEdgeInset.vlSetWidth(44), 16)
  return <Dialogs />
}
