import { forgiving, jsonRecord, text } from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import { ownMaterial } from './ownMaterial.ts'

/** A material that the pupil likes. */
export class MyLikeModel extends jsonRecord({
  ...ownMaterial,
  ...forgiving({ likesAt: text, likesId: text }),
}) {}
