import { afterEach, expect, test, vi } from 'vitest'
import { SpeechHost } from '@/common/evaluate/fixtures/SpeechHost.ts'
import { DeviceSystem } from '@/platform/DeviceSystem.ts'
import { OralEvaluatedItemV2 } from '@/plugins/evaluate/OralEvaluatedItemV2.ts'
import { uploadRecording } from './uploadRecording.ts'

afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

test('an iPhone that does not say where a recording lies costs one try, and is not asked again once it has', async () => {
  vi.spyOn(DeviceSystem, 'name', 'get').mockReturnValue('ios')
  let isLost = true
  const host = new SpeechHost({
    audioFilePath: () => '/folder/of/sounds',
    documentsDirectory: () => {
      if (isLost) throw new Error('lost')
      return '/documents'
    },
  })
  const item = OralEvaluatedItemV2.fromJson({ recordId: 'r', recordFilePath: 'records/r.wav' })
  // Even where it may do without: the pupil would lose what they have read.
  expect(await uploadRecording(item, { isOptional: true })).toEqual({ problem: '' })
  expect(await item.recordFilePath).toBeNull()
  expect(host.callsOf('uploadFile')).toEqual([])

  isLost = false
  expect(await uploadRecording(item)).toHaveProperty('url')
  expect(host.callsOf('uploadFile')).toMatchObject([{ filePath: '/documents/records/r.wav' }])
  isLost = true
  expect(await uploadRecording(item)).toHaveProperty('url')
})

test('a long reading gets through a slow line', async () => {
  vi.useFakeTimers()
  const answer = { data: 'http://oss.example/r' }
  new SpeechHost({ uploadFile: () => new Promise(resolve => setTimeout(resolve, 500_000, answer)) })
  const item = OralEvaluatedItemV2.fromJson({ recordFilePath: '/r.wav', result: { wavetime: 300_000 } })
  const upload = uploadRecording(item)
  await vi.advanceTimersByTimeAsync(500_000)
  expect(await upload).toEqual({ url: answer.data })
})
