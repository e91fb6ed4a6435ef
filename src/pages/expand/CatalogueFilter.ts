import { type ConditionItem, textOfCondition } from './widgets/ExpandDubVideoCondition.tsx'

/** One way to narrow the catalogue: what there is to choose, and what the pupil has chosen. */
export class CatalogueFilter<Item extends ConditionItem> {
  /** Null until the server has told them. */
  options: Item[] | null = null
  picked: readonly Item[] = []

  constructor(private readonly name: string) {}

  get label(): string {
    return this.picked.map(item => `${textOfCondition(item)}；`).join('') || this.name
  }

  apply(items: Item[]): void {
    this.options = items
    this.picked = items.filter(({ isPicked }) => isPicked)
  }
}
