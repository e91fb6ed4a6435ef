import { ChooseUnitPage, ChooseUnitState } from '@/common/books/ChooseUnitState.tsx'
import { PageName } from '@/pages/enum/PageName.ts'
import { fetchUnitModules } from '../fetchUnitModules.ts'
import { ListenAndReadTheText_PickBookPage } from './ListenAndReadTheText_PickBookPage.tsx'
import { ListenAndReadTheText_BookModel } from './models/ListenAndReadTheText_BookModel.ts'
import { ListenAndReadTheText_BookUnitModel } from './models/ListenAndReadTheText_BookUnitModel.ts'
import { ListenAndReadTheText_PickBookUnitCache } from './models/ListenAndReadTheText_PickBookUnitCache.ts'

/** Where the pupil chooses the unit whose texts are practised. Closes with the choice of book and unit. */
export class ListenAndReadTheText_PickBookUnitPage extends ChooseUnitPage<ListenAndReadTheText_BookModel> {
  override createState() {
    return new ListenAndReadTheText_PickBookUnitPageState()
  }
}

class ListenAndReadTheText_PickBookUnitPageState extends ChooseUnitState<
  ListenAndReadTheText_BookModel,
  ListenAndReadTheText_BookUnitModel
> {
  protected override readonly pageName = PageName.textChooseUnit

  protected readUnit(json: unknown) {
    return ListenAndReadTheText_BookUnitModel.fromJson(json)
  }

  protected selectBook() {
    return new ListenAndReadTheText_PickBookPage().beingPush(this.context)
  }

  protected isBook(chosen: unknown) {
    return chosen instanceof ListenAndReadTheText_BookModel
  }

  protected async countContents(unit: ListenAndReadTheText_BookUnitModel) {
    const modules = await fetchUnitModules(this, unit, this.widget.moduleId)
    return modules.flatMap(({ textbookGroupModuleData }) => textbookGroupModuleData ?? []).length
  }

  protected keepChoice(book: ListenAndReadTheText_BookModel, unit: ListenAndReadTheText_BookUnitModel) {
    return ListenAndReadTheText_PickBookUnitCache.UpdateCache(book, unit)
  }
}
