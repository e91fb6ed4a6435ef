/*
 * Finds the details of a material by its kind and id, and counts plays of listening materials. A
 * table maps each materialTypeId to a finder in another folder; the finders share one signature,
 * though some need only part of it. A new kind needs only a new entry there.
 */
import { type Backend, type Call, Refusal } from '../Backend.ts'
import { entryMaterial } from '../events/events.ts'
import { materialOfItem } from '../itemMaterials.ts'
import { albumDetails, albumOf, subscribersOf } from '../listening/albums.ts'
import { countPlay, listeningMaterial } from '../listening/materials.ts'
import { paperOf } from '../papers/papers.ts'
import { wordEntryOf } from '../words/entry.ts'

/** How the details of each kind of material are found. */
const kinds: Record<string, (id: unknown, origin: string, call: Call) => unknown> = {
  'content.material.album': (id, origin, call) => {
    const album = albumOf(id)
    return album && albumDetails(album, origin, subscribersOf(call, album.id))
  },
  'content.material.listenReadMaterial': listeningMaterial,
  'content.material.reading': entryMaterial,
  'content.material.video': entryMaterial,
  'content.material.wordPhrase': wordEntryOf,
  'content.material.writtenGroup': paperOf,
}

/** The materials of all features, and how often they were played. */
export function addMaterials(backend: Backend): void {
  // An unknown kind skips the call and gives undefined, and a finder may return null or undefined
  // for an unknown id. Both end in the same refusal, so the client cannot tell them apart.
  const detailsOf = (call: Call, id: unknown) =>
    kinds[String(call.data.materialTypeId)]?.(id, backend.origin, call) ?? new Refusal(30, '素材不存在')
  backend.route('/apiv2/common/material/detail', call => detailsOf(call, call.data.t))
  // Here t may be an object with an id or the bare id: both an object whose id is m-1 and the
  // plain string m-1 lead to m-1.
  backend.route('/apiv2/common/material/detailDeep', call =>
    detailsOf(call, Object(call.data.t).id ?? call.data.t),
  )
  // Both routes take the id of an item, not of a material, and share one handler.
  for (const name of ['getMaterialByItemId', 'getMaterialByTaskItemId']) {
    backend.route(`/apiv2/common/material/${name}`, ({ data }) =>
      materialOfItem(String(data.id), backend.origin),
    )
  }
  backend.route('/apiv2/common/listenReadMaterial/addPlayNum', ({ data }) => {
    countPlay(String(data.id))
    return true
  })
}
