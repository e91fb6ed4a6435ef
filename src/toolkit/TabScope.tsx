import { type ReactNode, useLayoutEffect, useMemo, useState } from 'react'
import { ScopeContext, useBuildContext } from './BuildContext.ts'
import { ChangeNotifier } from './ChangeNotifier.ts'

/** Whether the tab behind which a view stands is chosen, and each one around that. Tells of every change. */
export class TabSight extends ChangeNotifier {
  constructor(
    private isChosen: boolean,
    private readonly outer: TabSight | undefined,
  ) {
    super()
  }

  get isSeen(): boolean {
    return this.isChosen && this.outer?.isSeen !== false
  }

  choose(isChosen: boolean): void {
    if (isChosen === this.isChosen) return
    this.isChosen = isChosen
    this.notifyListeners()
  }

  override addListener(action: () => void): void {
    super.addListener(action)
    this.outer?.addListener(action)
  }

  override removeListener(action: () => void): void {
    super.removeListener(action)
    this.outer?.removeListener(action)
  }
}

/** Lets the page of a tab know whether its tab is chosen. A change draws nothing again. */
export function TabScope({ isChosen, children }: { isChosen: boolean; children: ReactNode }) {
  const outer = useBuildContext()
  const [tab] = useState(() => new TabSight(isChosen, outer.tab))
  const scope = useMemo(() => ({ ...outer, tab }), [outer, tab])
  useLayoutEffect(() => tab.choose(isChosen), [tab, isChosen])
  return <ScopeContext value={scope}>{children}</ScopeContext>
}
