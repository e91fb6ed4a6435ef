import { type Backend, Refusal } from '../Backend.ts'
import { type Dub, dubOf } from '../dubs.ts'
import type { DubWorks } from '../dubWorks.ts'
import { favoritesOf, isFavorite } from '../favorites.ts'
import { answerLikes, isLikedBy, like } from '../likes.ts'
import { timeText } from '../orders.ts'
import { pageOf } from '../pageOf.ts'
import { share } from '../share.ts'

const notThere = new Refusal(30, '作品不存在')

/** The dubs that pupils have saved: their own lists, and what others say to them. */
export function addDubWorks(backend: Backend, works: DubWorks): void {
  const filmOf = (dub: Dub) => `${backend.origin}/media/${dub.name}.mp4`
  share(backend, '/student/works', 'worksId', id => {
    const work = works.find(id)
    const dub = dubOf(work?.materialId)
    if (!work || !dub) return null
    return { title: dub.title, maker: work.studentName, film: filmOf(dub), document: work.infoUrl }
  })
  share(backend, '/student/material', 'materialId', id => {
    const dub = dubOf(id)
    return dub && { title: dub.title, maker: null, film: filmOf(dub), document: null }
  })

  backend.route('/apiv2/student/dubWorks/selectPageByStudent', ({ headers, data }) => {
    const { studentId, publish, orderSort } = data
    const found = works
      .of(headers.udid)
      .filter(work => work.studentId === studentId && work.publish === publish)
      .sort((one, other) => one.createAt.localeCompare(other.createAt))
    return pageOf(
      (orderSort === 'desc' ? found.reverse() : found).map(work => works.shown(work)),
      data,
    )
  })
  backend.route('/apiv2/student/dubWorks/getDetailById', ({ headers, data }) => {
    const work = works.of(headers.udid).find(({ id }) => id === data.worksId)
    if (!work) return notThere
    const collectFlag = isFavorite(headers.udid, data.studentId, 'DUB_WORKS', work.id)
    const likesFlag = isLikedBy(work, data.studentId)
    return { ...works.shown(work), collectFlag, likesFlag }
  })
  backend.route('/apiv2/student/userCollection/findCollectDubWorksPage', ({ headers, data }) => {
    const ids = favoritesOf(headers.udid, data.studentId, 'DUB_WORKS')
    const found = ids.flatMap(id => works.of(headers.udid).find(work => work.id === id) ?? [])
    return pageOf(
      found.map(work => works.shown(work)),
      data,
    )
  })
  backend.route('/apiv2/student/dubWorks/batchRemove', ({ headers, data }) => {
    works.remove(headers.udid, works.ownOf(headers.udid, data))
    return true
  })
  backend.route('/apiv2/student/dubWorks/batchPublish', ({ headers, data }) => {
    const now = timeText()
    for (const work of works.ownOf(headers.udid, data)) Object.assign(work, { publish: 1, publishAt: now })
    return true
  })
  answerLikes(backend, 'DUB_WORKS', ({ headers, data }) => {
    const work = works.of(headers.udid).find(({ id }) => id === data.materialId)
    if (!work) return notThere
    like(work, data)
    return true
  })
}
