import { decimal, jsonRecord, text } from '@/plugins/base_kit/base/utils/jsonRecord.ts'

/** One way of practising a homework item, with what the pupil has reached in it. */
export class PracticeTypes extends jsonRecord({
  /** The value of a `TextPracticeType` or a `WordExamType`. */
  practiceType: { ...decimal, readFrom: ['practiceType', 'type'] },
  practiceTypeName: { ...text, readFrom: ['practiceTypeName', 'name'] },
  /** Null until answers were handed in. */
  score: decimal,
  scoreRate: decimal,
  totalScore: decimal,
  id: text,
}) {
  /** 1: not started. 2: answers wait on the phone. 3: done. */
  status: 1 | 2 | 3 | null = null
  /** The server has taken answers whose score is still to come. */
  isHandedIn = false

  get isDone(): boolean {
    return this.score !== null || this.isHandedIn
  }

  static fromJsonList(value: unknown): PracticeTypes[] {
    return Array.isArray(value) ? value.map(each => PracticeTypes.fromJson(each)) : []
  }
}
