import { apiFetch, apiPath } from '@/lib/api/client';
import { getList, type PageOptions, queryOf, tell } from '@/lib/api/methods';
import { refreshAll } from '@/lib/query-client';
import { CHAT_QUERY_KEYS } from '@/lib/query-keys';
import type { NotificationRecord } from '@/shared/wire/notification';

export const listNotifications = () => getList<NotificationRecord>('/me/notifications');

/** Not used yet. The address has a question mark even without parameters. */
export const listNotificationsPaginated = ({ limit, cursor }: PageOptions = {}) =>
  apiFetch<unknown>(`/notifications${queryOf({ limit, cursor }) || '?'}`);

/** Not used yet. */
export const getUnreadNotificationCount = () => apiFetch<unknown>('/me/notifications/unread-count');

export const markNotificationRead = (id: string) => tell(apiPath`/me/notifications/${id}/read`);

/** Marks a notice as read when it is tapped. Errors are ignored: it then stays unread until the next tap. */
export const readNotice = (id: string): void =>
  void markNotificationRead(id).then(
    () => refreshAll([CHAT_QUERY_KEYS.notifications]),
    () => {},
  );
