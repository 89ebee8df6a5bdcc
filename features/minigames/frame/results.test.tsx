/*
 * Checks how the end of a round is put into words and pictures: the amount in the history, the
 * glyph of a symbol, the choice of the winner and the texts of two result windows. The first three
 * call plain functions with small inputs, and the last two render a component and look for its
 * texts.
 */
import { render, screen } from '@testing-library/react-native';
import type { RoundBets } from '@/shared/wire/minigames';
import { GreedyResultModal } from './greedy-result-modal';
import { amountOf } from './round-bet-history-sheet';
import { RoundResultModal } from './round-result-modal';
import { resolveSymbolGlyph } from './symbols';
import { winnerOf } from './winner';

// The first two rows hold the same round, so only the flag decides between payout and loss.
test.each<[string, Partial<RoundBets>, boolean, string]>([
  ['shows the payout of a wheel', { payout: 4_500, profit: -500 }, true, '+4,500'],
  ['shows the loss in other games', { payout: 4_500, profit: -500 }, false, '-500'],
  ['shows the profit in other games', { payout: 900, profit: 500 }, false, '+500'],
  ['shows 0 for a wheel that paid nothing', { payout: 0, profit: -500 }, true, '0'],
  ['shows no amount before the end of the round', { payout: 9, profit: 9, pending: true }, false, '…'],
])('history: %s', (_, row, showsPayout, figure) => {
  // Index 1 is the text; the tone at index 0 is not checked here.
  expect(amountOf({ roundId: 'r', at: 0, ...row }, showsPayout)[1]).toBe(figure);
});

// Covers numbers sent as text, capitals with a trailing space, and an unknown name, which gets the
// star.
test.each([
  ['3', 'animal-rush', '🐑'],
  ['9', 'fruit-slot', '🍒'],
  ['Steak ', 'greedy', '🥩'],
  ['', 'greedy', '🍅'],
  ['comet', 'greedy', '🌟'],
])('the symbol "%s" of %s is drawn as %s', (symbol, game, glyph) => {
  expect(resolveSymbolGlyph(symbol, game)).toBe(glyph);
});

test('finds the winner in the first valid source: by number for wheels, by name for other games', () => {
  // The two fields disagree on purpose: a wheel must follow the number and ignore salad.
  const settlement = { winningSector: 9, winningSymbol: 'salad' };
  expect(winnerOf('greedy', undefined, {}, settlement)?.symbol).toBe('pizza');
  expect(winnerOf('hot-greedy', { winningSymbol: 'herbivores' })?.symbol).toBe('fiesta');
  expect(winnerOf('fruit-slot', { winningSector: 3 }, { winningSymbol: '4' })?.symbol).toBe('apple');
  // Outside the wheels, a number alone names no winner.
  expect(winnerOf('fruit-slot', { winningSector: 3 })).toBeUndefined();
  for (const name of ['symbol', 'outcome', 'winningTarget'])
    expect(winnerOf('spin77', { [name]: 'plum' })?.symbol).toBe('plum');
});

test('a combo shows no multiplier, and a lost round shows 0 Gold', async () => {
  const card = { winningIcon: null, bet: 1_000, onClose: () => {} };
  const { rerender } = await render(
    <GreedyResultModal {...card} winningName="Salad combo" multiplier={0} payout={1_250} />,
  );
  expect(screen.getByText('🌟 MIXED WIN! 🌟')).toBeTruthy();
  // queryByText returns null for a missing text, where getByText would throw.
  expect(screen.queryByText(/x0/)).toBeNull();
  await rerender(<GreedyResultModal {...card} winningName="Steak" multiplier={45} payout={0} />);
  for (const text of ['BETTER LUCK NEXT TIME', 'Landed on Steak', '0 Gold', 'Continue'])
    expect(screen.getByText(text)).toBeTruthy();
});

test('a fruit combo lists the multiplier of each tile', async () => {
  await render(
    <RoundResultModal
      visible
      winningSymbol="GOLD_LUCKY"
      multiplier={0}
      userWonAmount={0}
      userTotalBet={500}
      onClose={() => {}}
    />,
  );
  for (const text of ['🌟 MIXED COMBO RESULT 🌟', 'Mixed Bottom', 'MIXED', 'Strawberry ×45', 'NEXT ROUND'])
    expect(screen.getByText(text)).toBeTruthy();
});
