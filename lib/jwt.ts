import { serverNow } from './time/server-clock';

/** Whether a token has expired or expires within `skewSeconds`. Without an `exp` it never does. */
export function isJwtExpired(token: string, skewSeconds = 60): boolean {
  const payload = token.split('.')[1];
  if (payload === undefined) return true;
  try {
    const { exp } = JSON.parse(base64UrlDecode(payload));
    return typeof exp === 'number' && serverNow() >= (exp - skewSeconds) * 1000;
  } catch {
    return true;
  }
}

function base64UrlDecode(text: string): string {
  const base64 = text.replace(/-/g, '+').replace(/_/g, '/');
  return atob(base64.padEnd(Math.ceil(base64.length / 4) * 4, '='));
}
