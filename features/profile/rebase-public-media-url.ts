import { env } from '@/config/env';

const ON_THE_ROUTE = /^https?:\/\/[^/]+\/m\/(public\/media\/.+)$/;

/** The path of a file on the host that held public media before the API served them. */
function onFormerHost(url: string): string | undefined {
  const [, host, path] = /^https?:\/\/([^/]+)\/(public\/media\/.+)$/.exec(url) ?? [];
  return env.publicMediaHost && host === env.publicMediaHost ? path : undefined;
}

/** Stored addresses name the host of their day; the file is asked for where the API is now. */
export function rebasePublicMediaUrl<Url extends string | null | undefined>(url: Url): Url | string {
  if (!url) return url;
  const path = ON_THE_ROUTE.exec(url)?.[1] ?? onFormerHost(url);
  return path ? `${env.apiBaseUrl.replace(/\/+$/, '')}/m/${path}` : url;
}
