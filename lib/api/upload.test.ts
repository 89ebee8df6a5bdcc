import { accessToken, fakeBackend } from '@/scripts/jest/backend';
import { useAuthStore } from '@/store/auth.store';
import { apiPostJsonWithProgress, putFile } from './client';

const OLD = accessToken(3600, 'old');
const NEW = accessToken(3600, 'new');

type Ending = { status: number; text?: string } | 'lost' | 'timeout' | 'silence';

/** Ends uploads in the order given. Each first reports its progress without and then with a total size. */
function fakeUploads(...endings: Ending[]) {
  const sent: { text: string; bearer?: string }[] = [];
  globalThis.XMLHttpRequest = class {
    upload: { onprogress?: (event: object) => void } = {};
    status = 0;
    responseText = '';
    headers: Record<string, string> = {};
    onload?: () => void;
    onerror?: () => void;
    ontimeout?: () => void;
    open() {}
    abort() {}
    setRequestHeader(name: string, value: string) {
      this.headers[name] = value;
    }
    send(text: string) {
      sent.push({ text, bearer: this.headers.Authorization });
      this.upload.onprogress?.({ lengthComputable: false, loaded: 10, total: 0 });
      this.upload.onprogress?.({ lengthComputable: true, loaded: 50, total: 200 });
      const ending = endings.shift()!;
      if (ending === 'silence') return;
      if (ending === 'lost') return this.onerror?.();
      if (ending === 'timeout') return this.ontimeout?.();
      this.status = ending.status;
      this.responseText = ending.text ?? '';
      this.onload?.();
    }
  } as unknown as typeof XMLHttpRequest;
  return sent;
}

beforeEach(() =>
  useAuthStore.getState().setSession({ userId: 'asha', accessToken: OLD, refreshToken: 'refresh' }),
);

test('reports the progress of an upload, and repeats it after a session refresh', async () => {
  fakeBackend({
    'POST /auth/refresh': () => ({ body: { userId: 'asha', accessToken: NEW, refreshToken: 'refresh-2' } }),
  });
  const sent = fakeUploads({ status: 401 }, { status: 200, text: '{"url":"x"}' });
  const progress = jest.fn();
  expect(await apiPostJsonWithProgress('/media', { data: 'AA' }, progress)).toEqual({ url: 'x' });
  expect(sent).toEqual([OLD, NEW].map((token) => ({ text: '{"data":"AA"}', bearer: `Bearer ${token}` })));
  expect(progress.mock.calls).toEqual([
    [0.25, 50, 200],
    [0.25, 50, 200],
  ]);
});

test.each<[Ending, object]>([
  ['lost', { status: 0, code: 'NETWORK' }],
  ['timeout', { status: 0, code: 'TIMEOUT' }],
  [{ status: 204 }, { status: 204, code: 'INVALID_JSON' }],
  [
    { status: 413, text: '{"message":"Too large"}' },
    { status: 413, message: 'Too large' },
  ],
])('rejects an upload that ends with %j', async (ending, error) => {
  fakeUploads(ending);
  await expect(apiPostJsonWithProgress('/media', {})).rejects.toMatchObject(error);
});

test('ends an upload that has stood still for three minutes', async () => {
  jest.useFakeTimers();
  fakeUploads('silence');
  const failure = expect(putFile('https://storage', 'film', 'video/mp4')).rejects.toMatchObject({
    code: 'TIMEOUT',
  });
  await jest.advanceTimersByTimeAsync(180_000);
  await failure;
  jest.useRealTimers();
});
