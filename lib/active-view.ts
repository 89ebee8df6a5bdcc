import { afterFrame } from './after-frame';
import { apiFetch } from './api/client';
import { useAppActiveStore } from './app-activity';

/** What is on screen, the newest on top: a chat may lie over the room that it was opened in. */
let views: { name: string }[] = [];

/**
 * "chat:", "group:" or "room:" and an id, "messages" for an inbox, or null. Also null while the phone is locked or
 * another application is in front: nobody reads what comes then.
 */
export const getActiveView = (): string | null =>
  useAppActiveStore.getState().active ? (views.at(-1)?.name ?? null) : null;

/**
 * Names what is on screen until the function that it gives is called, so that neither this application nor the backend
 * notifies about it. Each screen ends its own view only: the next one may have come before this one goes.
 */
export function showView(name: string): () => void {
  const view = { name };
  views = [...views, view];
  // A screen does not wait for the word about it.
  const cancel = afterFrame(report);
  return () => {
    cancel();
    if (!views.includes(view)) return;
    views = views.filter((other) => other !== view);
    report();
  };
}

/** Names the only thing on screen, or that there is nothing. */
export function setActiveView(name: string | null): void {
  views = name === null ? [] : [{ name }];
  report();
}

let last: AbortController | undefined;

/** What is true now takes the place of an earlier report that is still on its way: it could arrive after this one. */
function report(): void {
  last?.abort();
  last = new AbortController();
  const { signal } = last;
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
