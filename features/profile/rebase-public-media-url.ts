import { env } from '@/config/env';

const API_MEDIA_URL = /^https?:\/\/[^/]+\/m\/(public\/media\/.+)$/;

/** The file's path, if the URL points to the host that served public media before the API did. */
function onFormerHost(url: string): string | undefined {
  const [, host, path] = /^https?:\/\/([^/]+)\/(public\/media\/.+)$/.exec(url) ?? [];
  return env.publicMediaHost && host === env.publicMediaHost ? path : undefined;
}

/** Stored URLs of public media may contain a former host. Replaces it with the API's current one. */
export function rebasePublicMediaUrl<Url extends string | null | undefined>(url: Url): Url | string {
  if (!url) return url;
  const path = API_MEDIA_URL.exec(url)?.[1] ?? onFormerHost(url);
  return path ? `${env.apiBaseUrl.replace(/\/+$/, '')}/m/${path}` : url;
}
