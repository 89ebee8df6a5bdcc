import { env } from '@/config/env';
import { APP_BUILD, APP_VERSION } from '../app-version';
import { getDeviceId } from '../device-id';
import { type Answer, ApiError } from './error';

const REQUEST_TIMEOUT_MS = 15_000;

/** Headers of every request that describe this application and phone. */
export const appHeaders = (): Record<string, string> => ({
  'X-App-Version': APP_VERSION,
  'X-App-Build': APP_BUILD,
  'X-App-Distribution': env.appDistribution,
  'X-Device-Id': getDeviceId(),
});

/** Sends a request and reads its whole answer within `timeoutMs`, so that a stalled connection ends too. */
export async function fetchWithTimeout(
  address: string,
  request: RequestInit = {},
  timeoutMs = REQUEST_TIMEOUT_MS,
  callerSignal?: AbortSignal | null,
): Promise<Answer> {
  const controller = new AbortController();
  const abort = () => controller.abort();
  if (callerSignal?.aborted) throw cancelled();
  const timer = setTimeout(abort, timeoutMs);
  callerSignal?.addEventListener('abort', abort, { once: true });
  try {
    const response = await fetch(address, { ...request, signal: controller.signal });
    return { status: response.status, text: await response.text(), headers: response.headers };
  } catch (error) {
    if (callerSignal?.aborted) throw cancelled();
    if (controller.signal.aborted) {
      throw new ApiError(`Request timeout after ${timeoutMs}ms`, 408, 'TIMEOUT');
    }
    // Browsers throw a readable `TypeError`. This replaces the phone's errors about sockets and host names.
    throw error instanceof TypeError ? error : new TypeError('Network request failed', { cause: error });
  } finally {
    clearTimeout(timer);
    callerSignal?.removeEventListener('abort', abort);
  }
}

const cancelled = () => new ApiError('Request cancelled', 0, 'CANCELLED');
