import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { PictureCache } from './PictureCache.ts'
import { VLCacheNetworkImage } from './VLCacheNetworkImage.ts'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

test('a picture is loaded once for all that show it, and released some time after the last one', async () => {
  const revoke = vi.spyOn(URL, 'revokeObjectURL').mockImplementation(() => {})
  const load = vi.spyOn(VLCacheNetworkImage.prototype, 'load').mockResolvedValue('blob:kite')
  const show = () => PictureCache.use(new VLCacheNetworkImage('https://cdn.example/kite'))
  const [first, second] = [show(), show()]
  expect(await second.picture).toBe('blob:kite')
  first.release()
  await vi.advanceTimersByTimeAsync(60_000)
  second.release()
  // A list that scrolls back at once finds it again.
  await vi.advanceTimersByTimeAsync(2000)
  const third = show()
  await vi.advanceTimersByTimeAsync(60_000)
  expect([load.mock.calls.length, revoke.mock.calls.length]).toEqual([1, 0])
  third.release()
  await vi.advanceTimersByTimeAsync(60_000)
  expect(revoke).toHaveBeenCalledExactlyOnceWith('blob:kite')
  expect(PictureCache.find('https://cdn.example/kite')).toBeNull()
})

test('a picture that failed is tried again by the next view', async () => {
  const load = vi.spyOn(VLCacheNetworkImage.prototype, 'load').mockRejectedValueOnce(new Error('offline'))
  load.mockResolvedValueOnce('blob:boat')
  const show = () => PictureCache.use(new VLCacheNetworkImage('https://cdn.example/boat'))
  const failed = show()
  await expect(failed.picture).rejects.toThrow('offline')
  const again = show()
  failed.release()
  await vi.advanceTimersByTimeAsync(60_000)
  expect(PictureCache.find('https://cdn.example/boat')).toBe('blob:boat')
  again.release()
})
