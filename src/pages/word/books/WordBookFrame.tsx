import { type ReactNode, useMemo, useState } from 'react'
import { ModuleKey } from '@/common/report/ModuleKey.ts'
import { AppBarUtils } from '@/common/utils/AppBarUtils.tsx'
import { ChoiceDialog } from '@/common/utils/dialog/ChoiceDialog.tsx'
import { WordExamType } from '@/pages/enum/WordExamType.ts'
import { KeyValue } from '@/publicModel/KeyValue.ts'
import { useBuildContext } from '@/toolkit/BuildContext.ts'
import { Scaffold } from '@/toolkit/Scaffold.tsx'
import type { WordBookPage } from '../WordBookPage.tsx'
import { openWordRun } from '../wordModes.ts'
import styles from './WordBookFrame.module.css'
import { WordBookModeContext } from './WordBookMode.ts'

export type WordOrder = 'asc' | 'desc'

interface WordBookFrameProps {
  page: WordBookPage
  hasWords: boolean
  /** Whether words can be taken out. */
  isEditable?: boolean
  /** What the orders are called, in the order in which they are offered. */
  orders: readonly (readonly [order: WordOrder, name: string])[]
  order: WordOrder
  onOrder: (order: WordOrder) => void
  /** The words, or what stands in their place. */
  children: ReactNode
}

/** The page around a list of words: how it is shown, and the ways to practise it. */
export function WordBookFrame(props: WordBookFrameProps) {
  const { page, hasWords, isEditable = false, orders, order, onOrder, children } = props
  const context = useBuildContext()
  const [isEditing, setEditing] = useState(false)
  const [isShowParaphrase, setShowParaphrase] = useState(false)
  const isEdit = isEditing && hasWords
  const mode = useMemo(() => ({ isEdit, isShowParaphrase }), [isEdit, isShowParaphrase])

  const sort = () => {
    const choices = orders.map(([value, name]) => new KeyValue(name, value, value === order))
    ChoiceDialog.showChoiceDialog(context, choices, index => {
      const chosen = choices[index]?.value
      if (chosen && chosen !== order) onOrder(chosen)
    })
  }
  const { wordUnit, moduleId } = page.options
  const practise = () => page.toPractice(page.options).beingPush(context)
  const check = () =>
    openWordRun(context, {
      runKind: 1,
      type: WordExamType.wordSelfCheck,
      moduleKey: ModuleKey.wordPracticeNew,
      words: [],
      wordUnit: wordUnit ?? null,
      moduleId: moduleId ?? null,
    })
  const titleText = wordUnit?.name ?? wordUnit?.shortName ?? '生词本'
  return (
    <Scaffold appBar={AppBarUtils.buildCommonAppBar(context, { titleText })} background={0xfff6f6f9}>
      <div className={styles.frame}>
        {hasWords && (
          <div className={styles.bar}>
            <button type="button" className={styles.sort} onClick={sort}>
              {orders.find(([value]) => value === order)?.[1]}
              <img src="assets/images/word/单词本_排序下标.png" alt="" />
            </button>
            {isEdit ? (
              <button type="button" className={styles.action} onClick={() => setEditing(false)}>
                完成编辑
              </button>
            ) : (
              <>
                {isEditable && (
                  <button type="button" className={styles.action} onClick={() => setEditing(true)}>
                    编辑
                  </button>
                )}
                <button
                  type="button"
                  aria-pressed={isShowParaphrase}
                  className={`${styles.action} ${isEditable ? styles.second : ''}`}
                  onClick={() => setShowParaphrase(!isShowParaphrase)}
                >
                  释义
                  {isShowParaphrase ? (
                    <img src="assets/images/word/单词本_显示释义_开.png" alt="" />
                  ) : (
                    <img src="assets/images/word/单词本_显示释义_关.png" alt="" />
                  )}
                </button>
              </>
            )}
          </div>
        )}
        <div className={`${styles.words} ${hasWords ? styles.practised : ''}`}>
          <WordBookModeContext value={mode}>{children}</WordBookModeContext>
        </div>
        {hasWords && (
          <div className={styles.practice}>
            <button type="button" onClick={() => void practise()}>
              <img src="assets/images/word/单词_训练.png" alt="" />
              训练
            </button>
            <button type="button" onClick={() => void check()}>
              <img src="assets/images/word/单词_自检.png" alt="" />
              自检
            </button>
          </div>
        )}
      </div>
    </Scaffold>
  )
}
