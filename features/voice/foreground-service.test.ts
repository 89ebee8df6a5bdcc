import { settle } from '@/scripts/jest/waiting';
import {
  startRoomForegroundService,
  stopRoomForegroundService,
  updateRoomForegroundService,
} from './foreground-service';

const mockShown = new Map<string, { title: string; body: string }>();
const mockPermission = { ask: async () => {} };

jest.mock('@/lib/platform/notice', () => ({
  loadNoticeService: async () => ({
    saveQuietChannel: async () => {},
    askPermission: () => mockPermission.ask(),
    show: async ({ id, title, body }: { id: string; title: string; body: string }) =>
      void mockShown.set(id, { title, body }),
    remove: async (id: string) => void mockShown.delete(id),
  }),
}));

const notice = { roomId: '1', roomName: '', isMuted: true };

test('without the native voice service, shows a notification until the room is left', async () => {
  await stopRoomForegroundService();
  await startRoomForegroundService(notice);
  const texts = () => [...mockShown.values()];
  expect(texts()).toEqual([
    { title: '🎙️ Tavrio Voice Room', body: 'Microphone Muted • Audio active in background' },
  ]);
  await updateRoomForegroundService({ ...notice, roomName: 'Lounge', isSpeaking: true });
  expect(texts()).toEqual([{ title: '🎙️ Lounge', body: '🟢 Speaking • Audio active in background' }]);
  await stopRoomForegroundService();
  expect(texts()).toEqual([]);
});

test('shows no notification if the room was left during the permission dialog', async () => {
  let answer = () => {};
  mockPermission.ask = () => new Promise((resolve) => (answer = resolve));
  const started = startRoomForegroundService(notice);
  await settle();
  await stopRoomForegroundService();
  answer();
  await started;
  expect(mockShown.size).toBe(0);
});
