import type { ReactNode } from 'react'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import { CustomButton } from '@/plugins/base_ui/widgets/CustomButton.tsx'
import { SheetFrame } from '@/plugins/base_ui/widgets/SheetFrame.tsx'
import { showModal } from '@/plugins/base_ui/widgets/showModal.ts'
import type { KeyValue } from '@/publicModel/KeyValue.ts'
import type { BuildContext } from '@/toolkit/BuildContext.ts'
import styles from './ChoiceDialog.module.css'

type Close = () => void

function CloseControl({ close, className }: { close: Close; className: string | undefined }) {
  return (
    <button
      type="button"
      aria-label="收起"
      className={`${styles.close} ${className}`}
      onClick={() => close()}
    >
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

interface ChoiceListProps {
  rows: readonly ReactNode[]
  choose: (index: number) => void
}

function ChoiceList({ rows, choose }: ChoiceListProps) {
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
    void showModal(context, close => (
      <SheetFrame
        header={
          <>
            {showTopClose && <CloseControl close={close} className={styles.closeOfWidget} />}
            {VLString.isNotEmpty(title) && <h2 className={styles.title}>{title}</h2>}
          </>
        }
        footer={<CloseBar close={close} />}
        onClose={close}
      >
        {content}
      </SheetFrame>
    ))
  }

  static showChoiceDialog(
    context: BuildContext,
    choices: readonly KeyValue[],
    callback: (index: number) => void,
  ): void {
    const rows = choices.map(({ key, selected }) => (
      <span className={`${styles.choice} ${selected ? styles.selected : ''}`}>{key}</span>
    ))
    const chosen = showModal<number>(context, close => (
      <SheetFrame
        header={<CloseControl close={close} className={styles.closeOfChoices} />}
        footer={<CloseBar close={close} />}
        onClose={close}
      >
        <div className={styles.choices}>
          <ChoiceList rows={rows} choose={close} />
        </div>
      </SheetFrame>
    ))
    void tell(chosen, callback)
  }

  static showListWidget(
    context: BuildContext,
    rows: readonly ReactNode[],
    callback: (index: number) => void,
  ): void {
    const chosen = showModal<number>(context, close => (
      <SheetFrame header={<CloseControl close={close} className={styles.closeOfList} />} onClose={close}>
        <ChoiceList rows={rows} choose={close} />
      </SheetFrame>
    ))
    void tell(chosen, callback)
  }
}

async function tell(chosen: Promise<number | null>, callback: (index: number) => void) {
  const index = await chosen
  if (index !== null) callback(index)
}
