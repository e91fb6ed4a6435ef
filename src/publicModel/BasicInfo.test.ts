import { expect, test } from 'vitest'
import { BasicInfo } from './BasicInfo.ts'

test('what is missing is null, and lists of names are empty', () => {
  const info = BasicInfo.fromJson({
    basicConfig: {
      appOralEngineGrayConfig: { grayEngineConfigEnable: true },
      appOralEngineGrayConfigV2: { globalConfigs: [{ oralType: 'word' }] },
    },
    newBanners: [],
  })
  expect(info.newBanners).toEqual([])
  expect(info.otherInfo).toBeNull()
  expect(info.basicConfig?.commitAnswerNoExtSchoolIds).toEqual([])
  const config = info.basicConfig?.appOralEngineGrayConfigV2
  expect(config).toMatchObject({ grayEngineConfigEnable: null, mySchoolConfigs: null })
  expect(config?.globalConfigs?.[0]?.moduleKeys).toEqual([])
})

test('one damaged entry leaves the rest readable', () => {
  const info = BasicInfo.fromJson({
    newBanners: [{ bannerLocation: 1 }, { bannerLocation: '3', bannerImgs: [5, { name: '配音' }] }],
    ossParam: { id: 'seven', endpoint: 'oss' },
    otherInfo: { customerServicePhone: '400-000-0000', customerServiceQq: 5 },
  })
  expect(info.newBanners).toMatchObject([{ bannerLocation: '3', bannerImgs: [{ name: '配音' }] }])
  expect(info.ossParam).toMatchObject({ id: null, endpoint: 'oss' })
  expect(info.otherInfo?.customerServicePhone).toBe('400-000-0000')
})
