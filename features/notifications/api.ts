import { apiFetch, apiPath } from '@/lib/api-client';
import type { NotificationRecord } from '@/shared/wire/notification';

export const listNotifications = () => apiFetch<NotificationRecord[]>('/me/notifications');

export function listNotificationsPaginated({ limit, cursor }: { limit?: number; cursor?: string } = {}) {
  const query = new URLSearchParams();
  if (limit) query.set('limit', String(limit));
  if (cursor) query.set('cursor', cursor);
  return apiFetch<unknown>(`/notifications?${query}`);
}

export const getUnreadNotificationCount = () => apiFetch<unknown>('/me/notifications/unread-count');

export const markNotificationRead = (id: string) =>
  apiFetch(apiPath`/me/notifications/${id}/read`, { method: 'POST' });
