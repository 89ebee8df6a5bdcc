import { act, renderHook } from '@testing-library/react-native';
import { fakeBackend, later, type Reply } from '@/scripts/jest/backend';
import { useCommentForm } from './use-comment-form';

test.each<[string, Reply, string]>([
  ['is not there to be sent again', { body: { _id: 'c1' } }, ''],
  ['comes back when it is refused', { status: 400, body: { message: 'No links, please.' } }, 'Nice'],
])('a comment on its way, in a sheet that is opened again, %s', async (_, answer, left) => {
  const reply = later<Reply>();
  fakeBackend({ 'POST /moments/m1/comments': () => reply.promise });
  const open = () => renderHook(() => useCommentForm({ postId: 'm1', viewerId: 'asha' }));
  const form = await open();
  await act(async () => form.result.current.setText('Nice'));
  await act(async () => form.result.current.send());
  await form.unmount();
  const again = await open();
  expect(again.result.current.text).toBe('');
  await again.unmount();
  await act(async () => reply.give(answer));
  expect((await open()).result.current.text).toBe(left);
});
