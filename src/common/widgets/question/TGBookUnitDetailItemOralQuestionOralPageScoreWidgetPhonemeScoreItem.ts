/*
 * Turns the phoneme details of an evaluated word into labelled values for bars.
 */
import type { OralEvaluatedItemResultDetailWordV2 } from '@/plugins/evaluate/OralEvaluatedItemResultDetailWordV2.ts'

/** The score of one phoneme of a word. */
export class TGBookUnitDetailItemOralQuestionOralPageScoreWidgetPhonemeScoreItem {
  constructor(
    readonly label: string,
    /** From 0 to 1. */
    readonly value: number,
  ) {}

  /** Null when nothing was scored. */
  static items(
    details: readonly OralEvaluatedItemResultDetailWordV2[] | null | undefined,
  ): TGBookUnitDetailItemOralQuestionOralPageScoreWidgetPhonemeScoreItem[] | null {
    const phones = details?.flatMap(({ phone }) => phone ?? []) ?? []
    // An empty list drops a phoneme without a char or with a null score, while a score of 0 stays.
    // A phone "æ" with score 72 becomes "/æ/" with 0.72.
    const items = phones.flatMap(({ char, phone, score }) =>
      char && score !== null
        ? new TGBookUnitDetailItemOralQuestionOralPageScoreWidgetPhonemeScoreItem(`/${phone}/`, score / 100)
        : [],
    )
    return items.length > 0 ? items : null
  }
}
