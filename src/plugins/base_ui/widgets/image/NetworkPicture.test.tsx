import { act } from 'react'
import { createRoot } from 'react-dom/client'
import { afterEach, expect, test, vi } from 'vitest'
import { NetworkPicture } from './NetworkPicture.tsx'
import { VLCacheNetworkImage } from './VLCacheNetworkImage.ts'

afterEach(() => {
  vi.restoreAllMocks()
  vi.unstubAllGlobals()
})

test('a picture that failed is asked for again when its screen draws itself anew, but not each second', async () => {
  vi.stubGlobal('IS_REACT_ACT_ENVIRONMENT', true)
  let now = 1000
  vi.spyOn(performance, 'now').mockImplementation(() => now)
  const load = vi.spyOn(VLCacheNetworkImage.prototype, 'load').mockRejectedValueOnce(new Error('offline'))
  load.mockResolvedValueOnce('blob:boat')
  const place = document.createElement('div')
  const root = createRoot(place)
  const draw = () =>
    act(async () =>
      root.render(
        <NetworkPicture
          url="https://cdn.example/boat"
          show={address => <img src={address} alt="" />}
          placeholder="nothing"
        />,
      ),
    )
  await draw()
  now += 1000
  await draw()
  expect([place.textContent, load.mock.calls.length]).toEqual(['nothing', 1])
  now += 9000
  await draw()
  expect([place.innerHTML, load.mock.calls.length]).toEqual(['<img alt="" src="blob:boat">', 2])
  await act(async () => root.unmount())
})
