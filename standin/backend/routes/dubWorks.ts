import { type Backend, Refusal } from '../Backend.ts'
import type { DubWorks } from '../dubWorks.ts'
import { isFavorite } from '../favorites.ts'
import { timeText } from '../orders.ts'
import { pageOf } from '../pageOf.ts'

const notThere = new Refusal(30, '作品不存在')

/** The dubs that pupils have saved: their own lists, and what others say to them. */
export function addDubWorks(backend: Backend, works: DubWorks): void {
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
    const likesFlag = (work.likedBy ?? []).includes(String(data.studentId))
    return { ...works.shown(work), collectFlag, likesFlag }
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
  backend.route('/apiv2/student/userLikes/operateUserLikes', ({ headers, data }) => {
    const work = works.of(headers.udid).find(({ id }) => id === data.materialId)
    if (!work || data.likesMaterialType !== 'DUB_WORKS') return notThere
    works.like(work, data)
    return true
  })
}
