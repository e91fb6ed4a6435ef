import type { AppWidget } from '@/common/base/AppWidget.ts'
import { WholeLoad } from '@/common/base/WholeLoad.ts'
import { openScreen } from '@/common/utils/openScreen.ts'
import { VLPlayVideoItem } from '@/common/widgets/video/VLPlayVideoItem.ts'
import type { EventsTaskModel } from '@/pages/events/models/EventsTaskModel.ts'
import type { JsonMap } from '@/platform/json.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import type { TaskBadDetailsData } from '@/publicModel/TaskBadDetailsData.ts'
import { dubDestinations } from '../dubDestinations.ts'
import { type DubScores, type DubSentences, dubScoresOf } from '../dubScores.ts'
import type { ExpandDubVideoMaterialModel } from '../models/ExpandDubVideoMaterialModel.ts'
import { requestMaterial } from '../requestMaterial.ts'
import { DubbedFilmState } from './DubbedFilmState.ts'

/** A dub that the server keeps: a work of practice, or an entry of a contest. */
interface SavedDub {
  materialId: string | null
  /** Its document; null when there is none, or none that can be read. */
  loadAnswerData(): Promise<JsonMap | null>
}

interface Purpose {
  /** The pupil may not dub. */
  locked: boolean
  /** Homework with the same film. */
  task?: TaskBadDetailsData | null
  /** The contest for which it is dubbed. */
  eventTask?: EventsTaskModel | null
}

/** Loads a saved dub with its film, and plays it. */
export abstract class DubWorkState<W extends AppWidget> extends WholeLoad(DubbedFilmState)<W> {
  protected material: ExpandDubVideoMaterialModel | null = null
  protected videoItem: VLPlayVideoItem | null = null
  /** With the results that the work has brought. */
  protected sentences: DubSentences | null = null
  protected scores: DubScores = { overall: 0, accuracy: 0, integrity: 0, fluency: 0 }

  /** Ends once the material is there. The answer and the film follow. */
  protected async loadDub(work: SavedDub): Promise<void> {
    const { materialId } = work
    if (!VLString.isNotEmpty(materialId)) return this.toast('数据异常，缺少materialId')
    const material = await this.fetchMaterial(materialId)
    if (!material) throw new Error('The server refuses the material')
    this.isDubAwaited = true
    this.setState(() => {
      this.material = material
    })
    void this.loadAnswerData(work, material)
    void this.showMaterialFilm(material)
  }

  /** Null when the server refuses it. */
  protected fetchMaterial(materialId: string): Promise<ExpandDubVideoMaterialModel | null> {
    return requestMaterial(this, materialId)
  }

  /** What an earlier load has brought stays when this one brings nothing. */
  private async loadAnswerData(work: SavedDub, material: ExpandDubVideoMaterialModel) {
    const document = await work.loadAnswerData().catch(() => null)
    const sentences = await material.loadAnswerData(document)
    if (!this.mounted || this.material !== material) return
    this.isDubAwaited = false
    if (!sentences) return this.tellMissingAnswers()
    this.setDub(document?.audioURL)
    this.setState(() => {
      this.sentences = sentences
      this.scores = dubScoresOf(sentences)
    })
  }

  private async showMaterialFilm(material: ExpandDubVideoMaterialModel) {
    const path = await this.fetchFilm(material.videoUrl)
    if (!path || !this.mounted || this.material !== material) return
    // A film that is there already goes on while the page is refreshed.
    if (this.videoItem?.path === path && !this._videoError) return
    this.videoItem = new VLPlayVideoItem(path, 'file', { allowFullScreen: false })
    this.showDubbedFilm(this.videoItem)
  }

  /** Lets the pupil dub the same film. */
  protected openRecording(purpose: Purpose) {
    const { material, videoItem } = this
    const { moduleKey } = this.widget
    if (!material || !videoItem) return this.toast('配音视频资源异常！')
    if (!VLString.isNotEmpty(material.backgroundAudioUrl)) return this.toast('背景音频异常！')
    const dub = { moduleKey, materialModel: material, videoItem: videoItem.copy(), task: null }
    void openScreen(this.context, dubDestinations.recording({ ...dub, ...purpose }))
  }
}
