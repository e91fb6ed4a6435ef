import { AppWidget } from '@/common/base/AppWidget.ts'
import { AppWidgetStateRouteAware } from '@/common/base/AppWidgetStateRouteAware.ts'
import type { WordBookModelV2 } from './model/WordBookModelV2.ts'

interface WordUnitOptions {
  /** Opened by the choice of a book, which closes together with this page. */
  fromSelectBook?: boolean
}

/** Where the pupil chooses the unit whose words are practised. Closes with it. */
export class WordUnitPage extends AppWidget {
  constructor(
    readonly book: WordBookModelV2,
    /** The word module. */
    readonly moduleId: string,
    readonly options: WordUnitOptions = {},
  ) {
    super()
  }

  override createState() {
    return new WordUnitPageState()
  }
}

class WordUnitPageState extends AppWidgetStateRouteAware<WordUnitPage> {}
