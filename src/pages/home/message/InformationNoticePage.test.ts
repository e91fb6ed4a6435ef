import { expect, test } from 'vitest'
import { logIn } from '@/common/base/fixtures/logIn.ts'
import { showScreen } from '@/common/base/fixtures/showScreen.tsx'
import { FakeHost } from '@/platform/fixtures/FakeHost.ts'
import { InformationNoticePage } from './InformationNoticePage.tsx'

test('only a message that leads on offers to, and one that does not is read with a tap', async () => {
  logIn('amy')
  const notices = [
    { id: 'bag', noticeCategory: 101, content: '新作业', extraData: '{"bagId":"b"}' },
    { id: 'card', noticeCategory: 106, content: '学习卡到期', extraData: '{}' },
    { id: 'damaged', read: 'no' },
    { id: 'lost', noticeCategory: 501, content: '活动', extraData: '{"bagId":""}', read: true },
  ]
  const host = new FakeHost()
  host.backend = path => ({ state: 11, data: path.endsWith('findList') ? { pageContents: notices } : null })
  const { view, shows } = showScreen(new InformationNoticePage())
  await shows('新作业')
  const cards = () => [...view.querySelectorAll('article')]
  expect(cards().map(card => card.textContent?.includes('查看详情'))).toEqual([true, false, false])
  const canBeTapped = () => cards().map(card => !card.querySelector('button')?.disabled)
  expect(canBeTapped()).toEqual([true, true, false])
  cards()[1]?.querySelector('button')?.click()
  await expect.poll(canBeTapped).toEqual([true, false, false])
})
