import { AddAccountSuccess } from '@/common/events/AddAccountSuccess.ts'
import { FinishCourseTask } from '@/common/events/FinishCourseTask.ts'
import { FinishExam } from '@/common/events/FinishExam.ts'
import { FinishHomeworkTask } from '@/common/events/FinishHomeworkTask.ts'
import { FinishItem } from '@/common/events/FinishItem.ts'
import { LoginSuccess } from '@/common/events/LoginSuccess.ts'
import { OnBackPressed } from '@/common/events/OnBackPressed.ts'
import { ResourceDownloadSuccess } from '@/common/events/ResourceDownloadSuccess.ts'
import { WordDownloadSuccess } from '@/common/events/WordDownloadSuccess.ts'
import { EnentBusUtils } from '@/common/utils/eventbus/EnentBusUtils.ts'
import { AccountCache } from '@/pages/profile/cache/AccountCache.ts'
import { AccountModel } from '@/pages/profile/cache/AccountModel.ts'
import type { ModuleMethod } from '@/platform/hostContract.ts'
import { readMap } from '@/platform/json.ts'
import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { VLLog } from '@/plugins/base_kit/VLLog.ts'
import { FlutterEvaluatePluginV2 } from '@/plugins/evaluate/FlutterEvaluatePluginV2.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { courseSource } from '@/publicModel/WordErrorData.ts'
import { WordErrorModel } from '@/publicModel/WordErrorModel.ts'

/** The host's own page is still closing when it tells of a log-in. */
const afterNativePage = 200

const fire = (event: object) => EnentBusUtils.eventBus.fire(event)

async function userDataChanged(args: unknown) {
  const event = readMap(args)?.event ?? args
  const user = await UserData.refreshFromNative()
  if (user && event === 'loginSuccess') setTimeout(() => new LoginSuccess().fireEvent(), afterNativePage)
}

async function addAccount(args: unknown) {
  const given = readMap(readMap(args)?.userData)
  // Without a record it is the pupil who has just logged in, and whom a slow host may not have told yet. One that cannot
  // be read adds no account.
  const isMissing = !given || Object.keys(given).length === 0
  const user = isMissing ? await UserData.refreshFromNative() : UserData.fromJson(given)
  if (!user) return
  AccountCache.shared
    .updateCache(new AccountModel(user))
    .catch(error => VLLog.e('AccountCache', String(error)))
  new AddAccountSuccess().fireEvent()
}

async function saveWordError(args: unknown) {
  const { itemId, data } = WordErrorModel.fromJson(readMap(args))
  const user = UserData.loggedUserData
  if (!user || !data) return
  const { appCourseId, source, partUpdate, qualifiedPoints, falliblePoints } = data
  await WordErrorModel.saveCache(
    user.id,
    itemId,
    VLString.isNotEmpty(appCourseId) ? courseSource : source,
    partUpdate,
    qualifiedPoints?.words,
    falliblePoints?.words,
    {
      soundmarks: falliblePoints?.soundmarks,
      qualifiedSoundmarks: qualifiedPoints?.soundmarks,
      appCourseId,
    },
  )
}

type HostEvent = Exclude<ModuleMethod<'velmoStudent.Method'>, 'check_route_stack'>

/** What becomes of each event of the host: mostly an event for whoever listens in the module. */
export const hostEventActions: Record<HostEvent, (args: unknown) => unknown> = {
  onBackPressed: () => fire(new OnBackPressed()),
  userDataChanged,
  finishTask: args => {
    const data: unknown = typeof args === 'string' ? JSON.parse(args) : args
    new FinishHomeworkTask({ data }).fireEvent()
  },
  finishExam: () => fire(new FinishExam()),
  finishItem: args => fire(FinishItem.fromJson(args)),
  finishCourseTask: () => new FinishCourseTask().fireEvent(),
  wordDownloadSuccess: args => fire(WordDownloadSuccess.fromJson(args)),
  clearEngineState: () => FlutterEvaluatePluginV2.shared.clearEngineState(),
  addAccountSuccess: args => {
    setTimeout(() => void addAccount(args), afterNativePage)
  },
  saveWordError,
  resourceDownloadSuccess: args => fire(new ResourceDownloadSuccess(String(args))),
}
