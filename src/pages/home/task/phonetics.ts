import type { Exercise } from './exercises.ts'

/** The words of a phonetic symbol. */
export const symbols: Exercise = {
  ofHomework: item => async () => new (await import('@/pages/symbols/SymbolsPage.tsx')).SymbolsPage({ item }),
}
