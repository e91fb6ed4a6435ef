import { createContext, useContext } from 'react'

interface WordBookMode {
  /** The words can be taken out of the book. */
  isEdit: boolean
  /** Every word shows its meaning. */
  isShowParaphrase: boolean
}

export const WordBookModeContext = createContext<WordBookMode>({ isEdit: false, isShowParaphrase: false })

export const useWordBookMode = () => useContext(WordBookModeContext)
