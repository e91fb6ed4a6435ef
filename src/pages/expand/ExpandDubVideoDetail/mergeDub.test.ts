import { expect, onTestFinished, test, vi } from 'vitest'
import { DioDownloadManager } from '@/common/tools/DioDownloadManager.ts'
import { OralEvaluateTaskStatusDataV2 } from '@/plugins/evaluate/OralEvaluateTaskStatusDataV2.ts'
import { BucketPathModel } from '@/plugins/object_storage/BucketPathModel.ts'
import { ExpandDubVideoMaterialModel } from '../models/ExpandDubVideoMaterialModel.ts'
import { mergeDub } from './mergeDub.ts'

test('a background track that never comes does not hold the pupil for ever', async () => {
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  vi.spyOn(DioDownloadManager.share, 'cacheAudio').mockReturnValue(new Promise(() => {}))
  const material = new ExpandDubVideoMaterialModel('m1', 'Kite', { backgroundAudioUrl: 'https://x/1.mp3' })
  const merged = mergeDub(material, new BucketPathModel('main'))
  await vi.advanceTimersByTimeAsync(60_000)
  expect(await merged).toEqual({ toast: '背景音频缺失，无法继续拼接音频' })
})

test('a merge that nobody waits for any more leaves a new recording alone', async () => {
  const sentences = [{ id: 'a', originalText: 'Hi!', sectionBeginTime: 0, sectionEndTime: 2 }]
  const json = { id: 'm1', title: 'Kite', backgroundAudioUrl: 'https://x/1.mp3', sentences }
  const material = ExpandDubVideoMaterialModel.fromJson(json)
  const task = material?.sentences?.[0]?.oralEvaluateTask
  if (!material || !task) throw new Error('no material')
  const take = { result: { overall: 50 }, audioUrl: 'https://x/gone.wav' }
  task.changeTaskStatus(new OralEvaluateTaskStatusDataV2('LastScore', take))
  vi.spyOn(DioDownloadManager.share, 'cacheAudio').mockImplementation(async url => {
    if (url.endsWith('.mp3')) return '/track.mp3'
    task.changeTaskStatus(new OralEvaluateTaskStatusDataV2('Recording'))
    return null
  })
  expect(await mergeDub(material, new BucketPathModel('main'))).toHaveProperty('toast')
  expect(task.statusData.status).toBe('Recording')
})
