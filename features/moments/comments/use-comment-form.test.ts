import { act, renderHook } from '@testing-library/react-native';
import { fakeBackend, later, type Reply } from '@/scripts/jest/backend';
import { useCommentForm } from './use-comment-form';

const REFUSAL: Reply = { status: 400, body: { message: 'No links, please.' } };

test.each<[string, Reply, string]>([
  ['is not offered for sending again', { body: { _id: 'c1' } }, ''],
  ['returns to the form if it is refused', REFUSAL, 'Nice'],
])('a comment that is still being sent when its sheet opens again %s', async (_, answer, left) => {
  const reply = later<Reply>();
  fakeBackend({ 'POST /moments/m1/comments': () => reply.promise });
  const open = () => renderHook(() => useCommentForm({ postId: 'm1', viewerId: 'asha' }));
  const form = await open();
  await act(async () => form.result.current.setText('Nice'));
  await act(async () => form.result.current.send());
  await form.unmount();
  const again = await open();
  expect(again.result.current.text).toBe('');
  await act(async () => reply.give(answer));
  expect(again.result.current.text).toBe(left);
});

test.each<[string, Reply, string]>([
  ['stays in the form', { body: { _id: 'c1' } }, 'And'],
  ['is appended to the text of a refused comment', REFUSAL, 'Nice And'],
])('text typed while a comment is being sent %s', async (_, answer, left) => {
  const reply = later<Reply>();
  fakeBackend({ 'POST /moments/m2/comments': () => reply.promise });
  const { result } = await renderHook(() => useCommentForm({ postId: 'm2', viewerId: 'asha' }));
  await act(async () => result.current.setText('Nice'));
  await act(async () => result.current.send());
  await act(async () => result.current.setText(`${result.current.text}And`));
  await act(async () => reply.give(answer));
  expect(result.current.text).toBe(left);
});
