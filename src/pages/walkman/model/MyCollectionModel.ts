import { forgiving, jsonRecord, text } from '@/plugins/base_kit/base/utils/jsonRecord.ts'
import { ownMaterial } from './ownMaterial.ts'

/** A material that the pupil has collected. */
export class MyCollectionModel extends jsonRecord({
  ...ownMaterial,
  ...forgiving({ collectionAt: text, collectionId: text }),
}) {}
