import { apiFetch } from './api-client';

let activeView: string | null = null;

/** "chat:", "group:" or "room:" and an id, "messages" for an inbox, or null. */
export const getActiveView = (): string | null => activeView;

/** Names what is on screen, so that neither this application nor the backend notifies about it. */
export function setActiveView(view: string | null): void {
  activeView = view;
  apiFetch('/me/view-state', { method: 'POST', body: { view } }).catch(() => {});
}
