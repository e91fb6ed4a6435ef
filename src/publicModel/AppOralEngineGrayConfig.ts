import { bool, forgiving, jsonRecord, readables } from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import { GlobalConfigs } from './GlobalConfigs.ts'

const entries = readables(json => GlobalConfigs.fromJson(json))

/** How a speech engine is released to some pupils first. The entries of the pupil's school rule when there are any. */
export class AppOralEngineGrayConfig extends jsonRecord(
  forgiving({
    grayEngineConfigEnable: bool,
    globalConfigs: entries,
    mySchoolConfigs: entries,
  }),
) {}
