import { beforeEach, expect, test } from 'vitest'
import { UserContext } from '@/plugins/base_kit/base/context/UserContext.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { VLAppContext } from '@/publicModel/VLAppContext.ts'
import { H5URL } from './H5URL.ts'
import { withoutSession } from './withoutSession.ts'

const context = VLAppContext.shared

beforeEach(() => {
  context.host = null
  context.requestPublicHeaders = null
  UserContext.shared.userData = new UserData({ id: '7', loginAccount: 'anna' })
})

test('the address chooses the site, and each query the order and form of its values', () => {
  expect(H5URL.getURL(H5URL.textReportURL, {})).toBe('https://h5.velmo.example/text-exercises?userId=7')
  context.host = 'app.stg.velmo.example'
  context.requestPublicHeaders = { udid: 'u 1', release: null, authToken: 's1' }
  const parameters = { name: 'a b', udid: 'old', empty: '', text: "词/ *~'" }
  expect(H5URL.getURL(H5URL.textReportURL, parameters)).toBe(
    'https://stg-h5.velmo.example/text-exercises?name=a b&udid=u+1&text=%E8%AF%8D%2F+%2A~%27&release=null&authToken=s1&userId=7',
  )
  expect(H5URL.getURL('x', { a: '1', b: 'c d' }, { encode: false })).toContain('?a=1&b=c d&udid=u 1&')
})

test('an address that others get has no session in it', () => {
  context.requestPublicHeaders = { authToken: 's1' }
  expect(H5URL.getURL(H5URL.shareAlbumURL, {})).toBe(
    'https://h5.velmo.example/share-page/share-album?userId=7',
  )
  expect(
    ['?authToken=s', '?authToken=s&a=1', '?a=1&authToken=s', '?a=1&authToken=s&authToken=t&b=2#c'].map(
      withoutSession,
    ),
  ).toEqual(['', '?a=1', '?a=1', '?a=1&b=2#c'])
})
