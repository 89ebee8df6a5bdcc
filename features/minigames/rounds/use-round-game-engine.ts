/*
 * Connects a component to the rounds and bets of one game. The state lives in an engine outside
 * React: the hook subscribes to its view, hands it the newest callbacks after each commit, and
 * opens it while the window is open. Callers get the view, the fields of its book and the bet
 * actions as one flat object.
 */
import { useEffect, useInsertionEffect, useState, useSyncExternalStore } from 'react';
import type { RoundGame } from '@/shared/wire/minigames';
import { type RoundCallbacks, RoundEngine } from './round-engine';

/** The rounds of a game, for as long as its window is mounted; it follows the server only while it is open. */
export function useRoundGameEngine(game: RoundGame, isOpen: boolean, callbacks: RoundCallbacks) {
  // Created once per mount. A later change of `game` doesn't replace the engine, so another game
  // needs a new mount, for example through a `key`.
  const [engine] = useState(() => new RoundEngine(game));
  // Both methods are passed without their object, so they must work without `this`. `getView` must
  // return the same object until something changes, or React would keep rendering.
  const view = useSyncExternalStore(engine.subscribe, engine.getView);
  // Has no dependency list, so it runs after every render that is committed. Insertion effects
  // come before ordinary effects, so the callbacks are in place when `open()` runs below.
  useInsertionEffect(() => {
    engine.callbacks = callbacks;
  });
  // A function returned by `open()` becomes the cleanup, which React calls when `isOpen` turns
  // false or the component unmounts.
  useEffect(() => (isOpen ? engine.open() : undefined), [engine, isOpen]);

  const { book } = engine;
  // The order of the spreads counts: a field of the book replaces one of the same name in the
  // view. The bound methods are new functions on each render, so they don't suit dependency lists.
  return {
    ...view,
    ...view.book,
    canBet: !view.isLocked && view.phase === 'betting' && view.roundId !== '',
    getServerNow: engine.getServerNow,
    syncSnapshot: engine.syncSnapshot,
    addBet: book.addBet.bind(book),
    doubleBets: book.doubleBets.bind(book),
    clearUnconfirmedBets: book.clearUnconfirmedBets.bind(book),
    submitDelta: book.submitDelta.bind(book),
    scheduleFlush: book.scheduleFlush.bind(book),
    setErrorMessage: book.setErrorMessage.bind(book),
    clearError: book.clearError,
    setSettledBalance: book.setSettledBalance.bind(book),
  };
}
