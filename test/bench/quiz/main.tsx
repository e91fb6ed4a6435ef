import { startApp } from '@/app/startApp.tsx'
import { ModuleKey } from '@/common/report/ModuleKey.ts'
import { WordsAnswerCacheModel } from '@/pages/word/model/cache/WordsAnswerCacheModel.ts'
import { WordDetailsModel } from '@/pages/word/model/WordDetailsModel.ts'
import { WordLookAndChooseMeaningsPage } from '@/pages/word/WordLookAndChooseMeaningsPage.tsx'
import { UserData } from '@/publicModel/UserData.ts'

declare global {
  interface Window {
    /** Milliseconds from the next tap to the frame that shows whether the answer was right. */
    watchAnswer(): Promise<number>
  }
}

const meanings = ['n. 图书馆；藏书', 'n. 早餐；早饭', 'adv. 非常；格外；极其；出乎意料地', 'n. 风筝']

/** A large homework, in which the first meaning is always right. */
const words = Array.from({ length: 60 }, (_, index) =>
  WordDetailsModel.fromJson({
    id: `word-${index}`,
    name: `library ${index}`,
    titleType: {
      id: `question-${index}`,
      text: `library ${index}`,
      optionsTypeList: meanings.map((text, place) => ({
        id: `${index}-${place}`,
        text,
        answer: place === 0,
      })),
    },
  }),
)

// As quick as a native host, which takes a message and goes on.
window.velmoHost = { postMessage() {} }
UserData.refreshLoggedUserData(UserData.fromJson({ id: '1', loginAccount: 'pupil' }))
const quiz = new WordLookAndChooseMeaningsPage(ModuleKey.wordHomeworkNew, 2, words, {
  itemId: 'homework',
  answerCacheModel: new WordsAnswerCacheModel(),
})
startApp(() => quiz.toElement(), { observers: [], onError: error => console.error(error) })

window.watchAnswer = async () => {
  const tap = new Promise<Event>(resolve =>
    window.addEventListener('pointerup', resolve, { capture: true, once: true }),
  )
  const shown = new Promise<void>(resolve => {
    const watch = new MutationObserver(() => {
      if (!document.querySelector('img[alt=正确]')) return
      watch.disconnect()
      resolve()
    })
    watch.observe(document, { childList: true, subtree: true })
  })
  const { timeStamp } = await tap
  await shown
  await new Promise(requestAnimationFrame)
  // Behind the frame that the callback belongs to.
  await new Promise(resolve => setTimeout(resolve))
  return performance.now() - timeStamp
}
