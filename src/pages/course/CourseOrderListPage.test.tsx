import { expect, test } from 'vitest'
import { logIn } from '@/common/base/fixtures/logIn.ts'
import { showScreen } from '@/common/base/fixtures/showScreen.tsx'
import { FakeHost } from '@/platform/fixtures/FakeHost.ts'
import { CourseOrderListPage } from './CourseOrderListPage.tsx'

test('an order that cannot be read takes none of the others away', async () => {
  const host = new FakeHost()
  logIn('1')
  const orders = [{ id: 'a', amount: 'free' }, null, { id: 'b', appCourseName: 'B', orderState: 1 }]
  host.backend = async () => ({ state: 11, data: { total: 3, pageContents: orders } })
  const { shows, view } = showScreen(new CourseOrderListPage())
  await shows('未付款')
  await expect.poll(() => [...view.querySelectorAll('h2')].map(name => name.textContent)).toEqual(['B'])
})
