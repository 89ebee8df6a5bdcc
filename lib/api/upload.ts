import { env } from '@/config/env';
import { session } from '../session';
import { type Answer, ApiError, errorOfAnswer, isSuccess, parseAnswer } from './error';
import { appHeaders } from './http';
import { jsonOf } from './json';
import { KEY_HEADER, writeOnce } from './once';
import { renewAccessToken } from './session-refresh';
import { noteServerChange } from './share-inflight';

export const UPLOAD_TIMEOUT_MS = 180_000;

/** Gets the uploaded share, from 0 to 1, and the same in bytes. */
export type UploadProgress = (fraction: number, loaded: number, total: number) => void;

/** Posts a large JSON body, such as a picture in base64, and reports the progress. */
export async function apiPostJsonWithProgress<T>(
  path: string,
  body: unknown,
  onProgress?: UploadProgress,
  timeoutMs = UPLOAD_TIMEOUT_MS,
): Promise<T> {
  const text = jsonOf(body);
  const userId = session.userId();
  const token = session.accessToken();
  const sendWith = async (key?: string): Promise<T> => {
    const upload = () => attempt(path, text, key, onProgress, timeoutMs);
    let answer = await upload();
    if (answer.status === 401) {
      const mayRepeat = await renewAccessToken(token);
      if (mayRepeat && (userId === null || userId === session.userId())) answer = await upload();
    }
    if (isSuccess(answer)) return parseAnswer<T>(answer);
    throw errorOfAnswer(answer);
  };
  return writeOnce({ method: 'POST', path, body }, sendWith).finally(noteServerChange);
}

function attempt(
  path: string,
  text: string,
  key: string | undefined,
  onProgress: UploadProgress | undefined,
  timeoutMs: number,
): Promise<Answer> {
  const token = session.accessToken();
  const headers = {
    'Content-Type': 'application/json',
    ...appHeaders(),
    ...(token && { Authorization: `Bearer ${token}` }),
    ...(key && { [KEY_HEADER]: key }),
  };
  return send({ method: 'POST', address: env.apiBaseUrl + path, headers, body: text, onProgress, timeoutMs });
}

/** Uploads a file to an address that the server has given out for it. Sends no token. May take any time. */
export const putFile = (
  address: string,
  body: XMLHttpRequestBodyInit,
  contentType: string,
): Promise<Answer> =>
  send({ method: 'PUT', address, headers: { 'Content-Type': contentType }, body, timeoutMs: 0 });

interface Upload {
  method: string;
  address: string;
  headers: Record<string, string>;
  body: XMLHttpRequestBodyInit;
  onProgress?: UploadProgress;
  /** 0 means no timeout. */
  timeoutMs: number;
}

/** A phone may never notice that a connection is lost. An upload that stands still for this long has failed. */
const MAX_SILENCE_MS = UPLOAD_TIMEOUT_MS;

function send({ method, address, headers, body, onProgress, timeoutMs }: Upload): Promise<Answer> {
  let silence: ReturnType<typeof setTimeout>;
  return new Promise<Answer>((resolve, reject) => {
    const request = new XMLHttpRequest();
    request.open(method, address);
    request.timeout = timeoutMs;
    for (const [name, value] of Object.entries(headers)) request.setRequestHeader(name, value);
    const expire = () =>
      reject(new ApiError('The upload timed out. Try again on a faster connection.', 0, 'TIMEOUT'));
    const awaitProgress = () => {
      clearTimeout(silence);
      silence = setTimeout(() => {
        expire();
        request.abort();
      }, MAX_SILENCE_MS);
    };
    request.upload.onprogress = ({ lengthComputable, loaded, total }) => {
      awaitProgress();
      if (lengthComputable && total > 0) onProgress?.(Math.min(1, loaded / total), loaded, total);
    };
    request.onload = () => resolve({ status: request.status, text: request.responseText });
    request.onerror = () =>
      reject(
        new ApiError('Network error while uploading. Check your connection and try again.', 0, 'NETWORK'),
      );
    request.ontimeout = expire;
    awaitProgress();
    request.send(body);
  }).finally(() => clearTimeout(silence));
}
