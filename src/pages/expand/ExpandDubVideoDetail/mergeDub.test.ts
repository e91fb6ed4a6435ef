import { expect, onTestFinished, test, vi } from 'vitest'
import { DioDownloadManager } from '@/common/tools/DioDownloadManager.ts'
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
