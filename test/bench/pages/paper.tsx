import { startApp } from '@/app/startApp.tsx'
import { WriteDetailModel } from '@/pages/write/model/WriteDetailModel.ts'
import { WritePracticePage } from '@/pages/write/WritePracticePage.tsx'
import { UserData } from '@/publicModel/UserData.ts'
import { quickHost } from '../quickHost.ts'

declare global {
  interface Window {
    /** Milliseconds from the next event of a kind to the frame behind the event that it leads to. */
    watchFrame(start: string, end: string): Promise<number>
  }
}

const meanings = ['图书馆；藏书', '早餐；早饭', '非常；格外；极其；出乎意料地', '风筝']
const optionsTypeList = meanings.map((text, index) => ({
  id: `o${index}`,
  text: `${'ABCD'[index]}. ${text}`,
  answer: index === 0,
}))

/** Questions to choose and to type, by turns. */
const question = (index: number) => ({
  id: `q${index}`,
  type: index % 2 === 0 ? '1' : '6',
  writtenLibList: [
    {
      id: `l${index}`,
      totalScore: 1,
      titleType:
        index % 2 === 0
          ? { text: `What is a library ${index}?`, optionsTypeList }
          : { text: `We read in the <t></t> ${index}.`, answers: ['library'] },
    },
  ],
})

quickHost({ Cache: true })
UserData.refreshLoggedUserData(UserData.fromJson({ id: '1', loginAccount: 'pupil' }))
const paper = WriteDetailModel.fromJson({
  id: 'paper',
  writtenTitleBaseList: [
    { id: 't', titleName: '100 题', writtenList: Array.from({ length: 100 }, (_, index) => question(index)) },
  ],
})
startApp(() => new WritePracticePage(paper).toElement(), {
  observers: [],
  onError: error => console.error(error),
})

const next = (name: string) =>
  new Promise<Event>(resolve => window.addEventListener(name, resolve, { capture: true, once: true }))

window.watchFrame = async (start, end) => {
  const ended = next(end)
  const { timeStamp } = await next(start)
  await ended
  await new Promise(requestAnimationFrame)
  // Behind the frame that the callback belongs to.
  await new Promise(resolve => setTimeout(resolve))
  return performance.now() - timeStamp
}
