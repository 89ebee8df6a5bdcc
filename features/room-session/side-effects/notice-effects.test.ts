import { useRoomStore } from '@/store/room.store';
import { noticeEffects } from './notice-effects';
import type { Scene } from './scene';

test.each(['RATE_LIMITED', 'MUTED_WARNING'])('%s takes back the line that nobody else has seen', (type) => {
  const line = (id: string) => ({ id, userId: 'ravi', userName: 'Ravi', text: id });
  useRoomStore.setState({
    chatMessages: ['said', 'local-img-1', 'local-2', 'local-3'].map(line),
  });
  const scene = { event: { type }, services: { now: () => 0, showToast: jest.fn() } } as unknown as Scene;
  noticeEffects[type]?.({ message: 'Slow down' }, scene);
  expect(useRoomStore.getState().chatMessages.map(({ id }) => id)).toEqual([
    'said',
    'local-img-1',
    'local-3',
  ]);
});
