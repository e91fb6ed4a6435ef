import { expect, onTestFinished, test, vi } from 'vitest'
import { SpeechHost } from '@/common/evaluate/fixtures/SpeechHost.ts'
import { DioDownloadManager } from '@/common/tools/DioDownloadManager.ts'
import { OralEvaluateTaskStatusDataV2 } from '@/plugins/evaluate/OralEvaluateTaskStatusDataV2.ts'
import { BucketPathModel } from '@/plugins/object_storage/BucketPathModel.ts'
import { ExpandDubVideoMaterialModel } from '../models/ExpandDubVideoMaterialModel.ts'
import { mergeDub } from './mergeDub.ts'

/** With one sentence, whose take is in the storage. */
function dubOf({ sectionEndTime }: { sectionEndTime: number }) {
  const sentences = [{ id: 'a', originalText: 'Hi!', sectionBeginTime: 0, sectionEndTime }]
  const json = { id: 'm1', title: 'Kite', backgroundAudioUrl: 'https://x/1.mp3', sentences }
  const material = ExpandDubVideoMaterialModel.fromJson(json)
  const task = material?.sentences?.[0]?.oralEvaluateTask
  if (!material || !task) throw new Error('no material')
  const take = { result: { overall: 50 }, audioUrl: 'https://x/take.wav' }
  task.changeTaskStatus(new OralEvaluateTaskStatusDataV2('LastScore', take))
  return { material, task }
}

test('a dub gets through a slow line, with the track that it needs', async () => {
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  const late = <T>(time: number, value: T) => new Promise<T>(resolve => setTimeout(resolve, time, value))
  vi.spyOn(DioDownloadManager.share, 'cacheAudio').mockImplementation(() => late(90_000, '/track.mp3'))
  const url = 'https://main.oss.example/dub.wav'
  new SpeechHost({
    'audioClip.mergeAndStitching': () => ({ data: '/mixed.wav' }),
    uploadFile: () => late(700_000, { data: url }),
  })
  const { material } = dubOf({ sectionEndTime: 120 })
  const merged = mergeDub(material, new BucketPathModel('main'))
  await vi.advanceTimersByTimeAsync(900_000)
  expect(await merged).toEqual({ url })
})

test('a merge that nobody waits for any more leaves a new recording alone', async () => {
  const { material, task } = dubOf({ sectionEndTime: 2 })
  vi.spyOn(DioDownloadManager.share, 'cacheAudio').mockImplementation(async url => {
    if (url.endsWith('.mp3')) return '/track.mp3'
    task.changeTaskStatus(new OralEvaluateTaskStatusDataV2('Recording'))
    return null
  })
  expect(await mergeDub(material, new BucketPathModel('main'))).toHaveProperty('toast')
  expect(task.statusData.status).toBe('Recording')
})
