import { useCloseSheet } from '../widget/OptionSheet.tsx'
import { type PlayList, PlayListWidget } from '../widget/PlayListWidget.tsx'

/** The play list in a sheet, which closes with the choice. */
export function SheetOfMaterials({ callBack, ...list }: PlayList) {
  const close = useCloseSheet()
  const pick = (index: number) => {
    close()
    callBack(index)
  }
  return new PlayListWidget({ ...list, callBack: pick }).toElement()
}
