/*
 * Drives the hook through taps, a search and changes of the people present, and checks who counts
 * as selected after each step. New props are passed by rerendering, because the hook adapts its
 * selection during render.
 */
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
  // The host was preselected and the friend was added to them, so this tap takes the host off and
  // leaves only the friend.
  await act(async () => result.current.toggle('host'));
  expect(result.current).toMatchObject({ selected: ['friend'] });

  await rerender(present('host', 'guest'));
  expect(result.current).toMatchObject({ selected: [] });
  await rerender(present('host', 'guest', 'friend'));
  expect(result.current).toMatchObject({ selected: ['friend'] });
  await rerender(present('host', 'guest'));
  // A choice by hand also clears the remembered selection, so the friend's return would no longer
  // matter.
  await act(async () => result.current.toggle('guest'));
  expect(result.current).toMatchObject({ selected: ['guest'] });
});

test('a preselected user is not selected while a search hides them, also when the drawer opens again', async () => {
  const inGroup = (isVisible: boolean) => ({
    people: ['Asha', 'Ravi'].map((name) => ({ userId: name, displayName: name })),
    isVisible,
    isGroup: true,
    limit: 10,
  });
  const { result, rerender } = await renderHook(useRecipients, { initialProps: inGroup(true) });
  expect(result.current).toMatchObject({ selected: ['Asha'] });
  await act(async () => result.current.setSearch('ravi'));
  expect(result.current).toMatchObject({ selected: [] });
  // The tap starts from the visible, empty selection, so the hidden Asha is not added along with
  // Ravi.
  await act(async () => result.current.toggle('Ravi'));
  expect(result.current).toMatchObject({ selected: ['Ravi'] });

  // Closing clears the selection but keeps the search, which then hides the newly preselected
  // user.
  await rerender(inGroup(false));
  await rerender(inGroup(true));
  expect(result.current).toMatchObject({ search: 'ravi', selected: [] });
});
