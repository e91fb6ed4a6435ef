import { backendAddress } from '../backendAddress.ts'
import { Account } from './account.ts'
import { steerBackend } from './backend.ts'
import { publicData } from './device.ts'
import type { HostBridge } from './HostBridge.ts'
import { uploadLog } from './objectStorage.ts'
import type { PageAction, Phone } from './Phone.ts'
import { androidFolder, readFile } from './phoneFiles.ts'
import { userKey } from './samplePupil.ts'
import { store } from './store.ts'

const sharedBy = new Set(['wx.share', 'wxcom.share', 'qq.share'])
const packKey = (id: unknown) => `resource pack ${id}`
/** Of an exam paper or of a text. */
const packOf = (args: unknown) => {
  const { groupId, itemId } = Object(args).item
  return packKey(groupId ?? itemId)
}
const ok = { data: true, error: null }

/** The native pages and actions of the host: plain pages that say what the module asked for. */
export function serveNativePages(bridge: HostBridge, phone: Phone): void {
  const account = new Account(bridge, phone)
  const tell = (method: string, args: unknown = null) => void bridge.tell('velmoStudent.Method', method, args)

  const show = (name: string, args: unknown, actions?: PageAction[]) => {
    void phone.showNativePage(name, args, actions)
    return ok
  }
  /** Homework or an exam that the pupil can finish: the back end knows of it before the module hears. */
  const task = (name: string, args: unknown, event?: string) => {
    const item = JSON.parse(Object(args).item)
    const done = event ?? (item.appCourseTaskId ? 'finishCourseTask' : 'finishTask')
    const finish = async () => {
      const pupilId = Object(store.get(userKey)).id
      await steerBackend('finish', { pupilId, id: item.id, score: 86, item })
      tell(done, done === 'finishTask' ? item : null)
    }
    return show(name, args, [{ label: 'Finish', run: () => void finish() }])
  }

  /** Loads the pack of an exam paper and keeps it. */
  const practiceGroup = (args: unknown) => {
    const { id } = JSON.parse(Object(args).item)
    store.set(packKey(id), true)
    tell('resourceDownloadSuccess', id)
    const finish = async () => {
      const pupilId = Object(store.get(userKey)).id
      await steerBackend('finishPaper', { pupilId, id, score: 86 })
      tell('finishItem', { groupId: id })
    }
    return show('practice.group', args, [{ label: 'Finish', run: () => void finish() }])
  }

  /** The host loads the pack of a text to practise it. While it is in use the pack cannot be deleted. */
  const practiceReading = (args: unknown) => {
    const { id } = JSON.parse(Object(args).item ?? '{}')
    if (!id) return show('practice.reading.extend', args)
    store.set(packKey(id), true)
    const use = () => store.set(packKey(id), 'in use')
    return show('practice.reading.extend', args, [{ label: 'Keep the pack in use', run: use }])
  }

  /** The other app covers the module until the pupil comes back. Whoever got a link can open it. */
  const share = async (page: string, details: unknown) => {
    const { type, url, filePath } = Object(details)
    if (type === 'File') await readFile(bridge, String(filePath))
    const open = () => window.open(backendAddress(url, window.standinOrigins.backend))
    const actions = type === 'URL' ? [{ label: 'Open the link', run: open }] : []
    bridge.showModule(false)
    void phone.showNativePage(page, details, actions).then(() => bridge.showModule(true))
    return ok
  }

  /** What is named like a page, but opens none. */
  const answers: Record<string, () => unknown> = {
    'profile.clearCache': () => true,
    recordCachePath: () => `${androidFolder}/records`,
    'feedback.supportLogUpload': () => true,
    'feedback.uploadLog': async () => ({ url: await uploadLog() }),
  }

  bridge.serve('velmoStudent.Method', {
    nativePath: async args => {
      const { page, arguments: details } = Object(args)
      const answer = answers[page]
      if (answer) return { data: await answer(), error: null }
      if (sharedBy.has(page)) return share(page, details)
      return show(page, details, account.actionsOf(page))
    },
    login: () => account.addAccount(),
    callPhone: args => show('callPhone', args),
    openContactAssistant: args => show('openContactAssistant', args),
    permissions: async args => {
      let allowed = false
      const allow = { label: 'Allow', run: () => (allowed = true) }
      await phone.showNativePage('permissions', JSON.parse(String(args)), [allow])
      return { data: allowed, error: null }
    },
    task: args => task('task', args),
    'exam.online': args => task('exam.online', args, 'finishExam'),
    'practice.group': practiceGroup,
    'practice.reading.extend': practiceReading,
    'resource.exist': args => ({ data: Boolean(store.get(packOf(args))), error: null }),
    'resource.delete': args => {
      const key = packOf(args)
      if (store.get(key) === 'in use') return { data: false, error: null }
      store.set(key, null)
      return ok
    },
    audioFilePath: () => ({ data: `${androidFolder}/audio`, error: null }),
    'audioSession.changePlayMode': () => ok,
    loadPublicData: publicData,
    userDataChanged: () => null,
    deleteAllCache: () => ok,
  })
}
