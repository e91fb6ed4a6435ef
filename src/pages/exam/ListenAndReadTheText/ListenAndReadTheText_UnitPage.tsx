import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { PicturePage } from '@/common/base/PicturePage.tsx'
import { vlAddEventBusListen } from '@/common/base/vlAddEventBusListen.ts'
import { ChosenUnit } from '@/common/books/ChosenUnit.tsx'
import { FinishItem } from '@/common/events/FinishItem.ts'
import { AppBarUtils } from '@/common/utils/AppBarUtils.tsx'
import { EmptyView } from '@/common/widgets/EmptyView.tsx'
import { RefreshedState } from '@/common/widgets/list/RefreshedState.tsx'
import { PageName } from '@/pages/enum/PageName.ts'
import { LockControlType } from '@/pages/shop/LockControlType.ts'
import type { ReadingData } from '@/pages/text/model/ReadingData.ts'
import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import { ListView } from '@/toolkit/ListView.tsx'
import { fetchUnitModules } from '../fetchUnitModules.ts'
import type { ExamModuleModel } from '../model/ExamModuleModel.ts'
import type { ExamModuleModelV2 } from '../model/ExamModuleModelV2.ts'
import { chooseTextUnit } from './chooseTextUnit.ts'
import { ListenAndReadTheText_ItemDetailPage } from './ListenAndReadTheText_ItemDetailPage.tsx'
import styles from './ListenAndReadTheText_UnitPage.module.css'
import type { ListenAndReadTheText_PickBookUnitCache } from './models/ListenAndReadTheText_PickBookUnitCache.ts'
import { TextCard } from './TextCard.tsx'

/** The texts of a unit, with how far the pupil is with each. */
export class ListenAndReadTheText_UnitPage extends AppWidget {
  constructor(
    readonly module: ExamModuleModel,
    readonly choice: ListenAndReadTheText_PickBookUnitCache,
  ) {
    super()
  }

  override createState() {
    return new ListenAndReadTheText_UnitPageState()
  }
}

const textsOf = ({ textbookGroupModuleData }: ExamModuleModelV2) => textbookGroupModuleData ?? []

class ListenAndReadTheText_UnitPageState extends RefreshedState<ListenAndReadTheText_UnitPage> {
  protected override readonly pageName = PageName.textUnitDetail
  private _otherChoice: ListenAndReadTheText_PickBookUnitCache | null = null
  private _modules: readonly ExamModuleModelV2[] = []

  private get _choice(): ListenAndReadTheText_PickBookUnitCache {
    return this._otherChoice ?? this.widget.choice
  }

  override initState(): void {
    super.initState()
    vlAddEventBusListen(this, FinishItem, 'finishItem', () => this.outdate())
  }

  protected async fetchContent() {
    const modules = await fetchUnitModules(this, this._choice.unit, this.widget.module.id, {
      showLoading: false,
    })
    modules.find(each => textsOf(each).length > 0)?.textbookGroupModuleData?.sort(bySeq)
    return () => {
      this._modules = modules
      return modules.some(each => textsOf(each).length > 0)
    }
  }

  private readonly _change = async () => {
    const choice = await chooseTextUnit(this.context, this.widget.module.id, this._choice)
    if (!choice || !this.mounted) return
    this._otherChoice = choice
    this._modules = []
    this.loadOther()
  }

  /** Null for a text that the unit does not have any more. */
  private _lockOf(text: ReadingData): LockControlType | null {
    const module = this._modules.findLast(each => textsOf(each).some(({ id }) => id === text.id))
    return module?.lockControlTypeV2() ?? null
  }

  private _open(text: ReadingData) {
    const lockNow = async () => {
      const { _modules: before } = this
      await this.load()
      return this._modules === before ? null : this._lockOf(text)
    }
    const lock = this._lockOf(text) ?? LockControlType.notLocked
    void new ListenAndReadTheText_ItemDetailPage(text, lock, lockNow).beingPush(this.context)
  }

  private _page(content: ReactNode): ReactNode {
    const { book, unit } = this._choice
    return (
      <div className={styles.page}>
        <ChosenUnit book={book} unit={unit} onChange={() => void this._change()} />
        {content}
      </div>
    )
  }

  override widgetOfLoading(): ReactNode {
    return this._page(null)
  }

  override widgetOfLoadError(action?: () => void): ReactNode {
    return this._page(<div className={styles.middle}>{super.widgetOfLoadError(action)}</div>)
  }

  override widgetOfEmpty(): ReactNode {
    return this._page(
      <div className={styles.middle}>
        <EmptyView text="还没有内容哦" />
      </div>,
    )
  }

  override widgetOfContent(): ReactNode {
    const texts = this._modules.flatMap(textsOf)
    return this._page(
      <ListView
        itemCount={texts.length}
        gap={ScaleEdgeInset.vlSetWidth(14)}
        itemBuilder={index => {
          const text = texts[index]
          return text && <TextCard text={text} onTap={() => this._open(text)} />
        }}
      />,
    )
  }

  override build(): ReactNode {
    const { unit } = this._choice
    const titleText = this.widget.module.name ?? unit.name ?? unit.shortName
    return (
      <PicturePage
        picture="assets/images/phonetic/bg_phonetic.png"
        background={0xfff6f6f9}
        appBar={AppBarUtils.buildCommonAppBar(this.context, { titleText })}
        fades
      >
        {super.build()}
      </PicturePage>
    )
  }
}

const bySeq = (one: ReadingData, other: ReadingData) => (one.seq ?? 0) - (other.seq ?? 0)
