import type { ReactNode } from 'react'
import { ChoiceDialog } from '@/common/utils/dialog/ChoiceDialog.tsx'
import { PlayTypeEnum } from '../model/PlayTypeEnum.ts'
import { type AlbumChoice, AlbumPlayer } from '../player/AlbumPlayer.ts'
import { ListeningPlayButton } from './ControlCells.tsx'
import { PlayPageState } from './PlayPageState.tsx'
import { SheetOfMaterials } from './SheetOfMaterials.tsx'

const pictures = new Map([
  [PlayTypeEnum.cycle, 'assets/images/walkman/循环.png'],
  [PlayTypeEnum.random, 'assets/images/walkman/随机播放.png'],
  [PlayTypeEnum.single, 'assets/images/walkman/单个循环.png'],
])

/** Listening to an album, which goes on when the page closes. */
export class AlbumPageState extends PlayPageState<AlbumPlayer> {
  constructor(private readonly choice: AlbumChoice) {
    super()
  }

  protected createPlayer(): AlbumPlayer {
    return AlbumPlayer.listenTo(this.choice)
  }

  protected leavePlayer(): void {
    this.player.leavePage()
  }

  protected override get canDrag(): boolean {
    return true
  }

  protected override get albumCover(): string | null {
    return this.player.albumDetailsModel.coverPicture
  }

  protected openPlayList(): void {
    const { player } = this
    const { listenReadMaterialList, id } = player.albumDetailsModel
    if (!listenReadMaterialList?.length) return
    const pick = (index: number) => {
      const material = listenReadMaterialList[index]
      if (material) void player.open(material)
    }
    ChoiceDialog.showWidget(
      this.context,
      <SheetOfMaterials
        callBack={pick}
        materialList={listenReadMaterialList}
        onSorted={() => this.setState()}
        albumId={id}
      />,
    )
  }

  protected override widgetOfPlayMode(): ReactNode {
    const { playType } = this.player
    const change = () => {
      this.player.changePlayType()
      this.toast(this.player.playType.label)
    }
    return <ListeningPlayButton icon={pictures.get(playType) ?? ''} name={playType.label} onTap={change} />
  }
}
