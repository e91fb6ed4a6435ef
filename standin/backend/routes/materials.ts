import { type Backend, Refusal } from '../Backend.ts'
import { entryMaterial } from '../events/events.ts'
import { materialOfItem } from '../itemMaterials.ts'
import { albumDetails, albumOf } from '../listening/albums.ts'
import { countPlay, listeningMaterial } from '../listening/materials.ts'
import { paperOf } from '../papers/papers.ts'
import { wordEntryOf } from '../words/entry.ts'

/** How the details of each kind of material are found. */
const kinds: Record<string, (id: unknown, origin: string) => unknown> = {
  'content.material.album': (id, origin) => {
    const album = albumOf(id)
    return album && albumDetails(album, origin)
  },
  'content.material.listenReadMaterial': listeningMaterial,
  'content.material.reading': entryMaterial,
  'content.material.video': entryMaterial,
  'content.material.wordPhrase': wordEntryOf,
  'content.material.writtenGroup': paperOf,
}

/** The materials of all features, and how often they were played. */
export function addMaterials(backend: Backend): void {
  const detailsOf = (materialTypeId: unknown, id: unknown) =>
    kinds[String(materialTypeId)]?.(id, backend.origin) ?? new Refusal(30, '素材不存在')
  backend.route('/apiv2/common/material/detail', ({ data }) => detailsOf(data.materialTypeId, data.t))
  backend.route('/apiv2/common/material/detailDeep', ({ data }) =>
    detailsOf(data.materialTypeId, Object(data.t).id ?? data.t),
  )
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
