import { CustomRatingBar } from '@/common/widgets/CustomRatingBar.tsx'
import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'

/** How good an entry is. One without a score has a star too. */
export const EntryStars = ({ score, size = 14 }: { score: number | null; size?: number }) => (
  <CustomRatingBar
    score={score ?? 0}
    newStyle
    starWidth={ScaleEdgeInset.vlSetWidth(size)}
    starSpaceWidth={ScaleEdgeInset.vlSetWidth(3)}
  />
)
