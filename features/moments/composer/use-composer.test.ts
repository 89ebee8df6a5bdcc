import { act, renderHook } from '@testing-library/react-native';
import { useDialogStore } from '@/lib/alert';
import { accessToken, fakeBackend, later, type Reply } from '@/scripts/jest/backend';
import { until } from '@/scripts/jest/waiting';
import { useAuthStore } from '@/store/auth.store';
import { useComposer } from './use-composer';

jest.mock('@/lib/platform/pictures', () => ({
  askForPictures: async () => true,
  pickPictures: async () => [{ uri: 'file:///sky.jpg', width: 1, height: 1 }],
  toJpeg: async () => ({ dataUri: 'data:image/jpeg;base64,AA' }),
}));

const mockCancel = jest.fn();
jest.mock('@/lib/platform/videos', () => ({
  pickVideo: async () => ({ uri: 'file:///film.mp4', durationMs: 9_000, fileSize: 1, mimeType: null }),
  toSmallVideo(_video: object, onStart: (cancel: () => void) => void) {
    onStart(mockCancel);
    return new Promise(() => {});
  },
}));

const signIn = (userId: string) =>
  useAuthStore.getState().setSession({ userId, accessToken: accessToken(), refreshToken: 'refresh' });

test('does not publish a moment after another user has signed in during the upload', async () => {
  const upload = later<Reply>();
  const { callsOf } = fakeBackend({ 'POST /media/upload': () => upload.promise });
  await signIn('asha');
  const { result } = await renderHook(() => useComposer({ onPostCreated: jest.fn(), onClose: jest.fn() }));
  await act(async () => result.current.addPhotos());
  await act(async () => result.current.publish());
  await until(() => callsOf('POST /media/upload').length > 0);
  await signIn('ravi');
  await act(async () => upload.give({ body: { url: 'https://cdn.test/sky.jpg' } }));
  await until(() => !result.current.isPublishing);
  expect(callsOf('POST /moments')).toEqual([]);
  expect(useDialogStore.getState().currentDialog).toBeNull();
});

test('a moment that becomes private during the upload is not published for everybody', async () => {
  const upload = later<Reply>();
  const { callsOf } = fakeBackend({
    'POST /media/upload': () => upload.promise,
    'POST /moments': () => ({ body: { _id: 'm' } }),
  });
  await signIn('asha');
  const { result } = await renderHook(() => useComposer({ onPostCreated: jest.fn(), onClose: jest.fn() }));
  await act(async () => result.current.addPhotos());
  await act(async () => result.current.publish());
  await until(() => callsOf('POST /media/upload').length > 0);
  await act(async () => result.current.setPrivacy('friends'));
  await act(async () => upload.give({ body: { url: 'https://cdn.test/sky.jpg' } }));
  await until(() => !result.current.isPublishing);
  expect(callsOf('POST /moments')).toMatchObject([{ body: { privacy: 'friends' } }]);
});

test('stops converting a video when the screen closes, for example at a sign-out', async () => {
  const { result, unmount } = await renderHook(() =>
    useComposer({ onPostCreated: jest.fn(), onClose: jest.fn() }),
  );
  await act(async () => result.current.addVideo());
  expect(result.current.isConverting).toBe(true);
  await unmount();
  expect(mockCancel).toHaveBeenCalledTimes(1);
});
