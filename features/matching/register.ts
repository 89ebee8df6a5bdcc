import { useDateOfferStore } from '@/features/blind-date/date-offer.store';
import { clearLatestLudoResult, clearLatestRoundSettlement, clearLatestTableResult } from '@/lib/event-buses';
import { signOutSteps } from '@/lib/sign-out';
import { useGameMatchStore } from './game-match.store';
import { useMatchingStore } from './matching.store';
import { forgetTables } from './sync/enter-table';

// The next user must not see offers or results of this one.
signOutSteps.register('forgetGames', () => {
  useGameMatchStore.getState().reset();
  useMatchingStore.getState().reset();
  useDateOfferStore.getState().close();
  forgetTables();
  clearLatestLudoResult();
  clearLatestTableResult();
  clearLatestRoundSettlement();
});
