import { Fragment, type ReactNode } from 'react'
import { vlAddEventBusListen } from '@/common/base/vlAddEventBusListen.ts'
import type { WholeLoadState } from '@/common/base/WholeLoad.ts'
import { DateUtil } from '@/common/utils/data/DateUtil.ts'
import { ShareUtil } from '@/common/utils/ShareUtil.tsx'
import { Confetti } from '@/pages/expand/widgets/Confetti.tsx'
import { LikeBar } from '@/pages/expand/widgets/LikeBar.tsx'
import type { JsonMap } from '@/platform/json.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { readList } from '@/plugins/base_kit/base/utils/readEntries.ts'
import { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import { UserData } from '@/publicModel/UserData.ts'
import type { Constructor } from '@/toolkit/mixin.ts'
import type { EntryPage } from './EntryPage.ts'
import styles from './EntryWork.module.css'
import type { EventsTaskModel } from './models/EventsTaskModel.ts'
import { EventsWorksModel } from './models/EventsWorksModel.ts'
import { EventsWorksUpdatedEventNotification } from './models/EventsWorksUpdatedEventNotification.ts'
import { questionAbout, requestWorksStat } from './requestWorksStat.ts'
import { takeLikes } from './takeLikes.ts'
import { EntryDetails, type PartScores } from './widgets/EntryDetails.tsx'
import { EventsWidgets } from './widgets/EventsWidgets.tsx'
import { ReplaceWarning } from './widgets/ReplaceWarning.tsx'
import { SmallButton } from './widgets/SmallButton.tsx'

/** How the two kinds of entries are spoken of. */
export interface EntryWords {
  /** What the pupil does for it. */
  action: string
  ownTitle: string
  share: string
  /** For an entry whose material has no name. */
  name: string
  cannotShare: string
}

/** For the page of an entry: who has made it, who likes it, and the way to enter something oneself. */
export function EntryWork<T extends Constructor<WholeLoadState<EntryPage>>>(Base: T) {
  abstract class WithEntry extends Base {
    private _loadedWork: EventsWorksModel | null = null
    /** Null for an entry without a place. */
    private _currentRank: number | null = null
    /** What the pupil has entered with the same material. */
    private _userActivityWorksId: string | null = null
    private _userWorksList: readonly EventsWorksModel[] = []
    private _showLikeAnimation = false

    protected abstract readonly words: EntryWords
    protected abstract readonly scores: PartScores
    /** Null as long as the material is not there. */
    protected abstract get materialId(): string | null
    protected abstract loadMaterial(work: EventsWorksModel): Promise<void>
    /** What was said, as soon as it is known. */
    protected abstract _answerContent(): ReactNode
    protected abstract toRecording(eventTask: EventsTaskModel): void
    /** For another entry of the event. */
    protected abstract pageOf(work: EventsWorksModel): EntryPage

    protected get _worksDetailModel(): EventsWorksModel {
      return this._loadedWork ?? this.widget.worksModel
    }

    private get _isMyWorks(): boolean {
      return (
        VLString.isNotEmpty(this._userActivityWorksId) &&
        this._userActivityWorksId === this._worksDetailModel.id
      )
    }

    override initState(): void {
      super.initState()
      vlAddEventBusListen(this, EventsWorksUpdatedEventNotification, 'WorksUpdate', news => {
        if (news.isLikesChanged) this._takeLikes(news.worksModel)
        if (news.isSubmitted) this._takeEntry(news)
      })
    }

    /** The pupil has entered something, perhaps with the same material. Then it takes the place of what shows here. */
    private _takeEntry({ eventTask, materialId, worksModel }: EventsWorksUpdatedEventNotification) {
      if (eventTask.id !== this.widget.eventTask.id) return
      const isOwn = this._isMyWorks
      // The row of the pupil's entries, too, may lead to one that is no more.
      this.isOutdated ||= isOwn
      if (materialId !== (this.materialId ?? this._worksDetailModel.materialId)) return
      if (isOwn) this._loadedWork = worksModel
      this._userActivityWorksId = worksModel.id
    }

    private _takeLikes(work: EventsWorksModel) {
      const shown = this._worksDetailModel
      if (work.id === shown.id) shown.likesUserList = work.likesUserList
      if (takeLikes(work, [shown], this._userWorksList)) this.setState()
    }

    protected async load(): Promise<void> {
      await this._requestWorksDetail()
      await Promise.all([
        this._requestWorksStat(),
        this.loadMaterial(this._worksDetailModel),
        this._requestUserWorksList(),
      ])
      this.setState(() => {
        this.loadDataStatus = 'success'
      })
    }

    private async _request(path: string, data: JsonMap): Promise<unknown> {
      const task = new VLDioRequestTask({ path, data, hostMode: 2 })
      return (await this.postTask(task, { returnSuccessOnly: true })).data
    }

    private async _requestWorksDetail() {
      const path = '/apiv2/common/activityWorks/getDetailById'
      const question = questionAbout(this._worksDetailModel.id)
      const work = EventsWorksModel.fromJson(await this._request(path, question))
      if (!work) throw new TypeError('The reply is no entry')
      this.setState(() => {
        this._loadedWork = work
      })
    }

    private async _requestWorksStat() {
      const statistics = await requestWorksStat(this, this._worksDetailModel.id)
      if (!statistics) return
      const { totalLikes, likesFlag, likesUserList, rank } =
        EventsWorksModel.fromJson({ ...statistics, id: this._worksDetailModel.id }) ?? this._worksDetailModel
      const { userActivityWorksId } = statistics
      this.setState(() => {
        Object.assign(this._worksDetailModel, { totalLikes: totalLikes ?? 0, likesFlag, likesUserList })
        this._currentRank = rank
        this._userActivityWorksId = typeof userActivityWorksId === 'string' ? userActivityWorksId : null
      })
    }

    private async _requestUserWorksList() {
      const { id: activityWorksId, userId } = this._worksDetailModel
      const data = { studentId: userId ?? '', activityWorksId, worksActivityId: this.widget.eventTask.id }
      const path = '/apiv2/common/activityWorks/getUserWorksForStudent'
      try {
        const works = readList(await this._request(path, data), json => EventsWorksModel.fromJson(json))
        this.setState(() => {
          this._userWorksList = works
        })
      } catch (error) {
        this.tellFailure(error)
      }
    }

    private readonly _like = async () => {
      if (this.isNotLoggedInAndShowMessage(this.context)) return
      const { eventTask } = this.widget
      const work = this._worksDetailModel
      const wanted = !work.likesFlag
      if (!(await work.likeOrNot(eventTask, wanted, UserData.loggedUserData))) return
      // The lists show it also when the pupil has gone back to them already.
      if (this.mounted) {
        this.setState(() => {
          this._showLikeAnimation = wanted
        })
        await this._requestWorksStat().catch(error => this.tellLoadFailure(error))
      }
      const { materialId, _worksDetailModel: worksModel } = this
      const news = { eventTask, materialId, worksModel, isLikesChanged: true }
      new EventsWorksUpdatedEventNotification(news).fireEvent()
    }

    private readonly _endCelebration = () => {
      this.setState(() => {
        this._showLikeAnimation = false
      })
    }

    private readonly _share = () => {
      const { words, materialId, _worksDetailModel: work } = this
      if (!materialId) return this.toast(words.cannotShare)
      const link = work.shareURL(this.widget.eventTask, materialId, UserData.loggedUserData?.id)
      ShareUtil.share(this.context, words.share, work.materialName ?? words.name, link)
    }

    private readonly _enter = () => {
      const { eventTask } = this.widget
      if (this.isNotLoggedInAndShowMessage(this.context)) return
      const ownId = this._userActivityWorksId
      if (!this._isMyWorks && VLString.isNotEmpty(ownId)) {
        void this.pageOf(new EventsWorksModel(ownId)).beingPush(this.context)
        return
      }
      if (eventTask.refusesEntry()) return
      if (this._isMyWorks) this._askToReplace()
      else this.toRecording(eventTask)
    }

    private _askToReplace() {
      const { _currentRank: rank, words } = this
      const { id, totalLikes } = this._worksDetailModel
      const action = `重新${words.action}`
      this.showMessageDialog('', {
        msgTextSpan: <ReplaceWarning entry="当前作品" {...{ totalLikes, rank, action }} />,
        confirmCallback: () => this.toRecording(this.widget.eventTask.toReplace(id)),
      })
    }

    private _details(): ReactNode {
      const { words, _isMyWorks: isOwn, _worksDetailModel: shown } = this
      // Until then it is open whose entry it is, and what the pupil can do here.
      const isLoaded = this.loadDataStatus === 'success'
      const time = DateUtil.transformDateString(shown.publishAt, { transformDateFormat: 'yyyy.MM.dd HH:mm' })
      const open = (work: EventsWorksModel) => {
        if (work.id !== shown.id) void this.pageOf(work).beingPush(this.context)
      }
      return (
        <EntryDetails
          author={{ name: shown.userName, head: shown.headPhotoUrl }}
          time={time ?? '----/--/-- --:--'}
          button={
            isLoaded && (
              <SmallButton
                text={`${isOwn ? '重新' : '开始'}${words.action}`}
                isFilled={!isOwn}
                onTap={this._enter}
              />
            )
          }
          title={isLoaded && (isOwn ? words.ownTitle : 'TA的全部作品')}
          entries={this._userWorksList.map(work => (
            <Fragment key={work.id}>
              {EventsWidgets.worksWidgetWithNameAndScore(work, work.id === shown.id, {
                onTap: () => open(work),
              })}
            </Fragment>
          ))}
          scores={this.scores}
        >
          {this._answerContent()}
        </EntryDetails>
      )
    }

    override widgetOfContent(): ReactNode {
      return (
        <>
          {this._details()}
          {this._showLikeAnimation && <Confetti onEnd={this._endCelebration} />}
        </>
      )
    }

    protected _footerWidget(): ReactNode {
      const { totalLikes, likesFlag, likesUserList } = this._worksDetailModel
      return (
        <footer className={styles.footer}>
          <button type="button" className={styles.share} onClick={this._share}>
            <img src="assets/images/public/icon_分享_gray_75.png" alt="" />
            分享
          </button>
          <div className={styles.likes}>
            <LikeBar
              likers={likesUserList}
              totalLikes={totalLikes ?? 0}
              isLiked={likesFlag === true}
              isCelebrating={this._showLikeAnimation}
              sizes={{ icon: 20, animation: 45 }}
              onTap={() => void this._like()}
            />
          </div>
        </footer>
      )
    }
  }
  return WithEntry
}
