import { VLString } from '@/plugins/base_kit/base/extension/VLString.ts'
import { DateUtil } from '@/plugins/base_kit/base/utils/DateUtil.ts'

/** When the answers of a homework item may be seen. */
interface Publication {
  /** 1: always. 2: from `publicTime` on. Else once the homework has ended. */
  toPublic: number | null
  publicTime: string | null
  dateEnd: string | null
}

const hasPassed = (time: string | null) => VLString.isNotEmpty(time) && !DateUtil.compareCurrentDate(time)

export class TaskUtils {
  static answerPublic({ toPublic, publicTime, dateEnd }: Publication): boolean {
    if ((toPublic ?? 1) === 1) return true
    return hasPassed(toPublic === 2 ? publicTime : dateEnd)
  }
}
