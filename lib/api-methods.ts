// What the calls of every feature are written with.
import { apiFetch } from './api-client';

/** A request with a JSON body; without one it carries neither body nor content type. */
const send =
  (method: string) =>
  <T = void>(path: string, body?: unknown, timeoutMs?: number): Promise<T> =>
    apiFetch<T>(path, { method, body, timeoutMs });

export const post = send('POST');
export const put = send('PUT');
export const patch = send('PATCH');
export const del = send('DELETE');

/** A POST that the server carries out once for each key, however often it comes: what `doOnce` asks with. */
export const postOnce = <T = void>(
  key: string,
  path: string,
  body?: unknown,
  timeoutMs?: number,
): Promise<T> =>
  apiFetch<T>(path, { method: 'POST', body, timeoutMs, headers: { 'x-idempotency-key': key } });

/** A list that every tab draws: an answer that is none must not take the application down. */
export async function getList<Item>(path: string, options?: { signal?: AbortSignal }): Promise<Item[]> {
  const answer = await apiFetch<Item[]>(path, options);
  return Array.isArray(answer) ? answer : [];
}

/** "?a=1&b=2" of what is given, in that order; nothing when nothing is given. */
export function queryOf(values: Record<string, string | number | boolean | null | undefined>): string {
  const query = new URLSearchParams();
  for (const [name, value] of Object.entries(values)) if (value) query.append(name, String(value));
  const text = query.toString();
  return text && `?${text}`;
}

export interface PageOptions {
  limit?: number;
  cursor?: string | null;
}
