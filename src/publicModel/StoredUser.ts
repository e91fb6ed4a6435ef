import { protectPassword } from '@/common/utils/protectPassword.ts'
import { runInTurn } from '@/common/utils/runInTurn.ts'
import { type JsonMap, readMap } from '@/platform/json.ts'
import { FlutterVLBaseMCPlugin } from '@/plugins/base_kit/FlutterVLBaseMCPlugin.ts'
import { VLLog } from '@/plugins/base_kit/VLLog.ts'

const key = 'UserData_Student_VelMo'
const tag = 'UserData'

const logFailure = (error: unknown) => VLLog.e(tag, String(error))

async function store(user: JsonMap): Promise<boolean> {
  const record = await protectPassword(user)
  const write = () => FlutterVLBaseMCPlugin.cacheSet(key, record)
  return write()
    .catch(write)
    .catch(error => {
      logFailure(error)
      return false
    })
}

/** The record that the host keeps of the logged-in pupil. */
export const StoredUser = {
  /** Null when there is none, undefined when the host failed to tell. */
  async read(): Promise<JsonMap | null | undefined> {
    const ask = () => runInTurn(key, () => FlutterVLBaseMCPlugin.cacheGet(key))
    // A host that fails once must not leave the pupil logged out.
    const value = await ask().catch(ask).catch(logFailure)
    if (value === undefined) return undefined
    const map = readMap(value)
    if (value !== null && !map)
      VLLog.e(tag, "The pupil's record is refused: it is no map and no JSON text of one")
    const shown = map && { ...map, passWord: undefined, sessionId: undefined }
    VLLog.i(tag, `refreshFromNative.jsonText:\n${JSON.stringify(shown)}`)
    return map
  },

  /** Answers whether the host has it. */
  write(user: JsonMap): Promise<boolean> {
    return runInTurn(key, () => store(user))
  },

  /** For news of the pupil. Whoever has logged in or out at the host meanwhile stays so, with the session that they got. */
  update(user: JsonMap): Promise<boolean> {
    return runInTurn(key, async () => {
      const known = readMap(await FlutterVLBaseMCPlugin.cacheGet(key).catch(logFailure))
      const isSame = known?.id === user.id && (known?.sessionId ?? null) === user.sessionId
      return isSame && store(user)
    })
  },
}
