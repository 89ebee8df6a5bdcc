import { fireEvent, render, screen } from '@testing-library/react-native';
import '@/lib/i18n/i18n';
import { SpyDescribeBar } from './spy-describe-bar';
import { SpyRoleRevealModal } from './spy-role-reveal-modal';
import { SpyTableView } from './spy-table-view';

const NAMES = ['Asha', 'Ravi', 'Meera', 'Kabir'];
const players = NAMES.map((displayName, i) => ({
  userId: displayName.toLowerCase(),
  displayName,
  isEliminated: i === 3,
}));

test.each([
  ['during a vote', {}, ['ravi', 'meera']],
  ['during a repeated vote', { isRevote: true, revoteCandidateIds: ['asha', 'meera'] }, ['meera']],
  ['during a repeated vote without candidates', { isRevote: true }, []],
  ['while players give clues', { phase: 'describe' as const }, []],
])('%s, only possible suspects can be selected', async (_, change, expected) => {
  const select = jest.fn();
  await render(
    <SpyTableView
      players={players}
      currentUserId="asha"
      phase="vote"
      round={1}
      entryFee={100}
      durationMs={1_000}
      selectedVoteTargetId={null}
      onSelectVoteTarget={select}
      {...change}
    />,
  );
  for (const name of NAMES) await fireEvent.press(screen.getByRole('button', { name }));
  expect(select.mock.calls.flat()).toEqual(expected);
});

test('treats a clue of spaces as no clue', async () => {
  const finish = jest.fn();
  await render(<SpyDescribeBar isMyTurn onFinishDescribe={finish} />);
  await fireEvent.press(screen.getByText('Type Clue'));
  for (const clue of ['   ', ' cold and sweet ']) {
    if (!screen.queryByPlaceholderText(/one-sentence/)) await fireEvent.press(screen.getByText('Type Clue'));
    await fireEvent.changeText(screen.getByPlaceholderText(/one-sentence/), clue);
    await fireEvent.press(screen.getByText("I'M DONE (NEXT PLAYER)"));
  }
  expect(finish.mock.calls).toEqual([[undefined], ['cold and sweet']]);
});

test('tells a spy that they have no word, and offers nothing to hide', async () => {
  await render(<SpyRoleRevealModal visible role="spy" word="  " onDismiss={() => {}} />);
  expect(screen.getByText('YOU HAVE NO WORD!', { includeHiddenElements: true })).toBeTruthy();
  expect(screen.queryByText('Hide', { includeHiddenElements: true })).toBeNull();
});
