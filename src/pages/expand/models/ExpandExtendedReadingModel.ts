import { VLMethodChannel } from '@/common/config/VLMethodChannel.ts'
import type { JsonMap } from '@/platform/json.ts'
import { VLMap } from '@/plugins/base_kit/base/extension/VLMap.ts'
import { identified } from '@/plugins/base_kit/base/utils/identified.ts'
import { type Field, integer, jsonRecord, list, text } from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import { FlutterVLBaseMCPlugin } from '@/plugins/base_kit/FlutterVLBaseMCPlugin.ts'
import { MessageDialog } from '@/plugins/base_ui/widgets/MessageDialog.tsx'
import type { BuildContext } from '@/toolkit/BuildContext.ts'

/** A sentence of a text, with its times as the server writes them. */
export class SentenceItem extends jsonRecord({
  audioURL: text,
  beginTime: text,
  audioTxt: text,
  endTime: text,
  id: text,
  translate: text,
  seq: integer,
}) {}

/** A number in any form; what holds none reads as null. */
const numberAs = (type: 'int' | 'double'): Field<number> => ({
  read: value => VLMap.value({ value }, 'value', type),
})

const fields = {
  audioUrl: text,
  creator: text,
  introduce: text,
  provinceId: numberAs('int'),
  id: text,
  questionsLabel: text,
  secondLibContent: text,
  updateAt: text,
  state: integer,
  photoUrl: text,
  updator: text,
  videoUrl: text,
  createAt: text,
  material: text,
  version: text,
  unit: text,
  resource: text,
  type: text,
  gradeType: numberAs('int'),
  list: list(SentenceItem),
  passageType: numberAs('int'),
  libContent: text,
  secondList: list(SentenceItem),
  source: text,
  name: text,
  translate: text,
  totalScore: numberAs('double'),
  score: numberAs('double'),
  secondTranslate: text,
  cityId: numberAs('int'),
  content: text,
  shortName: text,
  difficult: integer,
  secondContentText: text,
  englishName: text,
  practiceModeNum: integer,
  practicedNum: integer,
}
const ReadingRecord = jsonRecord(fields)

/** Packs of texts, among all that the host keeps. */
const packFlag = '3'

/** A text to read beyond the lessons. The host practises it. One with a value of a wrong type cannot be read. */
export class ExpandExtendedReadingModel extends identified(ReadingRecord) {
  /** "2024/03/05" */
  get dateOfList(): string {
    return (this.updateAt ?? '').split('T', 1).join().replaceAll('-', '/')
  }

  /** Offers to free the room that the text takes on the phone; gives false when it takes none. */
  async deleteCachedResource(context: BuildContext): Promise<boolean> {
    const { id: itemId, name, shortName, version } = this
    const pack: JsonMap = { itemId, name: name ?? shortName ?? '', version: version ?? '0' }
    const host = VLMethodChannel.shared
    if (!(await host.resourceExist(packFlag, pack))) return false
    if (context.route?.isActive === false) return true
    const remove = async () => {
      const isDone = await host.resourceDelete(packFlag, pack)
      void FlutterVLBaseMCPlugin.shared.toast(isDone ? '删除成功' : '删除失败')
    }
    MessageDialog.showMessageDialog(context, '是否删除资源？', { confirmCallback: () => void remove() })
    return true
  }
}
