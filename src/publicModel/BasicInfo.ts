import {
  bool,
  decimal,
  forgiving,
  jsonRecord,
  readables,
  record,
  text,
  texts,
} from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import { AppOralEngineGrayConfig } from './AppOralEngineGrayConfig.ts'
import { BannerData } from './BannerData.ts'

class BasicConfig extends jsonRecord(
  forgiving({
    commitAnswerNoExt: bool,
    commitAnswerNoExtSchoolIds: texts,
    commitAnswerNoInfo: bool,
    commitAnswerNoInfoSchoolIds: texts,
    configUpdateTime: decimal,
    appOralEngineGrayConfigV2: record(AppOralEngineGrayConfig),
  }),
) {}

class MeasureParam extends jsonRecord({}) {}

class MainBucketDirs extends jsonRecord(
  forgiving({
    bugTraceLog: text,
    dubHomeworkInfo: text,
    dubHomeworkMedia: text,
    dubWorks: text,
    dubWorksMedia: text,
    feedbackImage: text,
    feedbackLog: text,
    headPhoto: text,
  }),
) {}

class OssParam extends jsonRecord(
  forgiving({
    answerInfoBucketName: text,
    answerMediaBucketName: text,
    endpoint: text,
    id: decimal,
    mainBucketDirs: record(MainBucketDirs),
    mainBucketName: text,
    ossRefreshUrl: text,
  }),
) {}

class OtherInfo extends jsonRecord(
  forgiving({
    customerServicePhone: text,
    customerServiceQq: text,
    customerServiceTime: text,
    userAgreementLink: text,
    userPrivacyLink: text,
  }),
) {}

/** The settings of the whole product. The host keeps them up to date under "basicInfo"; read them at each use. */
export class BasicInfo extends jsonRecord(
  forgiving({
    basicConfig: record(BasicConfig),
    measureParam: record(MeasureParam),
    newBanners: readables(json => BannerData.fromJson(json)),
    ossParam: record(OssParam),
    otherInfo: record(OtherInfo),
  }),
) {}
