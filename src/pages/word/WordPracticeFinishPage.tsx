import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetStateNetRequest } from '@/common/base/AppWidgetStateNetRequest.tsx'
import type { ModuleKey } from '@/common/report/ModuleKey.ts'
import type { WordExamType } from '@/pages/enum/WordExamType.ts'
import type { WordDetailsModel } from './model/WordDetailsModel.ts'
import type { RunKind } from './RunKind.ts'
import type { WordQuizOptions } from './WordQuizPage.ts'

type WordPracticeFinishOptions = Pick<
  WordQuizOptions,
  'wordUnit' | 'moduleId' | 'answerCacheModel' | 'sceneTypeEnum' | 'homeworkType'
>

/** What has become of the words of a practice. */
export class WordPracticeFinishPage extends AppWidget {
  constructor(
    readonly runKind: RunKind,
    readonly words: readonly WordDetailsModel[],
    readonly type: WordExamType,
    readonly seconds: number,
    moduleKey: ModuleKey,
    /** Handed on to another practice of the same kind. */
    readonly options: WordPracticeFinishOptions = {},
  ) {
    super({ moduleKey })
  }

  override createState() {
    return new WordPracticeFinishPageState()
  }
}

class WordPracticeFinishPageState extends AppWidgetStateNetRequest<WordPracticeFinishPage> {
  override widgetOfContent(): ReactNode {
    return null
  }
}
