/** Tells whoever listens that something about it has changed. */
export class ChangeNotifier {
  private readonly actions = new Set<() => void>()

  addListener(action: () => void): void {
    this.actions.add(action)
  }

  removeListener(action: () => void): void {
    this.actions.delete(action)
  }

  /** Gives the action that ends it. */
  readonly subscribe = (action: () => void): (() => void) => {
    this.addListener(action)
    return () => this.removeListener(action)
  }

  protected notifyListeners(): void {
    for (const action of [...this.actions]) action()
  }
}
