import type { ReactNode } from 'react'
import type { ModuleKey } from '@/common/report/ModuleKey.ts'
import { receiptsSettled } from '@/common/run/receipts.ts'
import type { SubmissionState } from '@/common/run/Submission.ts'
import { inTime } from '@/common/utils/inTime.ts'
import { loadCode } from '@/common/utils/loadCode.ts'
import { documentVersion, fullScore, submittedScore } from '@/pages/expand/dubDocument.ts'
import { makerOf } from '@/pages/expand/makerOf.ts'
import { FilmPage } from '@/pages/expand/video/FilmPage.tsx'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { DateUtil } from '@/plugins/base_kit/base/utils/DateUtil.ts'
import { GlobalLoading } from '@/plugins/base_kit/base/widgets/GlobalLoading.tsx'
import { VLWillPopScope } from '@/plugins/base_kit/base/widgets/VLWillPopScope.tsx'
import { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import { ApiError } from '@/plugins/net/error/ApiError.ts'
import type { BucketPathModel } from '@/plugins/object_storage/BucketPathModel.ts'
import { RevirovIDAviVUDUvizad } from '@/plugins/object_storage/RevirovIDAviVUDUvizad.ts'
import { UserData } from '@/publicModel/UserData.ts'
import type { Constructor } from '@/toolkit/mixin.ts'
import styles from './EntryReview.module.css'
import { findSentEntry } from './findSentEntry.ts'
import type { EventsTaskModel } from './models/EventsTaskModel.ts'
import { EventsWorksModel } from './models/EventsWorksModel.ts'
import { EventsWorksUpdatedEventNotification } from './models/EventsWorksUpdatedEventNotification.ts'
import { workPage } from './openWork.ts'
import { requestMaterials } from './requestMaterials.ts'
import { requestWorksStat } from './requestWorksStat.ts'
import { EntryDetails, type PartScores } from './widgets/EntryDetails.tsx'
import { EntryFooter } from './widgets/EntryFooter.tsx'
import { EventsWidgets } from './widgets/EventsWidgets.tsx'
import { ReplaceWarning } from './widgets/ReplaceWarning.tsx'
import { SmallButton } from './widgets/SmallButton.tsx'

/** Three stars. */
const leastScore = 40
const tooLow = '只有作品分数等级达到3颗星(大于等于40分)，才能提交作品噢，您可以尝试重新朗读'

/** Where the server does not tell what the earlier entry has reached. */
const replacesUnknown = '发布后会直接覆盖你之前的作品，点赞与排名将重新计算。\n确认是否发布？'

/** Milliseconds that a pupil who leaves waits for the server to say whether it has the entry. */
const patience = 5000

/** What is entered, and how it is told to the server. */
export interface MadeEntry {
  eventTask: EventsTaskModel
  materialId: string
  materialName: string | null
  /** Up to 100. */
  score: number
  /** In seconds for a dub, in milliseconds for a reading. */
  duration: number | null
  /** Clears away what was recorded for it and is not in use. */
  material: {
    ossURLsItemReport(isUsed: (url: string) => boolean, extraItemId?: string | null): Promise<unknown>
  }
}

/** For the page on which a pupil sees what the event would get, and publishes it, once. */
export function EntryReview<T extends Constructor<SubmissionState>>(Base: T) {
  abstract class WithReview extends Base {
    private readonly _madeAt = new Date()
    /** The earlier entry that the pupil has agreed here to lose. */
    private _replacedId: string | null = null
    /** Whoever leaves waits for word of what was sent. */
    private _isLeaving = false

    /** What the pupil does for it. */
    protected abstract readonly action: string
    /** The pages above which the entry takes the place of all others. */
    protected abstract readonly placesOfEntries: readonly string[]
    protected abstract get made(): MadeEntry
    protected abstract get scores(): PartScores
    protected abstract _answerContent(): ReactNode
    protected abstract film(): ReactNode
    /** The document of the entry; null when there is nothing in it, which the pupil is told. */
    protected abstract documentText(): string | null
    protected abstract bucketOfDocument(): BucketPathModel | null
    /** Under which its upload is reported, where that is not the page's own. */
    protected readonly keyOfDocument: ModuleKey | null = null
    /** Under which address it was sent, as long as it is open what has become of it. A later visit knows it too. */
    protected abstract sentUrl(): Promise<string | null>
    /** Null once it is sure that the server does not have it. */
    protected abstract noteSent(infoUrl: string | null): Promise<void>

    private get _score(): number {
      return submittedScore(this.made.score)
    }

    private readonly _publish = async () => {
      if (this._submitting) return
      if (this._score < leastScore) {
        this.showMessageDialog(tooLow, {
          cancelText: '直接退出',
          cancelCallback: () => void this._discard(),
          confirmText: '我知道了',
        })
        return
      }
      let work: EventsWorksModel | null = null
      await this.submit(async () => {
        work = await this._submitAnswer()
        return work !== null
      })
      if (work) await this._showWork(work)
    }

    private async _submitAnswer(): Promise<EventsWorksModel | null> {
      const pupil = UserData.loggedUserData
      if (!pupil) return this.refuse('缺少用户信息!') || null
      const text = this.documentText()
      if (!text) return null
      const sent = await this._findSent()
      if (sent) return this._accept(sent, text)
      if (await this._wouldReplace(pupil.id)) return null

      await RevirovIDAviVUDUvizad.shared.isInitedAndRefresh
      const infoUrl = await this.uploadDocument(
        text,
        this.keyOfDocument ?? this.widget.moduleKey,
        this.bucketOfDocument(),
      )
      if (!infoUrl || !this.mounted) return null
      const { eventTask, materialId, duration } = this.made
      const maker = makerOf(pupil)
      const data = {
        userId: pupil.id,
        studentName: maker.name,
        headPhotoUrl: maker.head,
        clazzId: pupil.clazzId,
        schoolId: pupil.schoolId,
        worksSourceType: 'WORKS_ACTIVITY',
        worksActivityId: eventTask.id,
        activityMaterialType: eventTask.isReading ? 'READING' : 'VIDEO',
        materialId,
        score: this._score,
        totalScore: fullScore,
        duration,
        infoUrl,
        infoVersion: documentVersion,
      }
      await this.noteSent(infoUrl)
      const path = '/apiv2/student/activityWorks/save'
      const reply = await this.postTask(new VLDioRequestTask({ path, data, showLoading: false }))
      const id = typeof reply.data === 'string' ? reply.data : null
      const work = id ? new EventsWorksModel(id) : EventsWorksModel.fromJson(reply.data)
      if (reply.isSuccess && work) return this._accept(work, JSON.stringify(data) + text)
      // What the server may have accepted all the same is looked for by the next tap.
      if (!reply.isSuccess) void this.noteSent(null)
      return this.refuse('提交作答数据异常', reply) || null
    }

    /**
     * Whether the pupil has an earlier entry and has not agreed to lose this one, which is now asked. Only the server
     * knows: since the last question another one may have come, from another phone or without a receipt.
     */
    private async _wouldReplace(userId: string | null): Promise<boolean> {
      const { eventTask, materialId } = this.made
      const { dubs, readings } = await requestMaterials(this, eventTask.id, userId)
      const materials: { id: string | null; activityWorksId: string | null }[] = [...dubs, ...readings]
      const entryId = materials.find(({ id }) => id === materialId)?.activityWorksId
      const agreedId = this._replacedId ?? eventTask.replacedId
      if (!VLString.isNotEmpty(entryId) || entryId === agreedId) return false
      this._tellOf(new EventsWorksModel(entryId))
      const statistics = await requestWorksStat(this, entryId).catch(error => {
        if (error instanceof ApiError) return null
        throw error
      })
      const { totalLikes = null, rank = null } =
        EventsWorksModel.fromJson({ ...statistics, id: entryId }) ?? {}
      this.showMessageDialog(statistics ? '' : replacesUnknown, {
        msgTextSpan: statistics && (
          <ReplaceWarning entry="你之前的作品" action="发布" {...{ totalLikes, rank }} />
        ),
        confirmCallback: () => {
          this._replacedId = entryId
          void this._publish()
        },
      })
      return true
    }

    private async _findSent(): Promise<EventsWorksModel | null> {
      const sentUrl = await this.sentUrl()
      return sentUrl === null ? null : findSentEntry(this, this.made.eventTask.id, sentUrl)
    }

    private _accept(work: EventsWorksModel, used: string): EventsWorksModel {
      const { eventTask, material } = this.made
      this.onDone()
      if (used) void material.ossURLsItemReport(url => used.includes(url), eventTask.id)
      this._tellOf(work)
      return work
    }

    /** The screens below may know of no entry, or of one that is no more. */
    private _tellOf(worksModel: EventsWorksModel) {
      const { eventTask, materialId } = this.made
      new EventsWorksUpdatedEventNotification({
        eventTask,
        materialId,
        worksModel,
        isSubmitted: true,
      }).fireEvent()
    }

    private async _showWork(work: EventsWorksModel) {
      if (!this.mounted) return
      const page = await loadCode(() => workPage(this.widget.moduleKey, this.made.eventTask, work))
      if (page) this.vlPushAndRemoveUntil(page.vlPushedRoute, this.placesOfEntries)
      else this.vlPop({ pageNames: this.placesOfEntries })
    }

    private readonly _customPop = () => {
      if (this._submitting || this._isLeaving) return this.toast('作品正在提交，请稍候~')
      this.showMessageDialog('你还没有提交作品哦～\n是否确定退出？退出后不保留本次作答记录', {
        confirmCallback: () => void this._discard(),
      })
    }

    /** What was sent without an answer may be published already, which the pupil then sees. */
    private async _leave(leave: () => void) {
      this._isLeaving = true
      const search = this._findSent().then(work => work ?? 'none')
      const sent = await GlobalLoading.during(inTime(search, patience).catch(() => null))
      this._isLeaving = false
      if (sent instanceof EventsWorksModel) {
        await this._showWork(this._accept(sent, ''))
        return
      }
      if (!sent) {
        this.toast('网络不太好，作品可能已经发布，请稍后在“全部作品”里看看哦~')
        // The lists below show which, as soon as they can load.
        receiptsSettled.next()
      }
      leave()
    }

    private readonly _discard = () =>
      this._leave(() => {
        this.onDone()
        this.vlPop({ pageNames: this.placesOfEntries })
      })

    private readonly _again = () => {
      if (!this._submitting) void this._leave(() => this.vlPop())
    }

    /** It is published, or given up. */
    protected onDone(): void {}

    override widgetOfContent(): ReactNode {
      const { materialName } = this.made
      return (
        <div className={styles.content}>
          <EntryDetails
            author={makerOf(UserData.loggedUserData)}
            time={DateUtil.formatDate(this._madeAt, 'yyyy.MM.dd HH:mm')}
            button={<SmallButton text={`重新${this.action}`} isFilled={false} onTap={this._again} />}
            title="我的作品"
            entries={EventsWidgets.worksWidgetWithNameAndScore({ materialName, score: this._score }, true)}
            scores={this.scores}
          >
            {this._answerContent()}
          </EntryDetails>
        </div>
      )
    }

    override build(): ReactNode {
      const ask = () => {
        this._customPop()
        return false
      }
      return (
        <VLWillPopScope onWillPop={ask}>
          <FilmPage
            film={this.film()}
            onBack={this._customPop}
            footer={<EntryFooter text="发布作品" onTap={() => void this._publish()} />}
          >
            {this.widgetOfContent()}
          </FilmPage>
        </VLWillPopScope>
      )
    }
  }
  return WithReview
}
