import { createRoot } from 'react-dom/client'
import { afterEach, expect, test, vi } from 'vitest'
import { NetworkPicture } from './NetworkPicture.tsx'
import { VLCacheNetworkImage } from './VLCacheNetworkImage.ts'

afterEach(() => {
  vi.restoreAllMocks()
})

test('a picture that failed is asked for again when its screen draws itself anew, but not each second', async () => {
  let now = 1000
  vi.spyOn(performance, 'now').mockImplementation(() => now)
  const load = vi.spyOn(VLCacheNetworkImage.prototype, 'load').mockRejectedValueOnce(new Error('offline'))
  load.mockResolvedValueOnce('blob:boat')
  const place = document.createElement('div')
  const root = createRoot(place)
  /** Draws, and lets what that began come to its end. */
  const draw = async () => {
    root.render(
      <NetworkPicture
        url="https://cdn.example/boat"
        show={address => <img src={address} alt="" />}
        placeholder="nothing"
      />,
    )
    await new Promise(resolve => setTimeout(resolve, 200))
  }
  await draw()
  now += 1000
  await draw()
  expect([place.textContent, load.mock.calls.length]).toEqual(['nothing', 1])
  now += 9000
  await draw()
  expect([place.querySelector('img')?.src, load.mock.calls.length]).toEqual(['blob:boat', 2])
  root.unmount()
})
