import { AppWidget } from '@/common/base/AppWidget.ts'
import type { BaseWidget } from '@/plugins/base_kit/base/widgets/BaseWidget.ts'
import { StrangeWordsState } from './books/StrangeWordsState.tsx'
import { UnitWordsState } from './books/UnitWordsState.tsx'
import type { WordUnitModel } from './model/WordUnitModel.ts'

export interface WordBookOptions {
  /** Whose words are listed; without one, the pupil's own strange words are. */
  wordUnit?: WordUnitModel | null
  /** The word module that led here. This and the next two are for the practice that opens from here. */
  moduleId?: string | null
  lockStatus?: number
  title?: string | null
}

/** A list of words: those that the pupil has collected, or those of a unit. */
export class WordBookPage extends AppWidget {
  constructor(
    /** Where the words are practised. */
    readonly toPractice: (book: WordBookOptions) => BaseWidget,
    readonly options: WordBookOptions = {},
  ) {
    super()
  }

  override createState() {
    return this.options.wordUnit ? new UnitWordsState() : new StrangeWordsState()
  }
}
