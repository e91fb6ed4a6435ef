import type { AppWidgetStateNetRequest } from '@/common/base/AppWidgetStateNetRequest.tsx'
import { meanScore } from '@/common/run/meanScore.ts'
import { saveHomeworkRequest } from '@/common/run/saveHomeworkRequest.ts'
import type { KnownAnswers } from '@/common/run/sendOnce.ts'
import { HomeworkType } from '@/pages/enum/HomeworkType.ts'
import type { WordReadingAnswerCache } from '@/pages/word/model/cache/WordReadingAnswerCache.ts'
import { asMap, toJsonText } from '@/platform/json.ts'
import { VLDouble } from '@/plugins/base_kit/base/extension/VLDouble.ts'
import { filledText } from '@/plugins/base_kit/base/utils/filledText.ts'
import { VLDioRequestTask } from '@/plugins/net/core/VLDioRequestTask.ts'
import type { TaskBadDetailsData } from '@/publicModel/TaskBadDetailsData.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { Alphabet } from './model/Alphabet.ts'
import type { PronunciationDataModel } from './model/PronunciationDataModel.ts'
import { SymbolsAnswerInfoModel } from './model/SymbolsAnswerInfoModel.ts'
import { SymbolsHomeworkAnswerInfoModel } from './model/SymbolsHomeworkAnswerInfoModel.ts'
import { SymbolsWordReadingAnswerCache } from './model/SymbolsWordReadingAnswerCache.ts'

interface ReadSymbol {
  item: TaskBadDetailsData | null
  symbolId: string | null
  symbol: PronunciationDataModel
}

const sum = (numbers: readonly number[]) => numbers.reduce((total, each) => total + each, 0)

const pointsOf = (answers: readonly SymbolsWordReadingAnswerCache[]) =>
  answers.map(({ points }) => points ?? 0)

/** Asks for what was handed in, as the `info` of the reply; in free practice the symbol comes with it. */
export function symbolAnswerRequest({ item, symbolId }: Omit<ReadSymbol, 'symbol'>): VLDioRequestTask {
  if (item) {
    return new VLDioRequestTask({ path: '/homework/getItemScore', data: { itemId: item.id }, bodyMode: 1 })
  }
  const t = { userId: UserData.loggedUserData?.id ?? null, pronunciationId: symbolId }
  return new VLDioRequestTask({
    path: '/apiv2/student/answer/getAnswer',
    data: { materialTypeId: 'content.material.wordPronunciation', t },
  })
}

const infoIn = (answer: unknown) => filledText(asMap(answer)?.info)

/** How to know the answers again when their receipt is lost. */
export function knownAnswers(
  screen: Pick<AppWidgetStateNetRequest, 'postTask'>,
  reading: Omit<ReadSymbol, 'symbol'>,
): KnownAnswers<string> {
  const ask = async () => {
    // Whoever waits for it shows so.
    const request = Object.assign(symbolAnswerRequest(reading), { showLoading: false })
    const { data } = await screen.postTask(request, { returnSuccessOnly: true })
    return infoIn(data)
  }
  return { earlier: null, item: reading.item, ask }
}

/** What a `saveSymbolRequest` hands in. */
export function answersIn({ data }: VLDioRequestTask, { item, symbolId }: Omit<ReadSymbol, 'symbol'>) {
  const info = infoIn(data?.t) ?? ''
  return { place: item?.id ?? symbolId ?? '', answers: info, result: info }
}

/** Hands in how the words of a symbol were read, `wasteTime` in seconds. */
export function saveSymbolRequest(
  { item, symbolId, symbol }: ReadSymbol,
  readings: ReadonlyMap<string, WordReadingAnswerCache>,
  wasteTime: number,
): VLDioRequestTask {
  const parts = (symbol.alphabetList ?? []).map(({ id, name, wordList }) => {
    const found = (wordList ?? []).flatMap(word => readings.get(word.id ?? '') ?? [])
    return { id, name, wordList: found.map(SymbolsWordReadingAnswerCache.ofReading) }
  })
  const mean = meanScore(parts.flatMap(({ wordList }) => pointsOf(wordList)))
  const { id: userId = null, clazzId = null } = UserData.loggedUserData ?? {}

  if (item) {
    const alphabetList = parts.map(part => Object.assign(new Alphabet(), part))
    const { id, name } = symbol
    const info = toJsonText(Object.assign(new SymbolsHomeworkAnswerInfoModel(), { id, name, alphabetList }))
    const { id: itemId, totalScore } = item
    const answer = { score: mean, totalScore, classId: clazzId, info, wasteTime }
    return saveHomeworkRequest({ itemId, courseTask: null }, HomeworkType.symbols.value, answer)
  }
  const info = parts.map(({ wordList }) => {
    const score = VLDouble.vlToStringAsFixedAndTrimmingZero(sum(pointsOf(wordList)))
    return Object.assign(new SymbolsAnswerInfoModel(), { id: symbol.id, score, wordList })
  })
  return new VLDioRequestTask({
    path: '/apiv2/student/answer/saveAnswer',
    data: {
      materialTypeId: 'content.material.wordPronunciation',
      userId,
      t: {
        userId,
        pronunciationId: symbolId,
        score: 0,
        audioUrl: '',
        averScore: mean,
        info: toJsonText(info),
      },
    },
  })
}
