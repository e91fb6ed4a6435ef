import { integer, jsonRecord } from './jsonRecord.ts'

export class OralEvaluatedItemV2CloudPlatform extends jsonRecord({ origin_audio_length: integer }) {}
