import { expect, test } from 'vitest'
import { logIn } from '@/common/base/fixtures/logIn.ts'
import { showScreen } from '@/common/base/fixtures/showScreen.tsx'
import { NoticeRead } from '@/common/events/NoticeRead.ts'
import { EnentBusUtils } from '@/common/utils/eventbus/EnentBusUtils.ts'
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

test('behind the last message of a page the next ones are looked for', async () => {
  logIn('amy')
  let notices = [{ id: 'old', content: '旧作业' }, ...Array(9), { id: 'next', content: '新作业' }]
  const host = new FakeHost()
  host.backend = path => {
    if (path.endsWith('batchDelete')) notices = notices.filter(notice => notice?.id !== 'old')
    return { state: 11, data: path.endsWith('findList') ? { pageContents: notices.slice(0, 10) } : null }
  }
  const { tap, shows } = showScreen(new InformationNoticePage())
  await shows('旧作业')
  await tap('更多')
  await tap('删除')
  await shows('新作业')
})

test('the home tab hears of a message that was read, also when the pupil does not wait for it', async () => {
  logIn('amy')
  let arrive = () => {}
  const host = new FakeHost()
  host.backend = async path => {
    if (path.endsWith('batchRead')) await new Promise<void>(resolve => (arrive = resolve))
    const notices = [{ id: 'card', noticeCategory: 106, content: '学习卡到期' }]
    return { state: 11, data: path.endsWith('findList') ? { pageContents: notices } : null }
  }
  const heard: unknown[] = []
  const events = EnentBusUtils.eventBus.on(NoticeRead).subscribe(event => heard.push(event))
  const { view, shows, tap, closed } = showScreen(new InformationNoticePage())
  await shows('学习卡到期')
  view.querySelector<HTMLElement>('article button')?.click()
  await expect.poll(() => host.bodiesOf('batchRead')).toHaveLength(1)
  await tap('返回')
  await closed
  arrive()
  await expect.poll(() => heard).toHaveLength(1)
  events.unsubscribe()
})
