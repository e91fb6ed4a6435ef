/*
 * Offers pictures for the pupil's photo, stores the chosen one, and takes, lists and removes
 * feedback. Photos and feedback are filed with the udid of the request.
 */
import type { Backend } from '../Backend.ts'
import { Feedbacks } from '../feedbacks.ts'
import { setHead } from '../heads.ts'
import { pageOf } from '../pageOf.ts'

/**
 * Each name is part of a file name: cat becomes head-cat.webp under /media, so a new name needs
 * its picture in that folder.
 */
const heads = {
  小动物: ['cat', 'panda', 'rabbit', 'owl'],
  小伙伴: ['reader', 'singer', 'runner', 'painter'],
}

/** The pupil's photo, and what they tell customer service. */
export function addProfile(backend: Backend): void {
  const media = `${backend.origin}/media`
  // The feedback belongs to this call of addProfile, so a second backend in the same process
  // starts with its own.
  const feedbacks = new Feedbacks(media)

  backend.route('/apiv2/student/basicConfig/defaultHeadPhotoList', () => ({
    allHeadPhoto: Object.entries(heads).map(([categoryName, names]) => ({
      categoryName,
      headPhotoList: names.map(name => `${media}/head-${name}.webp`),
    })),
  }))
  // Only headPhoto is used here; other fields that the request may carry are ignored.
  backend.route('/apiv2/student/editBasicInfo', ({ headers, data }) => {
    setHead(headers.udid, data.studentId, String(data.headPhoto))
    return true
  })

  backend.route('/web/healthCheckClient', () => true)
  backend.route('/apiv2/student/user/feedback', ({ headers, data }) => {
    feedbacks.add(headers.udid, data)
    return true
  })
  backend.route('/apiv2/student/user/myFeedback', ({ headers, data }) =>
    pageOf(feedbacks.of(headers.udid, data.userId), data),
  )
  backend.route('/apiv2/student/user/removeFeedback', ({ headers, data }) => {
    feedbacks.remove(headers.udid, data)
    return true
  })
}
