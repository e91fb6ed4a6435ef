import { TGBookUnitDetailItemOralQuestionOralPageScoreWidgetPhonemeScoreItem as PhonemeScoreItem } from './TGBookUnitDetailItemOralQuestionOralPageScoreWidgetPhonemeScoreItem.ts'

/** One score with its label: that of a phoneme, or what else a reading is scored for. */
export class ScoreItem extends PhonemeScoreItem {}
