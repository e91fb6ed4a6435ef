/*
 * Lists a user's notices in pages and marks them as read or deletes them. The notices belong to a
 * udid and a user together, so the same user on another device is looked up separately.
 */
import type { Backend } from '../Backend.ts'
import { Notices } from '../notices.ts'

/**
 * One object for the whole process: the home tab imports it too, and a second one would let its
 * count drift from this list.
 */
export const notices = new Notices()

/** The message centre. */
export function addNotices(backend: Backend): void {
  const service = '/apiv2/student/userNotice'
  backend.route(`${service}/findList`, ({ headers, data }) => {
    // Pages count from 1, so page 2 with 20 a page starts at index 20.
    const [page, pageSize] = [Number(data.page), Number(data.pageSize)]
    const all = data.userId ? notices.of(headers.udid, data.userId) : []
    const pageContents = all.slice((page - 1) * pageSize, page * pageSize)
    return { total: all.length, page, pageSize, pageContents }
  })
  backend.route(`${service}/batchRead`, ({ headers, data }) => {
    notices.read(headers.udid, data.userId, data.noticeIds)
    return true
  })
  backend.route(`${service}/batchDelete`, ({ headers, data }) => {
    notices.delete(headers.udid, data.userId, data.noticeIds)
    return true
  })
}
