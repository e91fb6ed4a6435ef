import { integer, jsonRecord, record, text } from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import { OralEvaluatedItemV2ParamsApp } from './OralEvaluatedItemV2Params.ts'

export class OralEvaluatedItemV2ConnectParamSdk extends jsonRecord({
  source: integer,
  os: text,
  product: text,
  protocol: integer,
  arch: text,
  os_version: text,
  version: integer,
  type: integer,
}) {}

export class OralEvaluatedItemV2ConnectParam extends jsonRecord({
  app: record(OralEvaluatedItemV2ParamsApp),
  sdk: record(OralEvaluatedItemV2ConnectParamSdk),
}) {}

/** The connection as the engine echoes it. */
export class OralEvaluatedItemV2Connect extends jsonRecord({
  param: record(OralEvaluatedItemV2ConnectParam),
  cmd: text,
}) {}
