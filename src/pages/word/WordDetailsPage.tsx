import type { ReactNode } from 'react'
import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetStateRouteAware } from '@/common/base/AppWidgetStateRouteAware.ts'
import type { ModuleKey } from '@/common/report/ModuleKey.ts'
import { AppBarUtils } from '@/common/utils/AppBarUtils.tsx'
import { Scaffold } from '@/toolkit/Scaffold.tsx'

interface WordDetailsPageOptions {
  /** Shown between two words of a practice. */
  fromPractice?: boolean
  onContinue?: (() => void) | null
  /** A phrase of the material service, which no word book takes. */
  isWordPhrase?: boolean
}

/** The dictionary entry of one word. */
export class WordDetailsPage extends AppWidget {
  constructor(
    moduleKey: ModuleKey,
    readonly id: string,
    readonly options: WordDetailsPageOptions = {},
  ) {
    super({ moduleKey })
  }

  override createState() {
    return new WordDetailsPageState()
  }
}

class WordDetailsPageState extends AppWidgetStateRouteAware<WordDetailsPage> {
  override build(): ReactNode {
    return <Scaffold appBar={AppBarUtils.buildCommonAppBar(this.context, { titleText: '单词详情' })} />
  }
}
