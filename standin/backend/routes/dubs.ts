import { type Backend, Refusal } from '../Backend.ts'
import { dubDetails, dubOf, dubSummary } from '../dubs.ts'
import { DubWorks } from '../dubWorks.ts'
import { favoritesOf, isFavorite } from '../favorites.ts'
import { finish, isDoneBefore, sendBack } from '../homework.ts'
import { pageOf } from '../pageOf.ts'
import { saveAnswer, savedAnswers } from '../savedAnswers.ts'
import { addDubWorks } from './dubWorks.ts'

/** What the teacher asks of dubbed homework, as a share of the full score. */
const minFinishRate = 60

/** Videos to dub, the dubs that pupils save, and those that they hand in. */
export function addDubs(backend: Backend): void {
  const works = new DubWorks(backend)
  addDubWorks(backend, works)

  backend.route('/apiv2/student/dub/getBaseExerciseDetailForApp', ({ headers, data }) => {
    const dub = dubOf(data.materialId)
    if (!dub) return new Refusal(30, '素材不存在')
    const collectFlag = isFavorite(headers.udid, data.studentId, 'VIDEO', dub.id)
    return { ...dubDetails(dub, backend.origin), collectFlag }
  })

  backend.route('/apiv2/student/userCollection/findCollectVideoPage', ({ headers, data }) => {
    const found = favoritesOf(headers.udid, data.studentId, 'VIDEO').flatMap(id => dubOf(id) ?? [])
    return pageOf(
      found.map(dub => dubSummary(dub, backend.origin)),
      data,
    )
  })

  backend.route('/apiv2/student/dubWorks/getRankingList', ({ headers, data }) =>
    works
      .of(headers.udid)
      .filter(({ materialId, publish }) => materialId === data.materialId && publish === 1)
      .sort((one, other) => other.score - one.score)
      .map(work => works.shown(work)),
  )
  backend.route('/apiv2/student/dubWorks/add', ({ headers, data }) =>
    works.shown(works.add(headers.udid, data)),
  )
  backend.order('dubWorks', ({ device }) => works.of(device))

  backend.route('/apiv2/student/homework/saveVideoAnswer', ({ headers, data, pupil }) => {
    const { itemId, score } = data
    saveAnswer(headers.udid, pupil?.id, `dub ${itemId}`, data)
    if (data.saveWorksFlag && data.dubWorksInfoUrl) {
      works.add(headers.udid, {
        studentId: pupil?.id,
        studentName: pupil?.realName,
        headPhotoUrl: pupil?.head ?? null,
        materialId: data.videoId,
        score,
        totalScore: 100,
        infoUrl: data.dubWorksInfoUrl,
        infoVersion: '1.0.0',
        publish: 0,
      })
    }
    if (Number(score) < minFinishRate) {
      sendBack(headers.udid, pupil?.id, itemId)
      return { minFinishRate, score, scoreRate: score, needRedo: true }
    }
    finish(headers.udid, pupil?.id, itemId, Number(score))
    return {}
  })
  backend.route('/apiv2/student/homework/getVideoAnswerByStudent', ({ headers, data, pupil }) => {
    const own = savedAnswers(headers.udid, pupil?.id)[`dub ${data.itemId}`]
    // What was handed in before the back end started is the dub of a classmate.
    const answer = own ?? (isDoneBefore(data.itemId) ? works.of(headers.udid)[1] : null)
    if (!answer) return null
    const { infoUrl, score, totalScore } = answer
    return { id: `answer-${data.itemId}`, infoUrl, score, totalScore }
  })
}
