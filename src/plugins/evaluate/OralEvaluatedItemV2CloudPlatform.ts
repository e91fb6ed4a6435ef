import { integer, jsonRecord } from '@/plugins/base_kit/base/utils/jsonRecord.ts'

export class OralEvaluatedItemV2CloudPlatform extends jsonRecord({ origin_audio_length: integer }) {}
