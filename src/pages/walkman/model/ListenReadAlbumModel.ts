import { decimal, forgiving, jsonRecord, text } from '@/plugins/base_kit/base/utils/jsonRecord.ts'

/** An album as the list of a module shows it. */
export class ListenReadAlbumModel extends jsonRecord(
  forgiving({
    id: text,
    name: text,
    introduction: text,
    coverPicture: text,
    onlineTime: text,
    subscribeNum: decimal,
    playNum: decimal,
    materialNum: decimal,
    seq: decimal,
  }),
) {}
