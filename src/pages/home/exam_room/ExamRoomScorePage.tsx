import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetStateNetRequest } from '@/common/base/AppWidgetStateNetRequest.tsx'
import { PictureCard } from '@/common/base/PictureCard.tsx'
import { PicturePage } from '@/common/base/PicturePage.tsx'
import { AppBarUtils } from '@/common/utils/AppBarUtils.tsx'
import { readList } from '@/plugins/base_kit/base/utils/readEntries.ts'
import { AppCommonButton } from '@/plugins/base_ui/widgets/AppCommonButton.tsx'
import { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import { argbToCss } from '@/toolkit/color.ts'
import { ExamRoomScoreModel } from './ExamRoomScoreModel.ts'
import styles from './ExamRoomScorePage.module.css'
import { ExamRoomScoreRow } from './ExamRoomScoreRow.tsx'
import { examScoreColor } from './examScoreColor.ts'
import { openExamRoomReport } from './openExamRoomReport.ts'

/** An exam in the computer room, as its list knows it. */
export interface SatExam {
  batchNum: string
  /** The pupil's own record of the exam. */
  examineeId: string
  testName: string
  score: number
  totalScore: number
  groupId: string
}

/** What the pupil has scored in an exam, and in each of its question groups. */
export class ExamRoomScorePage extends AppWidget {
  constructor(readonly exam: SatExam) {
    super()
  }

  createState() {
    return new _ExamRoomScorePageState()
  }
}

class _ExamRoomScorePageState extends AppWidgetStateNetRequest<ExamRoomScorePage> {
  private _scoreList: readonly ExamRoomScoreModel[] = []

  override initState(): void {
    super.initState()
    void this._getTaskBadDetails()
  }

  private async _getTaskBadDetails() {
    const { batchNum, examineeId } = this.widget.exam
    const path = '/apiv2/student/exam/getStudentAnswerList'
    const task = new VLDioRequestTask({ path, data: { batchNum, examineeId } })
    try {
      const { data } = await this.postTask(task, { returnSuccessOnly: true })
      const scores = readList(data, json => ExamRoomScoreModel.fromJson(json))
      this.setState(() => {
        this._scoreList = scores
        this.loadDataStatus = 'success'
      })
    } catch (error) {
      this.showLoadFailure(error, { hasContent: false })
    }
  }

  override build(): ReactNode {
    return (
      <PicturePage
        picture="assets/images/word/单词_主页背景.png"
        appBar={AppBarUtils.buildCommonAppBar(this.context)}
      >
        {this.widgetOfLoadDataStatus({ onTapTry: () => void this._getTaskBadDetails() })}
      </PicturePage>
    )
  }

  override widgetOfContent(): ReactNode {
    const { exam } = this.widget
    const { testName, score, totalScore } = exam
    const color = argbToCss(examScoreColor(score, totalScore))
    const total = (
      <section className={styles.total}>
        <p className={styles.score}>
          <b style={{ color }}>{score.toFixed(1)}</b>/{totalScore.toFixed(1)}分
        </p>
        <p className={styles.label}>总成绩</p>
        <AppCommonButton text="查看报告" onTap={() => openExamRoomReport(this.context, exam)} />
      </section>
    )
    return (
      <PictureCard title={testName} below={total}>
        {this._scoreList.map((each, index) => (
          <ExamRoomScoreRow
            key={index}
            group={each}
            onTap={() => openExamRoomReport(this.context, exam, each)}
          />
        ))}
      </PictureCard>
    )
  }
}
