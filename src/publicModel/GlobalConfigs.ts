import { forgiving, jsonRecord, text, texts } from '@/plugins/base_kit/base/utils/jsonRecord.ts'

/** Which engine scores one kind of spoken answer in some feature areas. */
export class GlobalConfigs extends jsonRecord(
  forgiving({
    oralType: text,
    engineType: text,
    moduleKeys: texts,
  }),
) {}
