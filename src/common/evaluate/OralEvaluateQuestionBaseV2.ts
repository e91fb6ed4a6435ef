import type { JsonMap } from '@/platform/json.ts'
import { EngineType } from '@/plugins/evaluate/EngineType.ts'
import type { OralEvaluateTaskV2 } from './OralEvaluateTaskV2.ts'

/** A question that is answered by reading aloud: a word, a sentence, a paragraph or a whole text. */
export abstract class OralEvaluateQuestionBaseV2 {
  private task: OralEvaluateTaskV2 | null = null
  private engine = EngineType.sound

  /** The key under which results are stored and restored. */
  get itemId(): string {
    return ''
  }

  /** An answer of the question's own form, for questions that do not store the bare result. */
  get answerDataMap(): JsonMap | null {
    return null
  }

  /** Null when there is nothing to read. */
  abstract createOralEvaluateTask(): OralEvaluateTaskV2 | null

  /** Made when it is first asked for, and then kept. */
  get oralEvaluateTask(): OralEvaluateTaskV2 | null {
    this.task ??= this.createOralEvaluateTask()
    return this.task
  }

  get engineType(): EngineType {
    return this.engine
  }

  /** Another engine needs another task; the result of the old one goes with it. */
  set engineType(engine: EngineType) {
    if (engine === this.engine) return
    this.engine = engine
    this.task = null
  }

  cancelEvaluateTask(): void {
    this.task?.cancel()
  }
}
