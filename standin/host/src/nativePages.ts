import { backendAddress } from '../backendAddress.ts'
import { Account } from './account.ts'
import { steerBackend } from './backend.ts'
import { publicData } from './device.ts'
import type { HostBridge } from './HostBridge.ts'
import type { PageAction, Phone } from './Phone.ts'
import { androidFolder } from './phoneFiles.ts'
import { userKey } from './samplePupil.ts'
import { store } from './store.ts'

const sharedBy = new Set(['wx.share', 'wxcom.share', 'qq.share'])
const packKey = (groupId: unknown) => `resource pack ${groupId}`
const ok = { data: true, error: null }

/** The native pages and actions of the host: plain pages that say what the module asked for. */
export function serveNativePages(bridge: HostBridge, phone: Phone): void {
  const account = new Account(bridge, phone)
  const tell = (method: string, args: unknown = null) => void bridge.call('velmoStudent.Method', method, args)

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
      await steerBackend('finish', { pupilId, id: item.id, score: 86 })
      tell(done, done === 'finishTask' ? item : null)
    }
    return show(name, args, [{ label: 'Finish', run: () => void finish() }])
  }

  /** Loads the pack of an exam paper and keeps it. */
  const practiceGroup = (args: unknown) => {
    const { id } = JSON.parse(Object(args).item)
    store.set(packKey(id), true)
    tell('resourceDownloadSuccess', id)
    const finish = () => tell('finishItem', { groupId: id })
    return show('practice.group', args, [{ label: 'Finish', run: finish }])
  }

  /** The other app covers the module until the pupil comes back. Whoever got a link can open it. */
  const share = (page: string, details: unknown) => {
    const { type, url } = Object(details)
    const open = () => window.open(backendAddress(url, window.standinOrigins.backend))
    const actions = type === 'URL' ? [{ label: 'Open the link', run: open }] : []
    bridge.showModule(false)
    void phone.showNativePage(page, details, actions).then(() => bridge.showModule(true))
    return ok
  }

  const folders: Record<string, string> = { recordCachePath: `${androidFolder}/records` }

  bridge.serve('velmoStudent.Method', {
    nativePath: args => {
      const { page, arguments: details } = Object(args)
      if (folders[page]) return { data: folders[page], error: null }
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
    'practice.reading.extend': args => show('practice.reading.extend', args),
    'resource.exist': args => ({ data: store.get(packKey(Object(args).item.groupId)) === true, error: null }),
    'resource.delete': args => {
      store.set(packKey(Object(args).item.groupId), null)
      return ok
    },
    audioFilePath: () => ({ data: `${androidFolder}/audio`, error: null }),
    'audioSession.changePlayMode': () => ok,
    loadPublicData: publicData,
    userDataChanged: () => null,
    deleteAllCache: () => ok,
  })
}
