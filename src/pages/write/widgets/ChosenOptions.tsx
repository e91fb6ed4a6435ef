import { WrittenTypesEnum } from '@/pages/enum/WrittenTypesEnum.ts'
import type { WrittenLibModel } from '../model/WrittenLibModel.ts'
import { OptionRows } from './OptionRows.tsx'

/** The options of a lib, to be looked at: the pupil's choice is marked. */
export function ChosenOptions({ lib }: { lib: WrittenLibModel }) {
  const isSingle = lib.writtenType !== WrittenTypesEnum.multiChoice
  return <OptionRows options={lib.titleType?.optionsTypeList ?? []} isSingle={isSingle} onTap={null} />
}
