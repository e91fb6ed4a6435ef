import type { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetStateNetRequest } from '@/common/base/AppWidgetStateNetRequest.tsx'
import type { ModuleKey } from '@/common/report/ModuleKey.ts'
import { ReportManager } from '@/common/report/ReportManager.ts'
import { AppAnswerTools } from '@/common/tools/AppAnswerTools.ts'
import { inTime } from '@/common/utils/inTime.ts'
import { asMap } from '@/platform/json.ts'
import { filledText } from '@/plugins/base_kit/base/utils/filledText.ts'
import { GlobalLoading } from '@/plugins/base_kit/base/widgets/GlobalLoading.tsx'
import type { VLMethodChannelResult } from '@/plugins/base_kit/VLMethodChannelResult.ts'
import { sendingTime } from '@/plugins/net/core/sendRequest.ts'
import { ApiError } from '@/plugins/net/error/ApiError.ts'
import type { ResponseData } from '@/plugins/net/response/ResponseData.ts'
import type { BucketPathModel } from '@/plugins/object_storage/BucketPathModel.ts'
import type { Constructor } from '@/toolkit/mixin.ts'
import { HandIn } from './HandIn.ts'

/** Milliseconds after which an upload counts as failed, so that the pupil can try again. */
const patience = 60_000

/** For a page that shows what the pupil has made, and hands it in, once. A failure leaves everything as it was. */
export function Submission<T extends Constructor<AppWidgetStateNetRequest>>(Base: T) {
  abstract class WithSubmission extends Base {
    private readonly handIn = new HandIn()

    /** It is on its way, or the server has it already. */
    protected get _submitting(): boolean {
      return this.handIn.isClosed
    }

    /** `send` answers whether the server has accepted it. Nothing happens, and null comes, while one runs. */
    protected submit(send: () => Promise<boolean>): Promise<boolean | null> {
      return this.handIn.run(this.widget.moduleKey.value, async () => {
        try {
          return await GlobalLoading.during(send())
        } catch (error) {
          this.tellFailure(error)
          throw error
        }
      })
    }

    /** Keeps its document in the storage. Gives the address; null when the pupil has been told of a failure. */
    protected async uploadDocument(
      text: string,
      moduleKey: ModuleKey,
      bucket: BucketPathModel | null,
    ): Promise<string | null> {
      const upload = AppAnswerTools.uploadInfo(text, moduleKey.value, { bucket })
      return this.addressIn(await inTime(upload, Math.max(patience, sendingTime(text))))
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

    /** Tells the pupil, and us, why it cannot be handed in. What the server says to a refusal shows already. */
    protected refuse(reason: string, reply: ResponseData | null = null): false {
      this._reportOtherError(reason)
      const isTold = reply?.isSuccess === false && ApiError.fromResponse(reply).isTold
      if (!isTold) this.toast(reason)
      return false
    }

    protected _reportOtherError(message: string): void {
      ReportManager.getInstance().handleGeneralError(this.widget.moduleKey.value, '20900', message)
    }
  }
  return WithSubmission
}

export abstract class SubmissionState<W extends AppWidget = AppWidget> extends Submission(
  AppWidgetStateNetRequest,
)<W> {}
