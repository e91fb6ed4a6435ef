import type { ReactNode } from 'react'
import { CustomButton } from '@/common/widgets/CustomButton.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import type { KeyValue } from '@/publicModel/KeyValue.ts'
import type { BuildContext } from '@/toolkit/BuildContext.ts'
import { ModalRoute } from '@/toolkit/Route.ts'
import styles from './ChoiceDialog.module.css'

type Close = () => void

/** Opens a sheet from the bottom, as high as its content and at most up to the status bar. */
function openSheet(context: BuildContext, content: (close: Close) => ReactNode): void {
  const { navigator } = context
  const close = () => navigator.removeRoute(route)
  const route = new ModalRoute(() => <div className={styles.sheet}>{content(close)}</div>, 'sheet')
  void navigator.push(route)
}

function CloseControl({ close, className }: { close: Close; className: string | undefined }) {
  return (
    <button type="button" aria-label="收起" className={`${styles.close} ${className}`} onClick={close}>
      <img src="assets/images/public/icon_close_gary.png" alt="" />
    </button>
  )
}

function CloseBar({ close }: { close: Close }) {
  const scale = ScaleEdgeInset.vlSetWidth
  return (
    <div className={styles.bar}>
      <CustomButton
        color={0xfff6f6f6}
        height={scale(40)}
        radius={scale(20)}
        margin={ScaleEdgeInset.only({ left: 20, right: 20, top: 10, bottom: 10 })}
        onTap={close}
      >
        <span className={styles.barText}>关闭</span>
      </CustomButton>
    </div>
  )
}

interface RowsProps {
  rows: readonly ReactNode[]
  close: Close
  callback: (index: number) => void
}

function Rows({ rows, close, callback }: RowsProps) {
  const choose = (index: number) => {
    close()
    callback(index)
  }
  return rows.map((row, index) => (
    <button key={index} type="button" className={styles.row} onClick={() => choose(index)}>
      {row}
    </button>
  ))
}

/** Sheets to choose from a list, or around any content. Closing one without a choice tells nobody. */
export class ChoiceDialog {
  static showWidget(
    context: BuildContext,
    content: ReactNode,
    { showTopClose = true, title = null }: { showTopClose?: boolean; title?: string | null } = {},
  ): void {
    openSheet(context, close => (
      <>
        {showTopClose && <CloseControl close={close} className={styles.closeOfWidget} />}
        {VLString.isNotEmpty(title) && <h2 className={styles.title}>{title}</h2>}
        <div className={styles.content}>{content}</div>
        <CloseBar close={close} />
      </>
    ))
  }

  static showChoiceDialog(
    context: BuildContext,
    choices: readonly KeyValue[],
    callback: (index: number) => void,
  ): void {
    openSheet(context, close => (
      <>
        <CloseControl close={close} className={styles.closeOfChoices} />
        <div className={`${styles.content} ${styles.choices}`}>
          <Rows
            rows={choices.map(({ key, selected }) => (
              <span className={`${styles.choice} ${selected ? styles.selected : ''}`}>{key}</span>
            ))}
            close={close}
            callback={callback}
          />
        </div>
        <CloseBar close={close} />
      </>
    ))
  }

  static showListWidget(
    context: BuildContext,
    rows: readonly ReactNode[],
    callback: (index: number) => void,
  ): void {
    openSheet(context, close => (
      <>
        <CloseControl close={close} className={styles.closeOfList} />
        <div className={`${styles.content} ${styles.list}`}>
          <Rows rows={rows} close={close} callback={callback} />
        </div>
      </>
    ))
  }
}
