import { SelectBookPage, SelectBookState } from '@/common/books/SelectBookState.tsx'
import { PageName } from '@/pages/enum/PageName.ts'
import type { ListenAndReadTheText_BookModel } from './models/ListenAndReadTheText_BookModel.ts'
import { ListenAndReadTheText_BookTreeModel } from './models/ListenAndReadTheText_BookTreeModel.ts'

/** Where the pupil chooses the textbook whose texts are practised. */
export class ListenAndReadTheText_PickBookPage extends SelectBookPage<ListenAndReadTheText_BookModel> {
  override createState() {
    return new ListenAndReadTheText_PickBookPageState()
  }
}

class ListenAndReadTheText_PickBookPageState extends SelectBookState<ListenAndReadTheText_BookModel> {
  protected override readonly pageName = PageName.textChooseBook
  protected readonly contentMaterialType = 'READING'

  protected readSeries(json: unknown) {
    return ListenAndReadTheText_BookTreeModel.fromJson(json)
  }
}
