import { act, renderHook } from '@testing-library/react-native';
import { useRecipients } from './use-recipients';

const present = (...ids: string[]) => ({
  people: ids.map((userId) => ({ userId })),
  isVisible: true,
  isGroup: false,
  most: Number.POSITIVE_INFINITY,
});

test('a recipient who replaces one who has left must be confirmed, unless that one returns', async () => {
  const { result, rerender } = await renderHook(useRecipients, {
    initialProps: present('host', 'friend', 'guest'),
  });
  await act(async () => result.current.toggle('friend'));
  await act(async () => result.current.toggle('host'));
  expect(result.current).toMatchObject({ selected: ['friend'], isReplaced: false });

  await rerender(present('host', 'guest'));
  expect(result.current).toMatchObject({ selected: ['host'], isReplaced: true });
  await rerender(present('host', 'guest', 'friend'));
  expect(result.current).toMatchObject({ selected: ['friend'], isReplaced: false });
  await rerender(present('host', 'guest'));
  await act(async () => result.current.toggle('guest'));
  expect(result.current).toMatchObject({ selected: ['guest'], isReplaced: false });
});
