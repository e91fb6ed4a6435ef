import type { Backend, Call } from '../Backend.ts'
import { textsOfUnit } from '../texts/unitTexts.ts'
import { bookSeries, unitsOf, wordsOfUnit } from '../words/books.ts'
import { wordEntry } from '../words/entry.ts'
import { PupilWords } from '../words/PupilWords.ts'
import { practicePage } from '../words/practiceRecords.ts'
import type { Word } from '../words/words.ts'

/** How many words one practice has. Going quickly through the words takes more of them. */
const groupSizeOf = (type: unknown) => (Number(type) === 7 ? 10 : 5)

const strangeWordsOf = (call: Call) => PupilWords.of(call).strangeWords.map(({ word }) => word)

/** Word books, and practising their words outside homework. */
export function addWordPractice(backend: Backend): void {
  const { origin } = backend

  backend.route('/apiv2/student/textbook/treeList', () => bookSeries(origin))
  backend.route('/apiv2/student/textbook/unitList', ({ data }) => unitsOf(data.textbookId))
  backend.route('/apiv2/student/module/getTextbookSyncByModuleV2', call => {
    const { data } = call
    if (data.moduleId === 'module-texts') return textsOfUnit(call)
    const wordList = wordsOfUnit(data).map(word => wordEntry(word, origin))
    if (wordList.length === 0) return []
    return [
      {
        id: data.moduleId,
        moduleClassify: 3,
        moduleContentType: 13,
        wordGroupModuleData: [{ id: `words-${data.pidUnitId}`, name: '单元词汇', wordList }],
      },
    ]
  })

  /** Outside homework the word comes with the one question that is asked. */
  const nextWords = (call: Call, name: string, words: readonly Word[]) =>
    PupilWords.of(call)
      .nextGroup(`${name} ${call.data.type}`, words, groupSizeOf(call.data.type))
      .map(word => {
        const { chooseWordTitleType, titleType, ...entry } = wordEntry(word, origin)
        return { ...entry, titleType: Number(call.data.type) === 3 ? chooseWordTitleType : titleType }
      })
  backend.route('/apiv2/student/word/pushWordList', call =>
    nextWords(call, String(call.data.pidUnitId), wordsOfUnit(call.data)),
  )
  backend.route('/apiv2/student/strangeWord/pushWordListByType', call =>
    nextWords(call, 'strange', strangeWordsOf(call)),
  )

  backend.route('/apiv2/student/word/findUserPracticePage', call =>
    practicePage(call, wordsOfUnit(call.data)),
  )
  backend.route('/apiv2/student/strangeWord/selectUserPracticePage', call =>
    practicePage(call, strangeWordsOf(call)),
  )
}
