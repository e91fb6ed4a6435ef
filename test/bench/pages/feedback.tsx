import { startApp } from '@/app/startApp.tsx'
import { FeedbackSubmitPage } from '@/pages/profile/feedback/FeedbackSubmitPage.tsx'
import type { JsonMap } from '@/platform/json.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { quickHost } from '../quickHost.ts'

const sliceLength = 512 * 1024

/** Reads the module's file to its end, as a host does that sends it on. */
async function uploadFile(
  { filePath }: JsonMap,
  tell: (...call: [string, string, JsonMap]) => Promise<unknown>,
) {
  for (let offset = 0; ; offset += sliceLength) {
    const part = { path: filePath, offset, length: sliceLength }
    const content = String(await tell('velmoStudent.File', 'read', part))
    if (content.length < sliceLength) return `https://files.example.com/${filePath}`
  }
}

const storage = {
  endPoint: 'e.com',
  ossRefreshUrl: 'x',
  bucketConfigs: { mainBucketName: { bucketName: 'a', paths: { feedbackImage: 'f' } } },
}
quickHost({
  Init: { data: storage },
  permissions: { data: true },
  request: { status: 200, headers: {}, body: '{"state":11}' },
  uploadFile,
})
UserData.refreshLoggedUserData(UserData.fromJson({ id: '1', loginAccount: 'pupil' }))
startApp(() => new FeedbackSubmitPage().toElement(), {
  observers: [],
  onError: error => console.error(error),
})
