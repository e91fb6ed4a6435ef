import { expect, test } from 'vitest'
import { logIn } from '@/common/base/fixtures/logIn.ts'
import { showScreen } from '@/common/base/fixtures/showScreen.tsx'
import { WalkManAddSubscribeNum } from '@/common/events/WalkManAddSubscribeNum.ts'
import { WalkManMaterialAddPlayNum } from '@/common/events/WalkManMaterialAddPlayNum.ts'
import { EnentBusUtils } from '@/common/utils/eventbus/EnentBusUtils.ts'
import { ExamModuleModel } from '@/pages/exam/model/ExamModuleModel.ts'
import { FakeHost } from '@/platform/fixtures/FakeHost.ts'
import { asMap } from '@/platform/json.ts'
import { WalkManPage } from './WalkManPage.tsx'

test('a module without albums, or whose albums do not come, costs nothing but its section', async () => {
  const host = new FakeHost()
  const sizes: unknown[] = []
  let isLost = true
  host.backend = (path, body) => {
    if (isLost) throw new Error('No network')
    if (path.endsWith('getModuleListByPid')) {
      const seqs = [16, null, 29, -4]
      return {
        state: 11,
        data: [7, ...seqs.map((seq, id) => ({ id: String(id), name: `Module ${id}`, seq }))],
      }
    }
    const { moduleId, pageSize } = asMap(body) ?? {}
    sizes.push(pageSize)
    if (moduleId === '1') throw new Error('No network')
    const album = { id: 'a', name: `Album of ${moduleId}`, playNum: 998, subscribeNum: 'many' }
    return { state: 11, data: { pageContents: moduleId === '2' ? [] : [null, album] } }
  }
  logIn('amy', { cityId: '' })
  const { view, tap, shows } = showScreen(new WalkManPage(ExamModuleModel.fromJson({ id: 'top' })))
  await shows('加载失败')
  isLost = false
  await tap('加载失败，点击重试')
  await shows('Module 0查看更多998次播放0Album of 0Module 3查看更多998次播放0Album of 3')
  expect(view.textContent).not.toMatch(/Module [12]/)
  expect(sizes).toEqual([6, 3, 9, 6])

  EnentBusUtils.eventBus.fire(new WalkManMaterialAddPlayNum(7, 'm', 'a'))
  EnentBusUtils.eventBus.fire(new WalkManMaterialAddPlayNum(7, 'm', 'a'))
  EnentBusUtils.eventBus.fire(new WalkManAddSubscribeNum(-1, 'a'))
  EnentBusUtils.eventBus.fire(new WalkManAddSubscribeNum(1, 'a'))
  await shows('1K次播放1Album of 0')
  await tap('查看更多')
  await shows('Album of 3音频数量：0')
})
