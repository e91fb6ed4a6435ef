import type { ReactNode } from 'react'
import type { ModuleKey } from '@/common/report/ModuleKey.ts'
import { PageName } from '@/pages/enum/PageName.ts'
import { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import type { TaskBadDetailsData } from '@/publicModel/TaskBadDetailsData.ts'
import { UserData } from '@/publicModel/UserData.ts'
import type { ExpandDubWorksModel } from '../models/ExpandDubWorksModel.ts'
import { CollectIcon } from '../video/CollectIcon.tsx'
import { FilmFooter, FooterButton } from '../video/FilmFooter.tsx'
import { Confetti } from '../widgets/Confetti.tsx'
import { LikeBar } from '../widgets/LikeBar.tsx'
import styles from './ExpandDubMyWorksPublishedWorksDetailPage.module.css'
import { MyWorkPage, MyWorkState } from './MyWorkState.tsx'
import { ExpandDubWorksUpdatedEventNotification } from './models/ExpandDubWorksUpdatedEventNotification.ts'

/** A dub that others can see: they like it, keep it, share it and dub the film too. */
export class ExpandDubMyWorksPublishedWorksDetailPage extends MyWorkPage {
  constructor(
    moduleKey: ModuleKey,
    work: ExpandDubWorksModel,
    locked = false,
    /** Homework with the same film. */
    readonly task: TaskBadDetailsData | null = null,
  ) {
    super(moduleKey, work, locked)
  }

  createState() {
    return new ExpandDubMyWorksPublishedWorksDetailPageState()
  }
}

export class ExpandDubMyWorksPublishedWorksDetailPageState extends MyWorkState<ExpandDubMyWorksPublishedWorksDetailPage> {
  protected override readonly pageName = PageName.dubWorkEvaluation
  private _isCelebrating = false
  private _isLiking = false

  private readonly endCelebration = () => {
    this.setState(() => {
      this._isCelebrating = false
    })
  }

  private readonly like = async () => {
    const { work } = this.widget
    if (this.isNotLoggedInAndShowMessage(this.context) || this._isLiking) return
    const wanted = !this._worksDetailModel.likesFlag
    this._isLiking = true
    const isDone = await this._likeOrNot(work.id, wanted)
    this._isLiking = false
    if (!isDone) return
    const { _worksDetailModel: shown } = this
    shown.totalLikes = Math.max(0, (shown.totalLikes ?? 0) + (wanted ? 1 : -1))
    shown.likesFlag = wanted
    work.likesFlag = wanted
    // The lists show it also when the pupil has gone back to them already.
    if (this.mounted) {
      this.setState(() => {
        this._isCelebrating = wanted
      })
      await this._requestWorksDetail().catch(error => this.tellLoadFailure(error))
    }
    new ExpandDubWorksUpdatedEventNotification(this._worksDetailModel).fireEvent()
  }

  /** Answers whether the server has taken it. */
  private async _likeOrNot(materialId: string, likesFlag: boolean): Promise<boolean> {
    const { id: studentId, head } = UserData.loggedUserData ?? {}
    const data = {
      materialId,
      studentId,
      headPhotoUrl: head ?? '',
      likesFlag,
      likesMaterialType: 'DUB_WORKS',
    }
    const path = '/apiv2/student/userLikes/operateUserLikes'
    try {
      await this.postTask(new VLDioRequestTask({ path, data, outlivesScreen: true }), {
        returnSuccessOnly: true,
      })
      return true
    } catch (error) {
      this.tellFailure(error)
      return false
    }
  }

  private readonly dubToo = () => {
    const { locked, task } = this.widget
    if (locked || this.isNotLoggedInAndShowMessage(this.context)) return
    this.openRecording({ locked, task })
  }

  protected _footerWidget(): ReactNode {
    const { work, locked } = this.widget
    return (
      <FilmFooter>
        <CollectIcon page={this} given={work} shown={() => this._worksDetailModel} />
        {this.shareIcon}
        <FooterButton text="我也去配音" locked={locked} onTap={this.dubToo} />
      </FilmFooter>
    )
  }

  override widgetOfContent(): ReactNode {
    const { createAt, likesUserList, totalLikes, likesFlag } = this._worksDetailModel
    const likes = (
      <div className={styles.likes}>
        <LikeBar
          likers={likesUserList}
          totalLikes={totalLikes ?? 0}
          isLiked={likesFlag === true}
          isCelebrating={this._isCelebrating}
          onTap={() => void this.like()}
        />
      </div>
    )
    return (
      <>
        {this.summary({ time: createAt, children: likes })}
        {this._isCelebrating && <Confetti onEnd={this.endCelebration} />}
      </>
    )
  }
}
