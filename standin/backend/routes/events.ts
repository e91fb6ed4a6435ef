import { type Backend, type Call, Refusal } from '../Backend.ts'
import { dubOf } from '../dubs.ts'
import { Entries, type Entry } from '../events/entries.ts'
import { type Contest, contestSummary, contests, entryMaterial } from '../events/events.ts'
import { answerLikes, like } from '../likes.ts'
import { pageOf } from '../pageOf.ts'
import { share } from '../share.ts'
import { readingText } from '../texts/texts.ts'

const noContest = new Refusal(30, '活动不存在')
const noEntry = new Refusal(30, '作品不存在')

const contestOf = (id: unknown) => contests.find(contest => contest.id === id)

/** The contests, and what pupils enter for them. */
export function addEvents(backend: Backend): void {
  const { origin } = backend
  const entries = new Entries(backend)

  const listed = (contest: Contest, phone: unknown) => {
    const works = entries.ofContest(phone, contest.id)
    const studentCount = new Set(works.map(({ userId }) => userId)).size
    return { ...contestSummary(contest, origin), studentCount, worksCount: works.length }
  }
  const shown = ({ headers, pupil }: Call, works: readonly Entry[]) =>
    works.map(entry => entries.shown(headers.udid, entry, pupil?.id))

  backend.route('/apiv2/student/activity/searchClazzPage', ({ headers, data }) =>
    pageOf(data.clazzId ? contests.map(contest => listed(contest, headers.udid)) : [], data),
  )
  backend.route('/apiv2/student/activity/detail', call => {
    const { headers, data } = call
    const contest = contestOf(data.worksActivityId)
    if (!contest) return noContest
    const ranking = entries.ranking(headers.udid, contest.id)
    return {
      ...listed(contest, headers.udid),
      globalRanks: shown(call, ranking),
      schoolRanks: shown(
        call,
        ranking.filter(({ schoolId }) => schoolId === String(data.schoolId)),
      ),
    }
  })
  backend.route('/apiv2/student/activity/materialList', ({ headers, data }) => {
    const contest = contestOf(data.id)
    if (!contest) return noContest
    const list = contest.materials.map(materialId => {
      const works = entries.ofMaterial(headers.udid, { worksActivityId: contest.id, materialId })
      const own = works.find(({ userId }) => userId === data.userId)
      return {
        ...entryMaterial(materialId, origin),
        studentCount: works.length,
        activityWorksId: own?.id ?? null,
      }
    })
    return contest.activityMaterialType === 'VIDEO' ? { videoData: list } : { readingData: list }
  })

  const service = '/apiv2/student/activityWorks'
  backend.route(`${service}/getGreatWorksRankList`, call =>
    shown(call, entries.best(entries.ofMaterial(call.headers.udid, call.data))),
  )
  const newest = (works: readonly Entry[]) =>
    works.toSorted((one, other) => other.publishAt.localeCompare(one.publishAt))
  backend.route(`${service}/getPublishRankingPage`, call =>
    pageOf(shown(call, newest(entries.ofMaterial(call.headers.udid, call.data))), call.data),
  )
  backend.route(`${service}/search`, call => {
    const { studentId, realName, sortColumn, worksActivityId } = call.data
    const found = entries
      .ofContest(call.headers.udid, worksActivityId)
      .filter(
        ({ userId, userName }) => (!studentId || userId === studentId) && userName.includes(String(realName)),
      )
    const sorted = sortColumn === 'publish' ? newest(found) : entries.best(found)
    if (sortColumn === 'totalLikes') sorted.sort((one, other) => other.totalLikes - one.totalLikes)
    return pageOf(shown(call, sorted), call.data)
  })
  backend.route(`${service}/save`, call => shown(call, [entries.save(call.headers.udid, call.data)])[0])
  backend.order('entries', ({ device }) => entries.of(device))

  const entryOf = ({ headers, data }: Call) =>
    entries.of(headers.udid).find(({ id }) => id === data.activityWorksId)
  backend.route(`${service}/getWorksStatById`, call => {
    const entry = entryOf(call)
    const [known] = entry ? shown(call, [entry]) : []
    if (!entry || !known) return noEntry
    const { rank, totalLikes, likesFlag, likesUserList } = known
    const own = entries
      .ofMaterial(call.headers.udid, { ...entry })
      .find(({ userId }) => userId === call.data.userId)
    return { rank, totalLikes, likesFlag, likesUserList, userActivityWorksId: own?.id ?? null }
  })
  backend.route('/apiv2/common/activityWorks/getDetailById', call => {
    const entry = entryOf(call)
    return entry ? shown(call, [entry])[0] : noEntry
  })
  backend.route('/apiv2/common/activityWorks/getUserWorksForStudent', call => {
    const { studentId, worksActivityId } = call.data
    const all = entries.ofContest(call.headers.udid, worksActivityId)
    return shown(call, newest(all.filter(({ userId }) => userId === studentId)))
  })
  share(backend, '/student/reading', 'activityWorksId', id => {
    const entry = entries.find(id)
    if (!entry) return null
    const dub = dubOf(entry.materialId)
    return {
      title: dub?.title ?? readingText(entry.materialId, origin)?.name ?? '',
      maker: entry.userName,
      film: dub && `${origin}/media/${dub.name}.mp4`,
      document: entry.infoUrl,
    }
  })
  answerLikes(backend, 'ACTIVITY_WORKS', ({ headers, data }) => {
    const entry = entries.of(headers.udid).find(({ id }) => id === data.materialId)
    if (!entry) return noEntry
    like(entry, data)
    return true
  })
}
