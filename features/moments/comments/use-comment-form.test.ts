/*
 * Checks what becomes of the text in the form while a comment is being sent and after the answer.
 * Each test holds back the fake server's answer, so that it can close the form or type in between.
 * Drafts outlast the hook, so the two tests use different moments.
 */
import { act, renderHook } from '@testing-library/react-native';
import { fakeBackend, later, type Reply } from '@/scripts/jest/backend';
import { useCommentForm } from './use-comment-form';

const REFUSAL: Reply = { status: 400, body: { message: 'No links, please.' } };

test.each<[string, Reply, string]>([
  ['leaves the form empty if it is accepted', { body: { _id: 'c1' } }, ''],
  ['returns to the form if it is refused', REFUSAL, 'Nice'],
])(
  'after the sheet was closed and opened again, a comment that was still being sent %s',
  async (_, answer, expectedText) => {
    // Stays open until `give` is called, which lets the request outlast the form that sent it.
    const response = later<Reply>();
    fakeBackend({ 'POST /moments/m1/comments': () => response.promise });
    const open = () => renderHook(() => useCommentForm({ postId: 'm1', viewerId: 'asha' }));
    const form = await open();
    await act(async () => form.result.current.setText('Nice'));
    await act(async () => form.result.current.send());
    await form.unmount();
    const reopened = await open();
    // Sending has already emptied the stored draft, before any answer.
    expect(reopened.result.current.text).toBe('');
    await act(async () => response.give(answer));
    expect(reopened.result.current.text).toBe(expectedText);
  },
);

test.each<[string, Reply, string]>([
  ['stays in the form', { body: { _id: 'c1' } }, 'And'],
  ['is appended to the text of a refused comment', REFUSAL, 'Nice And'],
])('text typed while a comment is being sent %s', async (_, answer, expectedText) => {
  const response = later<Reply>();
  fakeBackend({ 'POST /moments/m2/comments': () => response.promise });
  const { result } = await renderHook(() => useCommentForm({ postId: 'm2', viewerId: 'asha' }));
  await act(async () => result.current.setText('Nice'));
  await act(async () => result.current.send());
  // The field is empty by now, so this leaves "And", not "NiceAnd".
  await act(async () => result.current.setText(`${result.current.text}And`));
  await act(async () => response.give(answer));
  expect(result.current.text).toBe(expectedText);
});
