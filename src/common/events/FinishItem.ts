import { readMap } from '@/platform/json.ts'

/** An item of a question group was handed in; without a group nobody knows which. */
export class FinishItem {
  constructor(readonly groupId: string | null = null) {}

  /** The host sends a map or its JSON text. */
  static fromJson(payload: unknown): FinishItem {
    const groupId = readMap(payload)?.groupId
    return new FinishItem(typeof groupId === 'string' ? groupId : null)
  }
}
