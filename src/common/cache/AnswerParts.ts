import type { Constructor } from '@/toolkit/mixin.ts'

const memberOf = (record: object, name: string) => Reflect.get(record, name) ?? null

/**
 * For the answers to a homework that is practised in several ways. Each way, named by a number, has a part of the
 * record, which is null while nothing of it is there, and the seconds spent under the same name with "Time".
 */
export function AnswerParts<T extends Constructor>(Base: T, parts: Readonly<Record<number, string>>) {
  abstract class WithParts extends Base {
    /** The answers to a way of practising, by their ids or as a list. */
    private partOf(practiceType: number): ReadonlyMap<string, unknown> | readonly unknown[] | null {
      const name = parts[practiceType]
      return name ? memberOf(this, name) : null
    }

    /** Whether the pupil has begun, even without an answer. */
    hasPart(practiceType: number): boolean {
      return this.partOf(practiceType) !== null
    }

    hasAnswers(practiceType: number): boolean {
      const part = this.partOf(practiceType)
      return part !== null && ('size' in part ? part.size : part.length) > 0
    }

    /** The seconds spent in a way of practising. */
    timeOf(practiceType: number): number {
      const name = parts[practiceType]
      return name ? Number(Reflect.get(this, `${name}Time`)) : 0
    }

    setTime(practiceType: number, seconds: number): void {
      const name = parts[practiceType]
      if (name) Reflect.set(this, `${name}Time`, seconds)
    }

    /** Forgets answers and time of a way of practising. */
    clearAnswers(practiceType: number): void {
      const name = parts[practiceType]
      if (name) Reflect.set(this, name, null)
      this.setTime(practiceType, 0)
    }
  }
  return WithParts
}
