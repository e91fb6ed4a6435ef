import { StringUtils } from '@/common/utils/StringUtils.ts'
import type { ListenReadMaterialList } from './model/ListenReadMaterialList.ts'
import { PlayTypeEnum } from './model/PlayTypeEnum.ts'

interface Next {
  material: ListenReadMaterialList
  /** False after the last one of the list: the album is ready to begin anew. */
  plays: boolean
}

/** What follows a material of an album, or null when the album has none. */
export function nextMaterial(
  list: readonly ListenReadMaterialList[],
  current: ListenReadMaterialList,
  playType: PlayTypeEnum,
): Next | null {
  if (playType === PlayTypeEnum.single) return { material: current, plays: true }
  const index = Math.max(
    0,
    list.findLastIndex(({ id }) => id === current.id),
  )
  const isRandom = playType === PlayTypeEnum.random
  const plays = isRandom || index < list.length - 1
  const next = isRandom ? StringUtils.getRandom(list.length, index) : index + 1
  const material = list[plays ? next : 0]
  return material ? { material, plays } : null
}
