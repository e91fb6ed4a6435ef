import type { ReactNode } from 'react'
import type { AppWidget } from '@/common/base/AppWidget.ts'
import { H5URL } from '@/common/config/H5URL.ts'
import { ChoiceDialog } from '@/common/utils/dialog/ChoiceDialog.tsx'
import { ShareUtil } from '@/common/utils/ShareUtil.tsx'
import { PagedListState } from '@/common/widgets/list/PagedListState.tsx'
import type { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import { KeyValue } from '@/publicModel/KeyValue.ts'
import { MyItemCard, type MyItemCardProps } from './MyItemCard.tsx'

interface Row {
  readonly id: string | null
  readonly coverPicture: string | null
}

/** One kind of what the pupil has kept of the listening player. */
export abstract class MyItemState<W extends AppWidget, R extends Row> extends PagedListState<W, R> {
  /** What takes a row away. */
  protected abstract readonly cancelWord: string
  /** The page that others see, and what the pupil tells them. */
  protected abstract readonly shared: { page: string; text: string }

  protected abstract cancelRequest(row: R): VLDioRequestTask
  protected abstract contentOf(row: R): Omit<MyItemCardProps, 'cover' | 'onTap' | 'onEdit'>
  protected abstract open(row: R): void

  /** The row is gone on the server too. */
  protected didCancel(_row: R): void {}

  private async _cancel(row: R) {
    try {
      await this.postTask(this.cancelRequest(row), { returnSuccessOnly: true })
      this.takeOut(row)
      this.didCancel(row)
    } catch (error) {
      this.tellFailure(error)
    }
  }

  private _share(row: R) {
    const { page, text } = this.shared
    const url = H5URL.getURL(page, { id: row.id ?? '' })
    ShareUtil.share(this.context, text, this.contentOf(row).title ?? '', url)
  }

  private _edit(row: R) {
    const choices = [new KeyValue(this.cancelWord, null), new KeyValue('分享', null)]
    ChoiceDialog.showChoiceDialog(this.context, choices, index => {
      if (index === 0) void this._cancel(row)
      else this._share(row)
    })
  }

  protected card(row: R): ReactNode {
    return (
      <MyItemCard
        cover={row.coverPicture}
        {...this.contentOf(row)}
        onTap={() => this.open(row)}
        onEdit={() => this._edit(row)}
      />
    )
  }
}
