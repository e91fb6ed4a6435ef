import '../watchTap.ts'
import { startApp } from '@/app/startApp.tsx'
import { ModuleKey } from '@/common/report/ModuleKey.ts'
import { WordsAnswerCacheModel } from '@/pages/word/model/cache/WordsAnswerCacheModel.ts'
import { WordDetailsModel } from '@/pages/word/model/WordDetailsModel.ts'
import { WordLookAndChooseMeaningsPage } from '@/pages/word/WordLookAndChooseMeaningsPage.tsx'
import { UserData } from '@/publicModel/UserData.ts'
import { quickHost } from '../quickHost.ts'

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

quickHost({ Cache: true })
UserData.refreshLoggedUserData(UserData.fromJson({ id: '1', loginAccount: 'pupil' }))
const quiz = new WordLookAndChooseMeaningsPage(ModuleKey.wordHomeworkNew, 2, words, {
  itemId: 'homework',
  answerCacheModel: new WordsAnswerCacheModel(),
})
startApp(() => quiz.toElement(), { observers: [], onError: error => console.error(error) })
