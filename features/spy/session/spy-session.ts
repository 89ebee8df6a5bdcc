// The client's state of one match, built from full states and from the events between them.
import { spyDescribeApi, spyGetStateApi, spyGuessApi, spyVoteApi } from '@/features/minigames/api';
import { keepInStep } from '@/features/table-games/keep-in-step';
import { lookFor } from '@/features/table-games/table-deeds';
import { showOutcome } from '@/lib/api/server-error';
import { onTableGameEvent } from '@/lib/event-buses';
import { ViewModel } from '@/lib/view-model';
import type { SpyState } from '@/shared/wire/party-games';

export interface SpyView {
  state: SpyState | null;
  loading: boolean;
  /** In milliseconds: the server's clock minus the phone's. */
  clockOffset: number;
  /** Whom the user has voted for in the current vote. */
  myVote: string | null;
}

// biome-ignore lint/suspicious/noExplicitAny: each event carries its own fields
type Payload = any;

export class SpySession extends ViewModel<SpyView> {
  protected view: SpyView = { state: null, loading: false, clockOffset: 0, myVote: null };
  /** Sequence number of the newest state. */
  private seq = 0;
  /** The user's role and word. They are sent only once, and states for all players don't contain them. */
  private own: Pick<SpyState, 'myRole' | 'myWord'> = {};
  /** Loads the state again when an event is late. */
  private steps: ReturnType<typeof keepInStep> | undefined;
  private isOpen = false;

  constructor(
    private readonly matchId: string,
    private readonly userId: string,
  ) {
    super();
  }

  /** Follows the match until the returned function is called. */
  open(): () => void {
    this.isOpen = true;
    const end = onTableGameEvent(({ type, payload }) => this.onEvent(type, payload));
    const steps = keepInStep(this.refresh);
    this.steps = steps;
    void this.refresh();
    return () => {
      this.isOpen = false;
      end();
      steps.end();
    };
  }

  protected override change(change: Partial<SpyView>): void {
    if (change.state) {
      const { status, deadlineAt } = change.state;
      this.steps?.setDeadline(status === 'finished' ? undefined : deadlineAt);
    }
    super.change(change);
  }

  refresh = async (): Promise<void> => {
    this.change({ loading: true });
    const read = () => spyGetStateApi(this.matchId);
    const state = await lookFor(read, () => this.isOpen).catch(() => undefined);
    if (typeof state?.seq === 'number' && state.seq >= this.seq) this.accept(state, state);
    if (state?.myVote && state.seq === this.seq) this.change({ myVote: state.myVote });
    this.change({ loading: false });
  };

  /** Shows `next`. `received` is the part of it that the server has just sent. */
  private accept(received: SpyState, next: SpyState): void {
    const held = this.view.state;
    this.seq = received.seq ?? this.seq + 1;
    this.own = { myRole: received.myRole || this.own.myRole, myWord: received.myWord || this.own.myWord };
    const isSameVote =
      next.status === 'vote' && next.round === held?.round && !!next.isRevote === !!held?.isRevote;
    this.change({
      state: { ...next, ...this.own },
      ...(received.serverNow && { clockOffset: received.serverNow - Date.now() }),
      ...(!isSameVote && { myVote: null }),
    });
  }

  private patch(change: Partial<SpyState>): void {
    if (this.view.state) this.change({ state: { ...this.view.state, ...change } });
  }

  private onEvent(type: string, payload: Payload): void {
    if (payload && (!payload.matchId || payload.matchId === this.matchId)) this.handlers[type]?.(payload);
  }

  private readonly handlers: Record<string, (payload: Payload) => void> = {
    SPY_MATCH_STATE: ({ state }) => {
      if (!state || state.seq < this.seq) return;
      this.accept(state, { ...this.view.state, ...state });
    },
    SPY_ROLE: ({ role, word }) => {
      // This event may arrive before the first state.
      this.own = { myRole: role, myWord: word };
      this.patch(this.own);
    },
    SPY_TURN: ({ currentTurnUserId, deadlineAt }) =>
      this.patch({ activeSpeakerUserId: currentTurnUserId, deadlineAt }),
    SPY_VOTE_CAST: ({ voterUserId, targetUserId }) => {
      if (voterUserId === this.userId) this.change({ myVote: targetUserId ?? this.view.myVote });
      const voted = this.view.state?.votedUserIds ?? [];
      if (!voted.includes(voterUserId)) this.patch({ votedUserIds: [...voted, voterUserId] });
    },
    SPY_ELIMINATED: ({ eliminatedUserId, role }) =>
      this.patch({ lastEliminatedUserId: eliminatedUserId, lastEliminatedRole: role }),
    SPY_RESULT: ({ winnerSide, winnerUserIds, winReason, players }) =>
      this.patch({
        status: 'finished',
        winnerSide,
        winnerUserIds,
        winReason,
        ...(players && { players }),
      }),
  };

  describe = (clue?: string): Promise<void> =>
    this.send(spyDescribeApi(this.matchId, clue), 'Describe Turn', 'Failed to submit clue');

  guess = (word: string): Promise<void> =>
    this.send(spyGuessApi(this.matchId, word), 'Spy Guess', 'Failed to submit guess');

  vote = (targetUserId: string): Promise<void> => {
    this.change({ myVote: targetUserId });
    return this.send(spyVoteApi(this.matchId, targetUserId), 'Vote', 'Failed to cast vote', () => {
      if (this.view.myVote === targetUserId) this.change({ myVote: null });
      // The vote may have been counted although its response was lost.
      void this.refresh();
    });
  };

  /** Shows an error if the request fails. Ignores the response, because events update the state. */
  private async send(
    request: Promise<unknown>,
    title: string,
    otherwise: string,
    undo?: () => void,
  ): Promise<void> {
    try {
      await request;
    } catch (error) {
      undo?.();
      showOutcome(error, title, otherwise);
    }
  }
}
