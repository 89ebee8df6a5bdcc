/*
 * Runs real queries with fake answers through `Loaded`, from a first failure over a retry to a
 * failed refresh.
 */
import { QueryClientProvider, useQuery } from '@tanstack/react-query';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import '@/lib/i18n/i18n';
import { queryClient } from '@/lib/query-client';
import { Text } from '../text';
import { Loaded } from './loaded';

const getRooms = jest.fn<Promise<string[]>, []>();
const getGold = jest.fn<Promise<number>, []>();

/**
 * The gold query feeds both blocks, so one can show its figure while the other still lacks the
 * rooms. `retry: false` turns the first rejection into an error at once.
 */
function Figures() {
  const rooms = useQuery({ queryKey: ['rooms'], queryFn: getRooms, retry: false });
  const gold = useQuery({ queryKey: ['gold'], queryFn: getGold, retry: false });
  return (
    <>
      <Loaded of={gold} isSmall>
        {(known) => <Text>{`${known.toFixed()} gold`}</Text>}
      </Loaded>
      <Loaded of={[rooms, gold]} waiting={<Text>Soon</Text>}>
        {([names, known]) => <Text>{`${names.join()} for ${known.toFixed()}`}</Text>}
      </Loaded>
    </>
  );
}

test('shows an error that can be retried, and keeps loaded data when its refresh fails', async () => {
  getGold.mockResolvedValue(0);
  getRooms.mockRejectedValueOnce(new Error('No connection'));
  await render(
    <QueryClientProvider client={queryClient}>
      <Figures />
    </QueryClientProvider>,
  );
  await screen.findByText('Unable to Load');
  // Zero is loaded data: only undefined counts as missing.
  expect(screen.getByText('0 gold')).toBeTruthy();

  // The second answer is held back until `answer` is called, so that the waiting state can be seen
  // in between.
  let answer = (_names: string[]) => {};
  getRooms.mockReturnValueOnce(new Promise((resolve) => (answer = resolve)));
  await fireEvent.press(screen.getByLabelText('Try Again'));
  await screen.findByText('Soon');
  await act(async () => answer(['Adda']));
  await screen.findByText('Adda for 0');
  // The rooms were requested at the start and for the retry, the gold only once: a retry leaves
  // successful queries alone.
  expect([getRooms, getGold].map(({ mock }) => mock.calls.length)).toEqual([2, 1]);

  getRooms.mockRejectedValueOnce(new Error('No connection'));
  await act(() => queryClient.refetchQueries({ queryKey: ['rooms'] }));
  // The query has now failed but still holds its old data, which must stay on the screen.
  expect(queryClient.getQueryState(['rooms'])?.status).toBe('error');
  expect(screen.getByText('Adda for 0')).toBeTruthy();
});
