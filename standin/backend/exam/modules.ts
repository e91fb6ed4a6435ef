/** A part of what there is to learn, as the back end's editors build it. */
export interface Module {
  id: string
  name: string
  moduleClassify: number
  moduleContentType: number
  /** A file of the sample content. */
  mainPhoto?: string
  children?: Module[]
  lockStatus?: number
}

/**
 * The id is also what modulesBelow() looks up: "cloze" becomes "exam-cloze", a key of tabs.
 */
const questions = (name: string, title: string): Module => ({
  id: `exam-${name}`,
  name: title,
  moduleClassify: 4,
  moduleContentType: 2,
  mainPhoto: `exam-${name}`,
})

/** The kinds of questions of the exams, and the teaching aids. */
export const examModules: Module[] = [
  {
    id: 'exam-speaking',
    name: '听说专项',
    moduleClassify: 4,
    moduleContentType: 2,
    children: [
      questions('imitate', '模仿朗读'),
      questions('listen', '听选信息'),
      questions('answer', '回答问题'),
      questions('retell', '信息转述及询问'),
    ],
  },
  { id: 'exam-aids', name: '我的教辅', moduleClassify: 2, moduleContentType: 5 },
  {
    id: 'exam-writing',
    name: '笔试专项',
    moduleClassify: 4,
    moduleContentType: 31,
    children: [
      questions('grammar', '语法选择'),
      questions('cloze', '完形填空'),
      questions('read', '阅读理解'),
      questions('write', '书面表达'),
    ],
  },
]

const writtenPapers = 31
/**
 * The extras are spread last, so they can replace the defaults, as moduleContentType does for
 * written papers.
 */
const part = (id: string, name: string, more: Partial<Module> = {}): Module => ({
  id,
  name,
  moduleClassify: 4,
  moduleContentType: 2,
  ...more,
})

const units = (id: string, count: number) =>
  Array.from({ length: count }, (_, index) => part(`${id}-unit-${index + 1}`, `Unit ${index + 1}`))

/**
 * The last part of each id decides which papers papersOfModule() gives: "real" and "bank" have
 * lists of their own, "empty" has none. A unit such as "exam-listen-unit-3" ends in "3" and falls
 * back to the three papers of a unit.
 */
const spoken = (id: string) => [
  part(`${id}-real`, '历年真题'),
  part(`${id}-units`, '同步练习', { children: units(id, 8) }),
  part(`${id}-bank`, '千题库'),
  part(`${id}-secret`, '考前冲刺', { lockStatus: 1 }),
  part(`${id}-empty`, '口语交际'),
]

const written = (id: string) => [
  part(`${id}-daily`, '每日一练', { moduleContentType: writtenPapers }),
  part(`${id}-secret`, '拔高训练', { moduleContentType: writtenPapers, lockStatus: 1 }),
]

/**
 * progressOf() builds ids with "-folders-" itself, so that ending has to stay the same in both
 * places.
 */
const ofAid = (id: string) => [
  part(`${id}-folders`, '单元同步'),
  part(`${id}-written`, '书面练习', { moduleContentType: writtenPapers }),
  part(`${id}-real`, '期中期末'),
]

/**
 * Kinds of questions that differ from the spoken ones. The empty list of "exam-write" is a result
 * too and does not lead to the fallback.
 */
const tabs: Record<string, (id: string) => Module[]> = {
  'exam-grammar': written,
  'exam-cloze': written,
  'exam-read': written,
  'exam-write': () => [],
}

/** What a kind of questions or a teaching aid is made of. */
export const modulesBelow = (id: unknown): Module[] => {
  const name = String(id)
  // Ids not in tabs are told apart by their prefix: "aid-1" gets the parts of a teaching aid,
  // anything else those of spoken exams.
  return (tabs[name] ?? (name.startsWith('aid-') ? ofAid : spoken))(name)
}
