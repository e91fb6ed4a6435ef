import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetStateRouteAware } from '@/common/base/AppWidgetStateRouteAware.ts'

interface WordSelectBookOptions {
  /** The word module whose units follow. */
  moduleId?: string | null
  /** A chosen book leads on to its units, and the page closes with the unit; otherwise it closes with the book. */
  toUnitPage?: boolean
}

/** Where the pupil chooses a textbook. */
export class WordSelectBookPage extends AppWidget {
  constructor(readonly options: WordSelectBookOptions = {}) {
    super()
  }

  override createState() {
    return new WordSelectBookPageState()
  }
}

class WordSelectBookPageState extends AppWidgetStateRouteAware<WordSelectBookPage> {}
