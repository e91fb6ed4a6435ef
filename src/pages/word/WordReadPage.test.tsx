import { expect, test } from 'vitest'
import { showScreen } from '@/common/base/fixtures/showScreen.tsx'
import { ModuleKey } from '@/common/report/ModuleKey.ts'
import { HomeworkType } from '@/pages/enum/HomeworkType.ts'
import { WordExamType } from '@/pages/enum/WordExamType.ts'
import { FakeHost } from '@/platform/fixtures/FakeHost.ts'
import { asMap } from '@/platform/json.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { WordsAnswerCacheModel } from './model/cache/WordsAnswerCacheModel.ts'
import { WordDetailsModel } from './model/WordDetailsModel.ts'
import { WordReadPage } from './WordReadPage.tsx'

const storage = {
  endPoint: 'e.com',
  ossRefreshUrl: 'x',
  bucketConfigs: { answerInfoBucketName: { bucketName: 'i' } },
}

/** Both means have no exact form as binary numbers, and would lose their half as a text with one decimal. */
test.each([
  [72.3, 72.4, 72.4],
  [17.7, 18.6, 18.2],
])('readings of %d and %d are handed in as %d', async (one, other, mean) => {
  const host = new FakeHost({
    Init: () => ({ data: storage }),
    uploadData: () => ({ data: 'https://i.e.com/7/1' }),
  })
  const sent: unknown[] = []
  host.backend = (_, body) => {
    sent.push(asMap(body)?.t)
    return { state: 11, data: null }
  }
  UserData.refreshLoggedUserData(UserData.fromJson({ id: '7', loginAccount: 'pupil', clazzId: '3' }))
  const readings = [
    { wordId: 'A', score: one },
    { wordId: 'B', score: other },
  ]
  const { closed } = showScreen(
    new WordReadPage(
      ModuleKey.wordHomeworkNew,
      2,
      ['A', 'B'].map(name => WordDetailsModel.fromJson({ id: name, name })),
      WordExamType.wordRead,
      {
        itemId: 'item',
        answerCacheModel: WordsAnswerCacheModel.fromJson({ wordReading: readings }),
        homeworkType: HomeworkType.wordGroup,
      },
    ),
  )
  await closed
  expect(sent[0]).toMatchObject({ score: mean })
})
