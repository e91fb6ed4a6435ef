import { AppWidget } from '@/common/base/AppWidget.ts'
import type { ModuleKey } from '@/common/report/ModuleKey.ts'
import { ReportManager } from '@/common/report/ReportManager.ts'
import { HandIn } from '@/common/run/HandIn.ts'
import { AppAnswerTools } from '@/common/tools/AppAnswerTools.ts'
import { inTime } from '@/common/utils/inTime.ts'
import type { VLPlayVideoItem } from '@/common/widgets/video/VLPlayVideoItem.ts'
import { asMap } from '@/platform/json.ts'
import { filledText } from '@/plugins/base_kit/base/utils/filledText.ts'
import type { VLMethodChannelResult } from '@/plugins/base_kit/VLMethodChannelResult.ts'
import type { BucketPathModel } from '@/plugins/object_storage/BucketPathModel.ts'
import { type DubScores, type DubSentences, dubScoresOf } from '../dubScores.ts'
import type { ExpandDubVideoMaterialModel } from '../models/ExpandDubVideoMaterialModel.ts'
import { DubbedFilmState } from './DubbedFilmState.ts'

/** A dub that was just made, with the takes in its sentences. */
export interface MadeDub {
  materialModel: ExpandDubVideoMaterialModel
  videoItem: VLPlayVideoItem
  mergedAudioUrl: string
  questionItems: DubSentences
}

/** Shows a dub to the pupil before it is handed in. */
export abstract class DubReviewPage extends AppWidget {
  constructor(
    moduleKey: ModuleKey,
    readonly dub: MadeDub,
  ) {
    super({ moduleKey })
  }
}

/** Milliseconds after which an upload counts as failed, so that the pupil can try again. */
const patience = 60_000

/** Plays the dub and hands it in, once. A failure leaves everything as it was. */
export abstract class DubReviewState<W extends DubReviewPage> extends DubbedFilmState<W> {
  private readonly handIn = new HandIn()
  protected scores: DubScores = { overall: 0, accuracy: 0, integrity: 0, fluency: 0 }

  override initState(): void {
    super.initState()
    const { questionItems, mergedAudioUrl, videoItem } = this.widget.dub
    this.scores = dubScoresOf(questionItems)
    this.setDub(mergedAudioUrl)
    this.showDubbedFilm(videoItem)
  }

  /** The dub is on its way, or the server has it already. */
  protected get _submitting(): boolean {
    return this.handIn.isClosed
  }

  /** `send` answers whether the server has accepted the dub. Nothing happens, and null comes, while one runs. */
  protected submit(send: () => Promise<boolean>): Promise<boolean | null> {
    return this.handIn.run(this.widget.moduleKey.value, async () => {
      try {
        return await send()
      } catch (error) {
        this.tellFailure(error)
        throw error
      } finally {
        this.removeOverlayEntry()
      }
    })
  }

  /** Keeps the document of a dub in the storage. Gives its address; null when the pupil has been told of a failure. */
  protected async uploadDocument(
    text: string,
    moduleKey: ModuleKey,
    bucket: BucketPathModel | null,
  ): Promise<string | null> {
    const upload = AppAnswerTools.uploadInfo(text, moduleKey.value, { bucket })
    return this.addressIn(await inTime(upload, patience))
  }

  /** The address that the storage has answered. */
  protected addressIn(reply: VLMethodChannelResult | null): string | null {
    if (reply?.error) {
      this._reportOtherError(reply.error.detailMessage)
      this.showMessageDialog(reply.error.detailMessage)
      return null
    }
    const url = filledText(reply?.data) ?? filledText(asMap(reply?.data)?.fileUrl)
    if (!url) this.refuse('作答数据上传失败')
    return url
  }

  /** Tells the pupil, and us, why the dub cannot be handed in. */
  protected refuse(reason: string): false {
    this._reportOtherError(reason)
    this.toast(reason)
    return false
  }

  protected _reportOtherError(message: string): void {
    ReportManager.getInstance().handleGeneralError(this.widget.moduleKey.value, '20900', message)
  }
}
