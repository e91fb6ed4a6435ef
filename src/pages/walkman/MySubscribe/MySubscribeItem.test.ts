import { expect, test } from 'vitest'
import { logIn } from '@/common/base/fixtures/logIn.ts'
import { showScreen } from '@/common/base/fixtures/showScreen.tsx'
import { FakeHost } from '@/platform/fixtures/FakeHost.ts'
import { MySubscribeItem } from './MySubscribeItem.ts'

test('an album that the pupil no longer subscribes to leaves the list, and comes back with a new subscription', async () => {
  let isSubscribed = true
  const waiting: (() => void)[] = []
  new FakeHost().backend = async (path, body) => {
    const album = { id: 'a', name: 'Songs' }
    if (path.endsWith('findListenReadAlbumPage'))
      return { state: 11, data: { pageContents: isSubscribed ? [album] : [] } }
    if (path.endsWith('checkSubscribe')) return { state: 11, data: isSubscribed }
    if (path.endsWith('operateSubscribe')) {
      await new Promise<void>(resolve => waiting.push(resolve))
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
  const answer = async () => {
    await expect.poll(() => waiting).toHaveLength(1)
    waiting.pop()?.()
  }
  await open()
  await tap('已订阅')
  await answer()
  await tap('订阅')
  await tap('返回')
  await shows('还没有订阅内容哦~')
  // Only now does the server take the new subscription.
  await answer()
  await open()
  await tap('已订阅')
  await answer()
  await tap('返回')
  await shows('还没有订阅内容哦~')
})
