import { apiFetch } from '@/lib/api/client';
import { post, tell } from '@/lib/api/methods';
import { apiPath } from '@/lib/api/path';
import type { BlindDateState, DatePartner, DateVoice, PastDate } from '@/shared/wire/matching';

export const HISTORY_KEY = ['blind-date-history'];

export const joinBlindDateQueue = () => tell('/blind-date/queue/join');
export const leaveBlindDateQueue = () => tell('/blind-date/queue/leave');
export const sendBlindDateHeartbeat = () => tell<{ inQueue?: boolean }>('/blind-date/queue/heartbeat');

export const fetchBlindDateState = () => apiFetch<BlindDateState>('/blind-date/state');

export const fetchBlindDateHistory = (cursor?: string) =>
  apiFetch<{ items?: PastDate[] }>(
    cursor ? apiPath`/blind-date/history?cursor=${cursor}` : '/blind-date/history',
  );

export const acceptBlindDateMatch = async (sessionId: string) =>
  post<{ started?: boolean }>(apiPath`/blind-date/${sessionId}/accept`);
export const declineBlindDateMatch = async (sessionId: string) =>
  post(apiPath`/blind-date/${sessionId}/decline`);

/** Access to the voice connection, and when the date ends. The server refuses this if the date isn't running. */
export const fetchBlindDateToken = async (sessionId: string) =>
  tell<DateVoice>(apiPath`/blind-date/${sessionId}/token`);

/** Asks to reveal both users. It happens once both have asked. */
export const passBlindDate = async (sessionId: string) =>
  post<{ revealed?: boolean; partner?: DatePartner }>(apiPath`/blind-date/${sessionId}/pass`);

export const skipBlindDate = async (sessionId: string) => post(apiPath`/blind-date/${sessionId}/skip`);
export const leaveBlindDate = async (sessionId: string) => tell(apiPath`/blind-date/${sessionId}/leave`);

export const sendBlindDateChat = async (sessionId: string, text: string) =>
  post(apiPath`/blind-date/${sessionId}/chat`, { text });
export const reportBlindDate = async (sessionId: string, reason: string) =>
  post(apiPath`/blind-date/${sessionId}/report`, { reason });
