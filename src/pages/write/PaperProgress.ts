import { runInTurn } from '@/common/utils/runInTurn.ts'
import type { JsonMap } from '@/platform/json.ts'
import { VLLog } from '@/plugins/base_kit/VLLog.ts'
import type { WriteDetailModel } from './model/WriteDetailModel.ts'
import { itemIdOf, type PaperSource } from './paperRequests.ts'

/** The unfinished answers to a paper, as the phone keeps them for the pupil who opened it. */
export class PaperProgress {
  private readonly key: string
  private waiting: Promise<boolean> | null = null

  constructor(
    private readonly paper: WriteDetailModel,
    source: PaperSource,
  ) {
    this.key = paper.cacheKey(itemIdOf(source))
  }

  /**
   * Null when there are none, or none that can be read. Asks a busy phone twice: the next answer would be written over
   * those that it has.
   */
  read(): Promise<JsonMap | null> {
    const get = () => this.paper.cacheGet(this.key, 'map')
    return runInTurn(this.key, () => get().catch(get)).catch(error => {
      VLLog.w('PaperProgress', String(error))
      return null
    })
  }

  /** Keeps what `answers` gives by the time that the phone is ready for it. Answers whether the phone has it. */
  keep(answers: () => JsonMap | null): Promise<boolean> {
    this.waiting ??= runInTurn(this.key, () => {
      this.waiting = null
      return this.write(answers())
    })
    return this.waiting
  }

  remove(): Promise<boolean> {
    return runInTurn(this.key, () => this.write(null))
  }

  private async write(document: JsonMap | null): Promise<boolean> {
    try {
      return await this.paper.cacheSet(this.key, document)
    } catch (error) {
      VLLog.w('PaperProgress', String(error))
      return false
    }
  }
}
