import { integer, jsonRecord, text } from '@/plugins/base_kit/base/utils/jsonRecord.ts'

/** One picture of a banner and what a tap on it opens. */
export class BannerImageList extends jsonRecord({
  photoUrl: text,
  url: text,
  name: text,
  actionType: integer,
  videoId: text,
}) {}
