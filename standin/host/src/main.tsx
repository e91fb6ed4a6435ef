import '../../../src/platform/oldPhones.ts'
import { createRoot } from 'react-dom/client'
import { App } from './App.tsx'
import { serveAnswerStore } from './answerStore.ts'
import { steerBackend } from './backend.ts'
import { serveBasePlugin } from './basePlugin.ts'
import { storeBasicInfo } from './basicInfo.ts'
import { publicData } from './device.ts'
import { serveDocuments } from './documents.ts'
import { SpeechSettings } from './evaluate/SpeechSettings.ts'
import { serveSpeech } from './evaluate/serveSpeech.ts'
import { HostBridge } from './HostBridge.ts'
import { serveHttp } from './http.ts'
import { serveMergeAudio } from './mergeAudio.ts'
import { serveNetworkType } from './NetworkControls.tsx'
import { serveNativePages } from './nativePages.ts'
import { serveObjectStorage } from './objectStorage.ts'
import { Phone } from './Phone.ts'
import { servePickMedia } from './pickMedia.ts'
import { serveReports } from './reports.ts'
import { serveStart } from './StartControls.tsx'
import { serveStatusBar } from './StatusBar.tsx'
import { welcomeVisitor } from './samplePupil.ts'
import { serveSecrets } from './secrets.ts'
import { store } from './store.ts'
import { serveUploadedFiles } from './uploadedFiles.ts'
import { serveWebViews } from './WebViews.tsx'
import { serveWordAudio } from './wordAudio.ts'

declare global {
  interface Window {
    standinOrigins: { host: string; module: string; backend: string }
    /** What tests and the console steer the host with. */
    standin: {
      bridge: HostBridge
      phone: Phone
      store: typeof store
      speech: SpeechSettings
      steerBackend: typeof steerBackend
    }
  }
}

const { module: moduleOrigin } = window.standinOrigins
welcomeVisitor()
const phone = new Phone()
const bridge = new HostBridge(moduleOrigin)
const speech = new SpeechSettings()
serveBasePlugin(bridge, phone)
serveHttp(bridge)
serveDocuments(bridge)
serveStatusBar(bridge, phone)
serveWebViews(bridge)
serveWordAudio(bridge)
serveSpeech(bridge, phone, speech)
serveMergeAudio(bridge)
serveObjectStorage(bridge)
serveAnswerStore(bridge)
serveUploadedFiles(bridge)
serveNativePages(bridge, phone)
servePickMedia(bridge, phone)
serveNetworkType(bridge)
serveReports(bridge, phone)
serveStart(bridge)
serveSecrets(bridge)
storeBasicInfo()
publicData()
window.standin = { bridge, phone, store, speech, steerBackend }

document.body.style.margin = '0'
const container = document.getElementById('host')
if (container)
  createRoot(container).render(
    <App phone={phone} bridge={bridge} speech={speech} moduleOrigin={moduleOrigin} />,
  )
