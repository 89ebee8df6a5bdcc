import { apiFetch, apiPath } from '@/lib/api-client';
import { type PageOptions, post, queryOf } from '@/lib/api-methods';
import type { NotificationRecord } from '@/shared/wire/notification';

export const listNotifications = () => apiFetch<NotificationRecord[]>('/me/notifications');

export const listNotificationsPaginated = ({ limit, cursor }: PageOptions = {}) =>
  apiFetch<unknown>(`/notifications${queryOf({ limit, cursor }) || '?'}`);

export const getUnreadNotificationCount = () => apiFetch<unknown>('/me/notifications/unread-count');

export const markNotificationRead = (id: string) => post(apiPath`/me/notifications/${id}/read`);
