import { ScaleEdgeInset } from '@/plugins/base_kit/base/utils/ScaleEdgeInset.ts'
import type { PageController } from '@/plugins/base_ui/widgets/PageController.ts'

/** How far beyond its end the last page is pulled, in lengths of the design. */
const endPull = 50

/** Runs once for each pull of the last page beyond its end. */
export function watchEndPull(controller: PageController, onPulled: () => void): void {
  let wasPulled = false
  controller.addListener(() => {
    const isPulled = controller.offset - controller.maxScrollExtent >= ScaleEdgeInset.vlSetWidth(endPull)
    if (isPulled && !wasPulled) onPulled()
    wasPulled = isPulled
  })
}
