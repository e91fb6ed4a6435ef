import { startApp } from '@/app/startApp.tsx'
import { CourseDetailsPage } from '@/pages/course/CourseDetailsPage.tsx'
import { UserData } from '@/publicModel/UserData.ts'
import { quickHost } from '../quickHost.ts'

/** One reply holds what all the requests ask for. */
const reply = {
  state: 11,
  data: {
    id: 'c',
    name: 'A course',
    catalogs: [{ id: 'a', name: 'A lesson', vodVideoId: 'a', isEnable: 1 }],
    success: true,
    playInfoList: [{ playURL: new URL('/film.mp4', location.href).href, status: 'normal' }],
  },
}

quickHost({
  request: { status: 200, headers: {}, body: JSON.stringify(reply) },
  nativePath: { data: '/files' },
  getNetworkType: 'wifi',
})
UserData.refreshLoggedUserData(UserData.fromJson({ id: '7', loginAccount: 'pupil' }))
startApp(() => new CourseDetailsPage('c').toElement(), {
  observers: [],
  onError: error => console.error(error),
})
