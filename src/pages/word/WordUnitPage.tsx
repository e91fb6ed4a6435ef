import { ChooseUnitPage, ChooseUnitState } from '@/common/books/ChooseUnitState.tsx'
import { WordChangeUnit } from '@/common/events/WordChangeUnit.ts'
import { EnentBusUtils } from '@/common/utils/eventbus/EnentBusUtils.ts'
import { PageName } from '@/pages/enum/PageName.ts'
import { WordBookCache } from './model/WordBookCache.ts'
import { WordBookModelV2 } from './model/WordBookModelV2.ts'
import { WordUnitModel } from './model/WordUnitModel.ts'
import { fetchUnitWords } from './utils/fetchUnitWords.ts'
import { WordSelectBookPage } from './WordSelectBookPage.tsx'

/** Where the pupil chooses the unit whose words are practised. Closes with it. */
export class WordUnitPage extends ChooseUnitPage<WordBookModelV2> {
  override createState() {
    return new WordUnitPageState()
  }
}

class WordUnitPageState extends ChooseUnitState<WordBookModelV2, WordUnitModel> {
  protected override readonly pageName = PageName.wordChooseUnit

  protected readUnit(json: unknown) {
    return WordUnitModel.fromJson(json)
  }

  protected selectBook() {
    return new WordSelectBookPage().beingPush(this.context)
  }

  protected isBook(chosen: unknown) {
    return chosen instanceof WordBookModelV2
  }

  protected async countContents(unit: WordUnitModel) {
    return (await fetchUnitWords(this, unit, this.widget.moduleId)).length
  }

  protected async keepChoice(book: WordBookModelV2, unit: WordUnitModel, count: number) {
    unit.wordCount = count
    await WordBookCache.updateCache(book, unit)
    EnentBusUtils.eventBus.fire(new WordChangeUnit())
    return unit
  }
}
