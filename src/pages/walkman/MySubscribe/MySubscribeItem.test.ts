import { expect, test } from 'vitest'
import { logIn } from '@/common/base/fixtures/logIn.ts'
import { showScreen } from '@/common/base/fixtures/showScreen.tsx'
import { FakeHost } from '@/platform/fixtures/FakeHost.ts'
import { MySubscribeItem } from './MySubscribeItem.ts'

test('an album that the pupil no longer subscribes to leaves the list, and comes back with a new subscription', async () => {
  let isSubscribed = true
  new FakeHost().backend = async (path, body) => {
    const album = { id: 'a', name: 'Songs' }
    if (path.endsWith('findListenReadAlbumPage'))
      return { state: 11, data: { pageContents: isSubscribed ? [album] : [] } }
    if (path.endsWith('checkSubscribe')) return { state: 11, data: isSubscribed }
    if (path.endsWith('operateSubscribe')) {
      await new Promise(resolve => setTimeout(resolve, 500))
      isSubscribed = Object(body).subscribeFlag
    }
    return { state: 11, data: album }
  }
  logIn('amy')
  const { view, tap, shows } = showScreen(new MySubscribeItem())
  const open = async () => {
    const card = () => [...view.querySelectorAll('button')].find(each => each.textContent?.includes('Songs'))
    await expect.poll(card).toBeTruthy()
    card()?.click()
  }
  await open()
  await tap('已订阅')
  await tap('订阅')
  await tap('返回')
  // The new subscription is still on its way.
  await shows('还没有订阅内容哦~')
  await open()
  await tap('已订阅')
  await expect.poll(() => isSubscribed).toBe(false)
  await tap('返回')
  await shows('还没有订阅内容哦~')
})
