/*
 * Draws a button for each pair of word mode and occasion as soon as the user data is there. A tap
 * merges the occasion with the mode, the words and the answers kept so far, and passes this run to
 * the function that wordModes holds for the mode. The page it yields is pushed, and the value it
 * closes with is printed below the buttons.
 */
import { useEffect, useState } from 'react'
import { hostEvents } from '@/app/hostEvents.ts'
import { ExaminationCacheUtils } from '@/common/cache/ExaminationCacheUtils.ts'
import { VLMethodChannel } from '@/common/config/VLMethodChannel.ts'
import { ModuleKey } from '@/common/report/ModuleKey.ts'
import { HomeworkType } from '@/pages/enum/HomeworkType.ts'
import { SceneTypeEnum } from '@/pages/enum/SceneTypeEnum.ts'
import { WordsAnswerCacheModel } from '@/pages/word/model/cache/WordsAnswerCacheModel.ts'
import { type WordRun, wordModes } from '@/pages/word/wordModes.ts'
import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import { CommonButtonConfig } from '@/plugins/base_ui/widgets/CommonButtonConfig.ts'
import { CourseTaskDetailsItem } from '@/publicModel/CourseTaskDetailsItem.ts'
import { UserData } from '@/publicModel/UserData.ts'
import { useBuildContext } from '@/toolkit/BuildContext.ts'
import type { RouteBuilder } from '@/toolkit/Route.ts'
import { quizWords } from '../quizWords.ts'

/**
 * The part of a run that depends on where the quiz comes from. The four omitted fields are filled
 * in by open at the tap.
 */
type Occasion = Omit<WordRun, 'moduleKey' | 'words' | 'type' | 'answerCacheModel'>

/**
 * Assigned onto an instance rather than written as a plain object, so it keeps the methods of its
 * class.
 */
const courseTask = Object.assign(new CourseTaskDetailsItem(), {
  id: 'quiz-course',
  appCourseId: 'course-1',
  appCourseTaskId: 'task-1',
  flag: 9,
})

/** Where a quiz can come from. */
const occasions: Record<string, Occasion> = {
  练习: { runKind: 1, sceneTypeEnum: SceneTypeEnum.wordPractice },
  作业: { runKind: 2, itemId: 'quiz-words' },
  短语作业: { runKind: 2, itemId: 'quiz-phrases', homeworkType: HomeworkType.wordGroup },
  课程: { runKind: 2, courseTask, homeworkType: HomeworkType.wordGroup },
}

/**
 * Run kind 1 keeps no answers and gets null. The other occasions always get a model: the one found
 * in the cache, or an empty one for a first attempt.
 */
async function answersOf({
  runKind,
  itemId,
  courseTask: task,
}: Occasion): Promise<WordsAnswerCacheModel | null> {
  if (runKind === 1) return null
  const account = UserData.loggedUserData?.loginAccount ?? ''
  // Answers are looked up by account and task. The homework entries use their itemId, such as
  // 'quiz-phrases'; the course entry has none, so the id of its course task, 'quiz-course', takes
  // its place.
  const kept = await ExaminationCacheUtils.queryWordHomeworkAnswerCache(
    account,
    itemId ?? task?.id ?? '',
    json => WordsAnswerCacheModel.fromJson(json),
  )
  return kept ?? new WordsAnswerCacheModel()
}

/** Opens every way of practising some words, and shows with what it closes. */
function Quizzes() {
  const context = useBuildContext()
  const [pupil, setPupil] = useState<UserData | null>(null)
  const [closed, setClosed] = useState('')
  useEffect(() => void UserData.refreshFromNative().then(setPupil), [])
  const open = async (type: WordRun['type'], occasion: Occasion) => {
    const run = { ...occasion, type, moduleKey: ModuleKey.wordHomeworkNew, words: quizWords() }
    // For a mode without a function the optional call stops before its argument is evaluated, so
    // the cache is not queried. The page is then undefined, nothing is pushed and the output stays
    // empty.
    const page = await wordModes.get(type)?.({ ...run, answerCacheModel: await answersOf(occasion) })
    setClosed('')
    setClosed(JSON.stringify(await page?.beingPush(context)))
  }
  // Until the pupil is set, and for a falsy mode key, flatMap receives an empty list and draws no
  // button. React keys join the mode's label and the occasion's name, so each such pair must be
  // distinct.
  return (
    <div style={{ height: '100%', overflow: 'auto', padding: 40 }}>
      {[...wordModes.keys()].flatMap(type =>
        type && pupil
          ? Object.entries(occasions).map(([name, occasion]) => (
              <button
                key={`${type.label}${name}`}
                type="button"
                style={{ display: 'block', padding: 8 }}
                onClick={() => void open(type, occasion)}
              >
                {type.label} {name}
              </button>
            ))
          : [],
      )}
      <output>{closed}</output>
    </div>
  )
}

export const wordQuiz: RouteBuilder = ({ navigator }) => {
  VLMethodChannel.shared.initVLMethodChannel(hostEvents(() => navigator.canPop))
  CommonButtonConfig.init(ScaleEdgeInset.vlSetWidth(44), 16)
  return <Quizzes />
}
