import { HomeworkType } from '@/pages/enum/HomeworkType.ts'

const pictures = new Map<HomeworkType | null, string>([
  [HomeworkType.symbols, 'assets/images/home/phonetic.png'],
  [HomeworkType.textOrExpand, 'assets/images/home/text.png'],
  [HomeworkType.writingExam, 'assets/images/home/writing.png'],
  [HomeworkType.word, 'assets/images/home/word.png'],
  [HomeworkType.dub, 'assets/images/home/dub.png'],
  [HomeworkType.wordGroup, 'assets/images/home/word.png'],
  [HomeworkType.writeV2, 'assets/images/home/writing.png'],
  [HomeworkType.writeTitle, 'assets/images/home/writing.png'],
  [HomeworkType.textV2, 'assets/images/home/text.png'],
  [HomeworkType.phoneticPlanVideo, 'assets/images/home/video.png'],
  [HomeworkType.phoneticPlanHomework, 'assets/images/home/phonetic.png'],
  [HomeworkType.walkMan, 'assets/images/home/listening.png'],
  [HomeworkType.walkManPractice, 'assets/images/home/listening.png'],
])

/** The picture of a type of homework, also of one that is newer than the module. */
export const exercisePicture = (flag: number | null): string =>
  pictures.get(HomeworkType.fromValue(flag)) ?? 'assets/images/home/questions.png'
