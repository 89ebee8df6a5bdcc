/**
 * Something that runs outside of React, for example a match with its requests and timers. Components draw its view:
 * `useSyncExternalStore(model.subscribe, model.getView)`.
 */
export abstract class ViewModel<View extends object> {
  protected abstract view: View;
  private readonly listeners = new Set<() => void>();

  getView = (): View => this.view;

  subscribe = (listener: () => void): (() => void) => {
    this.listeners.add(listener);
    return () => void this.listeners.delete(listener);
  };

  protected change(change: Partial<View>): void {
    this.view = { ...this.view, ...change };
    for (const listener of this.listeners) listener();
  }
}
