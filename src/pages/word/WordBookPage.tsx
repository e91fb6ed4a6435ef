import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetStateRouteAware } from '@/common/base/AppWidgetStateRouteAware.ts'
import type { WordUnitModel } from './model/WordUnitModel.ts'

interface WordBookOptions {
  /** Whose words are listed; without one, the pupil's own strange words are. */
  wordUnit?: WordUnitModel | null
  /** The word module that led here. This and the next two are for the practice that opens from here. */
  moduleId?: string | null
  lockStatus?: number
  title?: string | null
}

/** A list of words: those that the pupil has collected, or those of a unit. */
export class WordBookPage extends AppWidget {
  constructor(readonly options: WordBookOptions = {}) {
    super()
  }

  override createState() {
    return new _WordBookPageState()
  }
}

class _WordBookPageState extends AppWidgetStateRouteAware<WordBookPage> {}
