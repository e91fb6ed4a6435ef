import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import type { WriteDetailModel } from './model/WriteDetailModel.ts'
import { WriteModel } from './model/WriteModel.ts'
import type { WrittenTitleBaseList } from './model/WrittenTitleBaseList.ts'

/** One page of a paper: a question, or the passage before the questions of a section. */
export interface WrittenPage {
  question: WriteModel
  title: WrittenTitleBaseList
  /** How many libs stand on the pages up to this one. */
  libCount: number
}

const pageOfPassage = (content: string) => Object.assign(new WriteModel(), { content })

export function pagesOf(paper: WriteDetailModel): WrittenPage[] {
  let libCount = 0
  return paper.titles.flatMap(title => {
    const passage = VLString.isNotEmpty(title.titleContent) ? [pageOfPassage(title.titleContent)] : []
    return [...passage, ...title.questions].map(question => {
      libCount += question.libs.length
      return { question, title, libCount }
    })
  })
}
