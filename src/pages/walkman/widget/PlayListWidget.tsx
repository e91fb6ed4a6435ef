import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetStateRouteAware } from '@/common/base/AppWidgetStateRouteAware.ts'
import { vlAddEventBusListen } from '@/common/base/vlAddEventBusListen.ts'
import { WalkManMaterialAddPlayNum } from '@/common/events/WalkManMaterialAddPlayNum.ts'
import { WalkManMaterialPlaySuccess } from '@/common/events/WalkManMaterialPlaySuccess.ts'
import { VLAudioPlayer } from '@/common/tools/VLAudioPlayer.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { ListView } from '@/toolkit/ListView.tsx'
import { WalkManPlayCache } from '../model/cache/WalkManPlayCache.ts'
import type { ListenReadMaterialDetailsModel } from '../model/ListenReadMaterialDetailsModel.ts'
import type { ListenReadMaterialList } from '../model/ListenReadMaterialList.ts'
import { PlayListRow } from './PlayListRow.tsx'
import styles from './PlayListWidget.module.css'

export interface PlayList {
  /** The materials of an album. They are put into the order that the pupil chooses. */
  materialList?: ListenReadMaterialList[]
  /** Whatever plays them goes on in the new order. */
  onSorted?: () => void
  albumId?: string | null
  /** The materials of homework. */
  materialDetailsList?: readonly ListenReadMaterialDetailsModel[]
  /** Gets the place of the tapped row. */
  callBack: (index: number) => void
}

/** A page that has just closed may still be writing down how far its material was heard. */
const settleTime = 400

/** What there is to listen to, and what was heard of it. */
export class PlayListWidget extends AppWidget {
  constructor(readonly list: PlayList) {
    super()
  }

  createState() {
    return new _PlayListWidgetState()
  }
}

class _PlayListWidgetState extends AppWidgetStateRouteAware<PlayListWidget> {
  private isDescending = false
  /** Percent by material. */
  private progressMap: Record<string, number> = {}

  override initState(): void {
    super.initState()
    this.sort()
    void this.loadProgress()
    vlAddEventBusListen(this, WalkManMaterialPlaySuccess, 'start', () => void this.loadProgress())
    vlAddEventBusListen(this, WalkManMaterialAddPlayNum, 'count', event => this.count(event))
    const states = VLAudioPlayer.shared.onPlayerChanged.subscribe(({ type }) => {
      if (type === 'PlayerState') this.setState()
    })
    this.vlAddStreamSubscription('player', states)
  }

  override didUpdateWidget(old: PlayListWidget): void {
    super.didUpdateWidget(old)
    if (old.list.materialList !== this.widget.list.materialList) this.sort()
  }

  override didAppear(isPush: boolean): void {
    super.didAppear(isPush)
    if (isPush) return
    // The list on the play page has its own order for the same materials.
    this.setState(() => this.sort())
    setTimeout(() => void this.loadProgress(), settleTime)
  }

  private sort() {
    const { materialList, onSorted } = this.widget.list
    const direction = this.isDescending ? -1 : 1
    materialList?.sort((one, other) => direction * ((one.seq ?? 0) - (other.seq ?? 0)))
    onSorted?.()
  }

  private readonly flip = () =>
    this.setState(() => {
      this.isDescending = !this.isDescending
      this.sort()
    })

  private async loadProgress() {
    const { albumId } = this.widget.list
    if (!albumId) return
    const userId = UserData.loggedUserData?.id ?? null
    const record = await WalkManPlayCache.queryPlayProgressCache(userId, albumId).catch(() => null)
    this.setState(() => {
      this.progressMap = record?.materials ?? this.progressMap
    })
  }

  /** One that is counted was heard to its end. */
  private count({ playNum, materialId }: WalkManMaterialAddPlayNum) {
    void this.loadProgress()
    const counted = this.widget.list.materialList?.filter(({ id }) => id === materialId) ?? []
    this.setState(() => {
      for (const material of counted) material.playNum = playNum
    })
  }

  override build(): ReactNode {
    const { materialList, materialDetailsList = [] } = this.widget.list
    const { length } = materialList ?? materialDetailsList
    return (
      <section className={styles.list}>
        <header className={styles.header}>
          <h2>播放列表（{length}）</h2>
          {materialList && this.widgetOfOrder()}
        </header>
        <ListView itemCount={length} itemBuilder={index => this.row(index)} />
      </section>
    )
  }

  private widgetOfOrder(): ReactNode {
    return (
      <button type="button" className={styles.order} onClick={this.flip}>
        <img
          src={this.isDescending ? 'assets/images/walkman/倒序.png' : 'assets/images/walkman/升序.png'}
          alt=""
        />
        {this.isDescending ? '倒序' : '正序'}
      </button>
    )
  }

  private row(index: number): ReactNode {
    const { materialList, materialDetailsList, callBack } = this.widget.list
    const entry = materialList?.[index]
    const details = materialDetailsList?.[index]
    const material = entry ?? details
    if (!material) return null
    const { currentItem } = VLAudioPlayer.shared
    const heard = entry ? this.progressMap[entry.id ?? ''] : (details?.playedPercent ?? 0)
    return (
      <PlayListRow
        number={entry?.seq ?? index + 1}
        title={material.title}
        playNum={material.playNum}
        duration={material.duration}
        heard={heard ?? null}
        isPlaying={VLAudioPlayer.isPlaying && currentItem?.itemKey === material.id}
        onTap={() => callBack(index)}
      />
    )
  }
}
