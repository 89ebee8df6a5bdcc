/*
 * Tests useLoaded with answers that arrive in the wrong order, and with a load that fails.
 */
import { act, renderHook } from '@testing-library/react-native/pure';
import { useLoaded } from './use-loaded';

it('shows the answer to the latest load, however late an older one comes', async () => {
  const { result } = await renderHook(() => useLoaded('nothing'));
  const answers: ((text: string) => void)[] = [];
  const load = () =>
    result.current.load(async () => {
      // Each load leaves its resolve function in the array, so the test can answer the second one
      // first.
      const text = await new Promise<string>((resolve) => answers.push(resolve));
      return () => text;
    });
  await act(async () => {
    void load();
    void load();
  });
  await act(async () => answers[1]!('India'));
  await act(async () => answers[0]!('Nepal'));
  expect(result.current).toMatchObject({ value: 'India', isLoading: false });
  // The rejected load must keep the old value and still end the loading state.
  await act(() => result.current.load(() => Promise.reject(new Error('lost'))));
  expect(result.current).toMatchObject({ value: 'India', isLoading: false });
});
