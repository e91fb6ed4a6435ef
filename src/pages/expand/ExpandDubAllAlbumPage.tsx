import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import type { ModuleKey } from '@/common/report/ModuleKey.ts'
import { AppBarUtils } from '@/common/utils/AppBarUtils.tsx'
import { PagedListState } from '@/common/widgets/list/PagedListState.tsx'
import { PageName } from '@/pages/enum/PageName.ts'
import type { ExamModuleModel } from '@/pages/exam/model/ExamModuleModel.ts'
import { Scaffold } from '@/toolkit/Scaffold.tsx'
import { ExpandDubAlbumModel } from './models/ExpandDubAlbumModel.ts'
import { openAlbum } from './openAlbum.ts'
import { DubAlbumCard } from './widgets/DubAlbumCard.tsx'

/** All albums of a module for dubbing. */
export class ExpandDubAllAlbumPage extends AppWidget {
  constructor(
    moduleKey: ModuleKey,
    readonly module: ExamModuleModel,
    /** The pupil may not dub. */
    readonly isLocked = false,
  ) {
    super({ moduleKey })
  }

  createState() {
    return new ExpandDubAllAlbumPageState()
  }
}

export class ExpandDubAllAlbumPageState extends PagedListState<ExpandDubAllAlbumPage, ExpandDubAlbumModel> {
  protected override readonly pageName = PageName.allDubAlbums
  protected readonly emptyText = '暂无专辑'

  protected fetchPage(page: number) {
    const path = '/apiv2/student/album/findVideoAlbumPageByModule'
    const data = { moduleId: this.widget.module.id ?? '', page, pageSize: this.pageSize }
    return this.requestPage(path, data, json => ExpandDubAlbumModel.fromJson(json))
  }

  protected card(album: ExpandDubAlbumModel) {
    return (
      <DubAlbumCard album={album} onTap={() => void openAlbum(this.context, album, this.widget.isLocked)} />
    )
  }

  override build(): ReactNode {
    return (
      <Scaffold
        appBar={AppBarUtils.buildCommonAppBar(this.context, {
          titleText: '全部专辑',
          background: 0xffffffff,
        })}
        background={0xfff6f6f9}
      >
        {super.build()}
      </Scaffold>
    )
  }
}
