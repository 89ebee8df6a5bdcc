import { afterFrame } from './after-frame';
import { apiFetch } from './api/client';
import { useAppActiveStore } from './app-activity';

/** The views on screen, the topmost last: a chat can be open over a room. */
let views: { name: string }[] = [];

/**
 * The topmost view: "chat:", "group:" or "room:" with an id, or "messages" for an inbox. Null if there is
 * none, and while the application isn't in the foreground, as nobody reads new messages then.
 */
export const getActiveView = (): string | null =>
  useAppActiveStore.getState().active ? (views.at(-1)?.name ?? null) : null;

/**
 * Call it when a screen shows `name`, so that neither the application nor the backend notifies about it. The
 * returned function ends this view only: the next screen may open before this one closes.
 */
export function showView(name: string): () => void {
  const view = { name };
  views = [...views, view];
  // The report waits for the next frame, so that it doesn't delay the screen.
  const cancel = afterFrame(report);
  return () => {
    cancel();
    if (!views.includes(view)) return;
    views = views.filter((other) => other !== view);
    report();
  };
}

/** Replaces all views with one, or with none. */
export function setActiveView(name: string | null): void {
  views = name === null ? [] : [{ name }];
  report();
}

let lastReport: AbortController | undefined;

/** Tells the server what is on screen. Cancels an earlier report, which could reach the server after this one. */
function report(): void {
  lastReport?.abort();
  lastReport = new AbortController();
  const { signal } = lastReport;
  void apiFetch('/me/view-state', {
    method: 'POST',
    key: false,
    body: { view: getActiveView() },
    signal,
  }).catch(() => {});
}

useAppActiveStore.subscribe(() => {
  if (views.length > 0) report();
});
