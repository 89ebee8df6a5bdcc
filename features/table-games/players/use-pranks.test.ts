import { act, renderHook } from '@testing-library/react-native';
import { usePranks } from './use-pranks';

test('the picker for a player does not open again in the next match', async () => {
  const { result, rerender } = await renderHook(
    ({ matchId }: { matchId: string }) =>
      usePranks({ matchId, players: [{ userId: 'ravi' }], myUserId: 'asha', roomId: 'r', onError() {} }),
    { initialProps: { matchId: 'm1' } },
  );
  await act(() => result.current.aim?.('ravi'));
  expect(result.current.target).toEqual({ userId: 'ravi' });
  await rerender({ matchId: 'm2' });
  expect(result.current.target).toBeUndefined();
});
