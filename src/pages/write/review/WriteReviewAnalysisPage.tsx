import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetStateRouteAware } from '@/common/base/AppWidgetStateRouteAware.ts'
import { VLAudioPlayer } from '@/common/tools/VLAudioPlayer.ts'
import { KeepAliveWrapper } from '@/common/widgets/KeepAliveWrapper.tsx'
import { WrittenTypesEnum } from '@/pages/enum/WrittenTypesEnum.ts'
import { BasePageView } from '@/plugins/base_ui/widgets/BasePageView.tsx'
import { PageController } from '@/plugins/base_ui/widgets/PageController.ts'
import { ScrollPhysics } from '@/plugins/base_ui/widgets/ScrollPhysics.ts'
import { BlankFillInfo } from '@/plugins/base_ui/widgets/textspan/BlankFillInfo.ts'
import type { WriteDetailModel } from '../model/WriteDetailModel.ts'
import type { WriteModel } from '../model/WriteModel.ts'
import { questionTypeOf } from '../questionTypes.ts'
import { pagesOf, type WrittenPage } from '../WrittenPage.ts'
import { watchEndPull } from '../watchEndPull.ts'
import { PaperFrame } from '../widgets/PaperFrame.tsx'
import { WriteTitleContentItem } from '../widgets/WriteTitleContentItem.tsx'
import { WriteReviewAnswerSheetPage } from './WriteReviewAnswerSheetPage.tsx'
import { WriteReviewItem } from './widgets/WriteReviewItem.tsx'

/** A paper that was handed in, with the right answers and what there is to say about them. */
export class WriteReviewAnalysisPage extends AppWidget {
  constructor(
    /** With the pupil's answers. */
    readonly writeDetailModel: WriteDetailModel,
  ) {
    super()
  }

  createState() {
    return new WriteReviewAnalysisPageState()
  }
}

/** Milliseconds in which the lines of a matching question appear. The page stays until then. */
const drawingTime = 800

/** The blanks can be read only, each in the colour of its answer. */
function closeBlanks(question: WriteModel) {
  for (const blank of question.blankInfoListOfAllLib) {
    blank.state = 'reviewing'
    blank.fillResult = question.getIndexAndLibBy(blank.infoId)?.second.answerResult ?? null
    if (blank instanceof BlankFillInfo) blank.enabled = false
  }
}

class WriteReviewAnalysisPageState extends AppWidgetStateRouteAware<WriteReviewAnalysisPage> {
  private pages: WrittenPage[] = []
  /** Made once, so that each keeps what the pupil has opened in it. */
  private readonly views: ReactNode[] = []
  private readonly _pageController = new PageController()
  private current = 0
  private isLocked = false
  /** Questions whose lines have been drawn. */
  private readonly drawn = new Set<WriteModel>()

  override initState(): void {
    super.initState()
    this.pages = pagesOf(this.widget.writeDetailModel)
    for (const { question } of this.pages) closeBlanks(question)
    watchEndPull(this._pageController, () => this._pushAnswerSheet())
    this._pageViewOnPageEndChanged(0)
  }

  private _pageViewOnPageEndChanged(index: number): void {
    this.current = index
    const question = this.pages[index]?.question
    if (question?.writtenType === WrittenTypesEnum.choiceConnection && !this.drawn.has(question)) {
      this.drawn.add(question)
      this.isLocked = true
      setTimeout(() => this.setState(() => (this.isLocked = false)), drawingTime)
    }
    this.setState()
  }

  private _pushAnswerSheet(): void {
    if (!this.context.route?.isCurrent) return
    const onTapLib = (question: WriteModel) => {
      const index = this.pages.findIndex(page => page.question === question)
      if (index >= 0) this._pageController.jumpToPage(index)
    }
    void new WriteReviewAnswerSheetPage(this.widget.writeDetailModel, onTapLib).beingPush(this.context)
  }

  private buildPage(index: number): ReactNode {
    const question = this.pages[index]?.question
    if (!question) return null
    const type = questionTypeOf(question)
    const view = type ? new WriteReviewItem(question, type) : new WriteTitleContentItem(question)
    this.views[index] ??= <KeepAliveWrapper>{view.toElement()}</KeepAliveWrapper>
    return this.views[index]
  }

  override build(): ReactNode {
    return (
      <PaperFrame
        pages={this.pages}
        current={this.current}
        onBack={() => this.vlPop()}
        onSheet={() => this._pushAnswerSheet()}
      >
        {BasePageView.builder(
          this._pageController,
          (_, index) => this.buildPage(index),
          this.pages.length,
          this.isLocked ? ScrollPhysics.never : ScrollPhysics.bouncing,
          {
            onPageStartChanged: () => void VLAudioPlayer.pause(),
            onPageEndChanged: index => this._pageViewOnPageEndChanged(index),
          },
        )}
      </PaperFrame>
    )
  }
}
