import { decimal, forgiving, jsonRecord, text } from '@/plugins/base_kit/base/utils/jsonRecord.ts'

/** An album that the pupil has subscribed to. */
export class MySubscribeModel extends jsonRecord(
  forgiving({
    id: text,
    name: text,
    coverPicture: text,
    subscribeNum: decimal,
    playNum: decimal,
    subscribeAt: text,
    subscribeId: text,
  }),
) {}
