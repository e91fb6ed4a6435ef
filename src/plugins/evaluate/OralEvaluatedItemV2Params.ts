import {
  integer,
  jsonRecord,
  lenientDecimal,
  record,
  text,
  truncated,
} from '@/plugins/base_kit/base/utils/jsonRecord.ts'

export class OralEvaluatedItemV2ParamsApp extends jsonRecord({
  sig: text,
  deviceId: text,
  timestamp: text,
  connect_id: text,
  userId: text,
  applicationId: text,
}) {}

export class OralEvaluatedItemV2ParamsAudio extends jsonRecord({
  sampleBytes: integer,
  channel: integer,
  sampleRate: integer,
  audioType: text,
}) {}

export class OralEvaluatedItemV2ParamsRequest extends jsonRecord({
  syldet: integer,
  symbol: integer,
  request_id: text,
  precision: lenientDecimal,
  rateScale: lenientDecimal,
  rank: truncated,
  attachOralEvaluatedItemV2ParamsAudioUrl: integer,
  refText: text,
  coreType: text,
}) {}

/** The request as the engine echoes it. */
export class OralEvaluatedItemV2Params extends jsonRecord({
  app: record(OralEvaluatedItemV2ParamsApp),
  audio: record(OralEvaluatedItemV2ParamsAudio),
  request: record(OralEvaluatedItemV2ParamsRequest),
}) {}
