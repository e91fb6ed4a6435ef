import { SelectBookPage, SelectBookState } from '@/common/books/SelectBookState.tsx'
import { PageName } from '@/pages/enum/PageName.ts'
import type { WordBookModelV2 } from './model/WordBookModelV2.ts'
import { WordMaterialModel } from './model/WordMaterialModel.ts'

/** Where the pupil chooses the textbook whose words are practised. */
export class WordSelectBookPage extends SelectBookPage<WordBookModelV2> {
  override createState() {
    return new WordSelectBookPageState()
  }
}

class WordSelectBookPageState extends SelectBookState<WordBookModelV2> {
  protected override readonly pageName = PageName.wordChooseBook
  protected readonly contentMaterialType = 'WORD'

  protected readSeries(json: unknown) {
    return WordMaterialModel.fromJson(json)
  }
}
