import { apiFetch, apiPath } from '@/lib/api-client';
import { getList, type PageOptions, queryOf, tell } from '@/lib/api-methods';
import type { NotificationRecord } from '@/shared/wire/notification';

export const listNotifications = () => getList<NotificationRecord>('/me/notifications');

export const listNotificationsPaginated = ({ limit, cursor }: PageOptions = {}) =>
  apiFetch<unknown>(`/notifications${queryOf({ limit, cursor }) || '?'}`);

export const getUnreadNotificationCount = () => apiFetch<unknown>('/me/notifications/unread-count');

export const markNotificationRead = (id: string) => tell(apiPath`/me/notifications/${id}/read`);
