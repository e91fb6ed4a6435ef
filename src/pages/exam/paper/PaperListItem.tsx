import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { vlAddEventBusListen } from '@/common/base/vlAddEventBusListen.ts'
import { VLMethodChannel } from '@/common/config/VLMethodChannel.ts'
import { FinishItem } from '@/common/events/FinishItem.ts'
import { ResourceDownloadSuccess } from '@/common/events/ResourceDownloadSuccess.ts'
import { wasSent } from '@/common/run/receipts.ts'
import { openScreen } from '@/common/utils/openScreen.ts'
import { RefreshedState } from '@/common/widgets/list/RefreshedState.tsx'
import { VipUtils } from '@/pages/shop/VipUtils.tsx'
import type { JsonMap } from '@/platform/json.ts'
import { readList } from '@/plugins/base_kit/base/utils/readEntries.ts'
import { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { ListView } from '@/toolkit/ListView.tsx'
import { TabBar } from '@/toolkit/TabBar.tsx'
import { TabController } from '@/toolkit/TabController.ts'
import { skipEcho } from '@/toolkit/useSingleTaps.ts'
import type { ExamModuleModel } from '../model/ExamModuleModel.ts'
import { PaperModel } from './model/PaperModel.ts'
import { PaperItem } from './PaperItem.tsx'
import styles from './PaperListItem.module.css'

/** The papers of one module, or of one of its parts at a time. */
export class PaperListItem extends AppWidget {
  constructor(
    readonly module: ExamModuleModel,
    /** What the whole page is about, for the host. */
    readonly moduleId: string | null,
    /** Asks for the locks once more where that has failed. */
    readonly loadLocks: () => void,
  ) {
    super()
  }

  override createState() {
    return new _PaperListItemState()
  }
}

/** What the host calls the packs of papers. */
const packFlag = '5'
const packOf = ({ id, shortName, version }: PaperModel): JsonMap => ({
  groupId: id,
  name: shortName,
  version,
})

/** The content type of modules with papers that the module itself runs. */
const writtenPapers = 31
const locked = 1

const host = VLMethodChannel.shared

const withUnits = (papers: readonly PaperModel[]) =>
  papers.flatMap(paper => [paper, ...(paper.unitGroupList ?? [])])

class _PaperListItemState extends RefreshedState<PaperListItem> {
  private _paperList: readonly PaperModel[] = []
  private _childTabController: TabController | null = null
  private _childIndex = 0

  private get _childModules(): readonly ExamModuleModel[] {
    return this.widget.module.children ?? []
  }

  private get _currentModule(): ExamModuleModel {
    return this._childModules[this._childIndex] ?? this.widget.module
  }

  override initState(): void {
    super.initState()
    const { length } = this._childModules
    if (length > 0) this._childTabController = new TabController(length)
    vlAddEventBusListen(this, ResourceDownloadSuccess, 'download', ({ id }) => {
      for (const paper of this._papersWith(id)) paper.resourceExists = true
      this.setState()
    })
    vlAddEventBusListen(this, FinishItem, 'finishItem', ({ groupId }) => {
      if (groupId && this._papersWith(groupId).length > 0) this.outdate()
    })
  }

  private _papersWith(id: string) {
    return withUnits(this._paperList).filter(paper => paper.id === id)
  }

  protected async fetchContent() {
    this.widget.loadLocks()
    const studentId = UserData.loggedUserData?.id
    if (!studentId) return () => false
    const task = new VLDioRequestTask({
      path: '/apiv2/student/module/listPaperGroup',
      data: { studentId, moduleId: this._currentModule.id },
      showLoading: false,
    })
    const { data } = await this.postTask(task, { returnSuccessOnly: true })
    const papers = readList(data, json => PaperModel.fromJson(json))
    return () => {
      // A unit that was just practised is still in sight.
      const open = new Set(this._paperList.filter(({ expanded }) => expanded).map(({ id }) => id))
      for (const paper of papers) paper.expanded = open.has(paper.id)
      this._paperList = papers
      return papers.length > 0
    }
  }

  private readonly _findPack = async (paper: PaperModel) => {
    const exists = await host.resourceExist(packFlag, packOf(paper))
    // It may have come meanwhile.
    paper.resourceExists ??= exists
  }

  private readonly _changeChildModule = (index: number) => {
    if (index === this._childIndex) return
    this._childIndex = index
    this._paperList = []
    this.loadOther()
  }

  private async _open(paper: PaperModel) {
    const { context } = this
    const { lockStatus, moduleContentType } = this._currentModule
    if (paper.isFolder) {
      skipEcho()
      this.setState(() => {
        paper.expanded = !paper.expanded
      })
    } else if (lockStatus === locked) VipUtils.noPermission(context)
    else if (paper.isWritten && moduleContentType === writtenPapers) await this._write(paper)
    else {
      const { error } = await host.practiceGroup(paper, this.widget.moduleId)
      if (error) this.showMessageDialog(error.detailMessage)
    }
  }

  private _write({ id, scoreRate }: PaperModel) {
    return openScreen(this.context, async () => {
      const { WritePage } = await import('@/pages/write/WritePage.tsx')
      const finishAction = scoreRate !== null || wasSent(id) ? 'complete' : 'next'
      return new WritePage({ writtenExamId: id, answerPublic: true, canRedo: true, finishAction })
    })
  }

  private async _offerToDelete(paper: PaperModel) {
    if (!(await host.resourceExist(packFlag, packOf(paper)))) return false
    const remove = async () => {
      const isDeleted = await host.resourceDelete(packFlag, packOf(paper))
      this.toast(isDeleted ? '删除成功' : '删除失败')
      if (!isDeleted) return
      this.setState(() => {
        paper.resourceExists = false
      })
    }
    this.showMessageDialog('是否删除资源？', { confirmCallback: () => void remove() })
    return true
  }

  override widgetOfEmpty(): ReactNode {
    return super.widgetOfEmpty('暂无试题')
  }

  override widgetOfContent(): ReactNode {
    const { _paperList: papers, _findPack: findPack } = this
    const isLocked = this._currentModule.lockStatus === locked
    const onTap = (paper: PaperModel) => void this._open(paper)
    const onLongPress = (paper: PaperModel) => this._offerToDelete(paper)
    return (
      <div className={styles.list}>
        <ListView
          itemCount={papers.length}
          itemBuilder={index => {
            const paper = papers[index]
            return paper && <PaperItem {...{ paper, isLocked, findPack, onTap, onLongPress }} />
          }}
        />
      </div>
    )
  }

  override build(): ReactNode {
    return (
      <div className={styles.page}>
        {this._childTabController && (
          <div className={styles.children}>
            <TabBar
              controller={this._childTabController}
              tabs={this._childModules.map(({ name }) => name)}
              onTap={this._changeChildModule}
            />
          </div>
        )}
        <div className={styles.papers}>{super.build()}</div>
      </div>
    )
  }
}
