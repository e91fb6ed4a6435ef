import { type Backend, Refusal } from '../Backend.ts'
import { countPlay, listeningMaterial } from '../listening.ts'

/** How the details of each kind of material are found. */
const kinds: Record<string, (id: unknown, origin: string) => unknown> = {
  'content.material.listenReadMaterial': listeningMaterial,
}

/** The materials of all features, and how often they were played. */
export function addMaterials(backend: Backend): void {
  backend.route('/apiv2/common/material/detailDeep', ({ data }) => {
    const details = kinds[String(data.materialTypeId)]?.(Object(data.t).id, backend.origin)
    return details ?? new Refusal(30, '素材不存在')
  })
  backend.route('/apiv2/common/listenReadMaterial/addPlayNum', ({ data }) => {
    countPlay(String(data.id))
    return true
  })
}
