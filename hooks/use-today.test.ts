import { act, renderHook } from '@testing-library/react-native';
import { AppState } from 'react-native';
import { useToday } from './use-today';

test('shows the right day after a night in which timers stood still', async () => {
  jest.useFakeTimers({ now: new Date(2026, 0, 1, 23) });
  const { result } = await renderHook(() => useToday());
  jest.setSystemTime(new Date(2026, 0, 2, 7));
  await act(async () => {
    for (const [event, listener] of jest.mocked(AppState.addEventListener).mock.calls)
      if (event === 'change') listener('active');
  });
  expect(new Date(result.current).getDate()).toBe(2);
});
