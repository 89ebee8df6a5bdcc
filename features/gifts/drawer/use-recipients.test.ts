import { act, renderHook } from '@testing-library/react-native';
import { useRecipients } from './use-recipients';

const present = (...ids: string[]) => ({
  people: ids.map((userId) => ({ userId })),
  isVisible: true,
  isGroup: false,
  limit: Number.POSITIVE_INFINITY,
});

test('nobody is selected after the recipient has left, until that one returns or another is chosen', async () => {
  const { result, rerender } = await renderHook(useRecipients, {
    initialProps: present('host', 'friend', 'guest'),
  });
  await act(async () => result.current.toggle('friend'));
  await act(async () => result.current.toggle('host'));
  expect(result.current).toMatchObject({ selected: ['friend'] });

  await rerender(present('host', 'guest'));
  expect(result.current).toMatchObject({ selected: [] });
  await rerender(present('host', 'guest', 'friend'));
  expect(result.current).toMatchObject({ selected: ['friend'] });
  await rerender(present('host', 'guest'));
  await act(async () => result.current.toggle('guest'));
  expect(result.current).toMatchObject({ selected: ['guest'] });
});
