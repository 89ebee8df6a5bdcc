// Client side of a match at a table. The server decides everything; this class finds the match to show,
// follows its events and sends the user's actions.
import {
  addBotToTableGameMatchApi,
  createTableGameMatch,
  getRoomGamesApi,
  getTableGameMatchApi,
  inviteTableGamePlayerApi,
  joinTableGameMatch,
  kickTableGamePlayerApi,
  leaveTableGameMatch,
  quitTableGameMatch,
  startTableGameMatch,
} from '@/features/minigames/api';
import { invalidateWallet } from '@/hooks/use-wallet';
import { getLocalizedErrorMessage, isOutcomeUnknown } from '@/lib/api/server-error';
import { getLatestTableResult, onTableGameEvent } from '@/lib/event-buses';
import { session } from '@/lib/session';
import { ViewModel } from '@/lib/view-model';
import type {
  ServerTime,
  TableAnswer,
  TableGame,
  TableMatch,
  TableOptions,
  TablePlayer,
  TableResult,
} from '@/shared/wire/table-games';
import { keepInStep } from '../keep-in-step';
import { entryFeeOf } from '../lobby/lobby-rules';
import {
  createTable,
  findLast,
  forgetPlayed,
  forgetResult,
  giveUp,
  isOwnResult,
  joinTable,
  leaveTable,
  lookFor,
  mayHaveTable,
  nameOwnTable,
  notePlayed,
  type OwnTable,
  ownTable,
  stillAtTable,
} from '../table-deeds';

type Busy = 'join' | 'leave' | 'start' | 'quit';

export interface MatchView<State> {
  match: TableMatch | null;
  gameState: State | null;
  /** The latest players from any response or event. `match.players` may be older. */
  players: TablePlayer[];
  turnExpiresAt: ServerTime | null;
  result: TableResult | null;
  error: string | null;
  busy: Busy | null;
  /** The user is at a table of another game. */
  activeElsewhere: OwnTable | null;
  /** Still looking for the match to show. */
  resolving: boolean;
}

export interface MatchPlace {
  roomId?: string;
  initialMatchId?: string;
  autoJoin?: boolean;
}

const MAX_READS = 3;

const EMPTY = { match: null, gameState: null, turnExpiresAt: null, result: null, players: [] };
const isOver = ({ status }: Pick<TableMatch, 'status'>) => status === 'finished' || status === 'cancelled';
const isSeated = (players: readonly TablePlayer[]): boolean =>
  players.some(({ userId, hasQuit }) => !hasQuit && String(userId) === session.userId());
const toStrings = (ids: unknown): string[] => (Array.isArray(ids) ? ids.map(String) : []);

// biome-ignore lint/suspicious/noExplicitAny: events carry what each game puts into them
type Payload = any;
/** Whether the event changes the match: somebody has joined, moved or won. */
const changesMatch = (type: string, payload: Payload): boolean =>
  payload.state !== undefined || /^(TABLE_GAME_|GAME_RESULT$)/.test(type);

/** Returns true if the game has handled the event. */
export type OnGameEvent = (type: string, payload: Payload) => boolean;

const resultOf = (payload: Payload, status = payload.status): TableResult => ({
  ...(payload.result ?? { status, ranks: payload.ranks, rewards: payload.rewards }),
  // The list may be missing if nobody has won.
  winnerUserIds: toStrings(payload.result?.winnerUserIds ?? payload.winnerUserIds),
});

/** The deadline may be inside the state or next to it. Afterwards it is in both. */
function stateIn<State extends object>({ state, turnExpiresAt: beside }: Payload) {
  const turnExpiresAt = beside ?? state?.turnExpiresAt ?? null;
  return { ...(state && { gameState: { ...state, turnExpiresAt } as State }), turnExpiresAt };
}

export class MatchSession<State extends { turnExpiresAt?: ServerTime | null }> extends ViewModel<
  MatchView<State>
> {
  private onGameEvent?: OnGameEvent;
  /** Whether the game is still on screen, since it was last opened. */
  private isOpen = () => true;
  /** The user is leaving, so the end of the match isn't shown. */
  private isLeaving = false;
  /**
   * Matches that others have changed since the user last asked to create or start one. The response may be older than these
   * changes. Then the match is loaded again.
   */
  private readonly overtaken = new Set<string>();

  protected view: MatchView<State> = {
    ...EMPTY,
    error: null,
    busy: null,
    activeElsewhere: null,
    resolving: true,
  };

  constructor(readonly gameType: TableGame) {
    super();
  }

  /** Sets the game's own handler. It gets each event first. */
  setGameEventHandler(onGameEvent?: OnGameEvent): void {
    this.onGameEvent = onGameEvent;
  }

  override change(changes: Partial<MatchView<State>>): void {
    if (Object.keys(changes).length === 0) return;
    const { match } = changes;
    // Servers name the stake differently. From here on, it is always `buyIn`.
    const normalized = match && { ...match, players: match.players ?? [], buyIn: entryFeeOf(match) };
    super.change({ ...changes, ...(normalized && { match: normalized }) });
    if (this.view.result) forgetPlayed(this.gameType);
    else if (this.playedId) notePlayed(this.gameType, this.playedId);
  }

  /** Id of the match that the user is currently playing. */
  private get playedId(): string | undefined {
    const { match, players } = this.view;
    return match?.status === 'active' && isSeated(players) ? match._id : undefined;
  }

  /**
   * Finds the match and follows it. Returns the function that stops it. A result that the user has not seen by then appears
   * the next time.
   */
  open(place: MatchPlace, hasSeenResult = () => true): () => void {
    let isOpen = true;
    this.isOpen = () => isOpen;
    const end = onTableGameEvent(({ type, payload }) => this.onEvent(type, payload));
    const reloads = keepInStep(() => {
      const id = this.view.match?._id;
      const isWanted = () => isOpen && this.view.match?._id === id;
      return (id ? this.load(id, isWanted) : this.findOwn(isWanted)).catch(() => {});
    });
    this.change({ resolving: true });
    lookFor(
      () => this.resolve(place, () => isOpen),
      () => isOpen,
    )
      .catch((error) => {
        if (isOpen) this.change({ error: getLocalizedErrorMessage(error) });
      })
      .finally(() => {
        if (isOpen) this.change({ resolving: false });
      });
    return () => {
      isOpen = false;
      end();
      reloads.end();
      // The phone's back button closes the result, too. It must not appear again.
      const { match, players, result } = this.view;
      if (result && hasSeenResult()) this.forgetResult();
      // The result alone doesn't contain the pot, so the match has to be loaded again the next time.
      else if (result && match && isSeated(players)) notePlayed(this.gameType, match._id);
    };
  }

  /** Chooses the match to show: from an invitation, the user's own one, or one in the room. */
  private async resolve({ roomId, initialMatchId, autoJoin }: MatchPlace, isOpen: () => boolean) {
    const joinIfWanted = async (match: TableMatch | undefined) => {
      if (!match || !autoJoin || match.status !== 'waiting' || !isOpen()) return;
      // If this fails, the lobby still shows the join button.
      await this.joinAndLoad(match._id, isOpen).catch(() => {});
    };
    if (initialMatchId && this.playedId && initialMatchId !== this.playedId) {
      // An invitation must not replace the match that the user is playing.
      return this.change({ error: stillAtTable(this.gameType) });
    }
    if (initialMatchId) {
      // The user may still be looking at the result of the previous match.
      if (this.view.result && this.view.match?._id !== initialMatchId) this.reset();
      let failure: unknown;
      const match = await this.load(initialMatchId, isOpen).catch((error) => {
        failure = error;
        return undefined;
      });
      if (match) return joinIfWanted(match);
      if (!(await this.findOwn(isOpen)) && failure) throw failure;
      return;
    }
    const own = await ownTable();
    if (!isOpen()) return;
    if (own?.gameType === this.gameType) return void (await this.load(own._id, isOpen));
    if (own) return this.change({ activeElsewhere: own });
    if (await this.showMissedEnd(isOpen)) return;
    const found = roomId && (await this.findInRoom(roomId, isOpen).catch(() => undefined));
    if (!isOpen()) return;
    if (found) return joinIfWanted(found);
    // Shows the result of a match that has ended while the game was closed.
    const ended = getLatestTableResult() as Payload;
    if (ended && isOwnResult(ended) && (!ended.gameType || ended.gameType === this.gameType))
      this.change({ result: resultOf(ended, ended.status ?? 'finished') });
  }

  private async findOwn(isWanted: () => boolean): Promise<TableMatch | undefined> {
    const own = await ownTable();
    return own?.gameType === this.gameType && isWanted() ? this.load(own._id, isWanted) : undefined;
  }

  /** Shows the result of the user's last match if it ended while the application was closed. */
  private async showMissedEnd(isOpen: () => boolean): Promise<boolean> {
    const answer = await findLast(this.gameType, (id) => getTableGameMatchApi<State>(this.gameType, id));
    if (!isOpen() || !answer?.match || !isOver(answer.match)) return false;
    this.showLoaded(answer);
    return true;
  }

  private async findInRoom(roomId: string, isOpen: () => boolean): Promise<TableMatch | undefined> {
    const { games = [] } = await getRoomGamesApi(roomId);
    const tables = games.filter(
      ({ gameType, status }) => gameType === this.gameType && ['waiting', 'active'].includes(status),
    );
    for (const { matchId } of tables) {
      const answer = await this.read(matchId);
      if (!isOpen()) return undefined;
      // Only invited users can join a closed table.
      if (answer?.match && !answer.match.isClosed) return this.showLoaded(answer);
    }
    return undefined;
  }

  /**
   * Loads a match. If an event changes it meanwhile, the response may be older, and would bring back the lobby of a match
   * that has begun, or the turn of a player who has moved. Then it is loaded again. Until the match is shown, its game also
   * misses its own events, such as shots.
   */
  private async read(matchId: string): Promise<TableAnswer<State> | undefined> {
    for (let tries = 1; ; tries += 1) {
      let isOvertaken = false;
      const end = onTableGameEvent(({ type, payload }) => {
        if ((payload as Payload)?.matchId !== matchId) return;
        isOvertaken ||= this.view.match?._id !== matchId || changesMatch(type, payload);
      });
      const answer = await getTableGameMatchApi<State>(this.gameType, matchId).finally(end);
      if (!isOvertaken || tries === MAX_READS) return answer;
    }
  }

  private async load(matchId?: string, isWanted = () => true): Promise<TableMatch | undefined> {
    if (!matchId) return undefined;
    const answer = await this.read(matchId);
    return answer?.match && isWanted() ? this.showLoaded(answer) : undefined;
  }

  /** Shows a match that was loaded. */
  private showLoaded(answer: TableAnswer<State>): TableMatch {
    const match = answer.match!;
    this.change({
      match,
      players: match.players ?? [],
      ...stateIn<State>(answer),
      ...(isOver(match) && {
        result: resultOf({ ...answer, winnerUserIds: match.winnerUserIds }, match.status),
      }),
    });
    return match;
  }

  reload = (matchId = this.view.match?._id): Promise<TableMatch | undefined> => {
    const held = this.view.match?._id;
    // The user may leave the match meanwhile.
    return this.load(matchId, () => this.view.match?._id === held);
  };

  private onEvent(type: string, payload: Payload): void {
    const { match } = this.view;
    if (payload && type !== 'TABLE_GAME_STARTED' && changesMatch(type, payload))
      this.overtaken.add(payload.matchId);
    if (!match || payload?.matchId !== match._id || this.onGameEvent?.(type, payload)) return;
    this.change(this.changesFor(type, payload, match));
    // Without a state, the user would stay in the lobby.
    if (type === 'TABLE_GAME_STARTED' && !this.view.gameState) this.reload().catch(() => {});
    if (this.view.result) invalidateWallet();
  }

  private changesFor(type: string, payload: Payload, match: TableMatch): Partial<MatchView<State>> {
    const players: TablePlayer[] = payload.players ?? this.view.players;
    switch (type) {
      case 'TABLE_GAME_STARTED':
        return { players, match: { ...match, status: 'active' }, ...stateIn<State>(payload) };
      case 'TABLE_GAME_LOBBY_UPDATED': {
        const { matchId: _, ...changed } = payload;
        // The event is from before the start, but has arrived after it.
        if (match.status === 'active' && changed.status === 'waiting') return {};
        return { match: { ...match, ...changed }, players };
      }
      case 'TABLE_GAME_TURN_TIMEOUT':
        // Without a state, the event only changes the deadline. The game keeps the state that it has.
        if (!payload.state) return { players, turnExpiresAt: payload.turnExpiresAt ?? null };
        return { players, ...stateIn<State>(payload) };
      case 'TABLE_GAME_FINISHED':
      case 'GAME_RESULT':
        if (this.isLeaving) return {};
        return { match: { ...match, status: payload.status }, players, result: resultOf(payload) };
      default:
        return {};
    }
  }

  private async run(busy: Busy, action: (match: TableMatch) => Promise<unknown>): Promise<void> {
    const { match } = this.view;
    if (!match) return;
    this.change({ busy, error: null });
    try {
      await action(match);
    } catch (error) {
      // The user may be leaving the table, or have left it.
      if (!this.isLeaving && this.view.match?._id === match._id)
        this.change({ error: getLocalizedErrorMessage(error) });
    }
    // The action may have paid or returned a fee.
    invalidateWallet();
    this.change({ busy: null });
  }

  create = async (options: TableOptions): Promise<void> => {
    this.change({ error: null, result: null });
    this.overtaken.clear();
    const { gameType } = this;
    const ask = (key: string) => createTableGameMatch(gameType, options, key);
    const read = async (id: string) => (await getTableGameMatchApi<State>(gameType, id))?.match;
    try {
      const match = await createTable(gameType, options, ask, read, this.isOpen);
      // The table of the other game has ended meanwhile, or this one would have been refused.
      this.change({ match, players: match.players ?? [], activeElsewhere: null });
      if (this.overtaken.has(match._id)) await this.reload().catch(() => {});
    } catch (error) {
      const own = mayHaveTable(error) ? await ownTable().catch(() => null) : null;
      if (own && own.gameType !== gameType) this.change({ activeElsewhere: own });
      else if (own && (await this.load(own._id).catch(() => undefined))) return invalidateWallet();
      this.change({ error: getLocalizedErrorMessage(error) });
    }
    invalidateWallet();
  };

  private async joinAndLoad(matchId: string, isOpen = this.isOpen): Promise<void> {
    const ask = (key: string) => joinTableGameMatch(this.gameType, matchId, key);
    await joinTable<unknown>(matchId, ask, async () => true, isOpen);
    await this.load(matchId, isOpen);
  }

  join = () =>
    this.run('join', ({ _id }) => this.joinAndLoad(_id).catch((error) => nameOwnTable(error, _id)));

  kick = (userId: string) =>
    // Kicking has no busy state of its own. This one blocks the host's "leave" button meanwhile.
    this.run('leave', async ({ _id }) => {
      await kickTableGamePlayerApi(this.gameType, _id, userId);
      const players = this.view.players.filter((player) => String(player.userId) !== userId);
      const { match } = this.view;
      if (match) this.change({ match: { ...match, players }, players });
    });

  /** Also used as `onPress`, so the argument may be a press event. */
  addBot = (difficulty?: unknown) =>
    this.run('join', async ({ _id }) => {
      const level = typeof difficulty === 'string' ? difficulty : 'normal';
      const { players } = this.view;
      const match = await addBotToTableGameMatchApi(this.gameType, _id, level);
      if (this.view.players === players) {
        if (match) this.change({ match, players: match.players ?? players });
        return;
      }
      // Somebody has joined or left meanwhile, so the response may be older than the list.
      await this.reload().catch(() => {});
    });

  /** Rejects on failure. The caller has to show the error. */
  invite = async (userId: string): Promise<void> => {
    const { match } = this.view;
    if (match) await inviteTableGamePlayerApi(this.gameType, match._id, userId);
  };

  start = () =>
    this.run('start', async ({ _id }) => {
      this.overtaken.clear();
      const answer = await startTableGameMatch<State>(this.gameType, _id).catch(async (error) => {
        // The match may have started although the response was lost.
        if (isOutcomeUnknown(error)) await this.reload().catch(() => {});
        if (this.view.match?.status !== 'active') throw error;
      });
      if (!answer) return;
      const { state, match: started } = answer;
      const { match } = this.view;
      this.change({
        match: match && { ...match, status: 'active' },
        ...(state && stateIn<State>({ state })),
        ...(started?.players && { players: started.players }),
      });
      if (this.overtaken.has(_id)) await this.reload().catch(() => {});
    });

  leave = () => this.leaveOrQuit('leave');

  /** Leaving may end the match. `isLeaving` suppresses the result, which the user doesn't need to see. */
  private leaveOrQuit = (busy: 'leave' | 'quit') =>
    this.run(busy, async ({ _id, status }) => {
      const isWaiting = status === 'waiting';
      this.isLeaving = true;
      try {
        const ask = (key: string) =>
          busy === 'quit'
            ? quitTableGameMatch(this.gameType, _id, key)
            : leaveTableGameMatch(this.gameType, _id, key, isWaiting);
        await leaveTable(_id, ask, isWaiting);
        forgetPlayed(this.gameType);
        this.reset();
      } catch (error) {
        // Load the real state, but show the error without waiting for it.
        this.reload().catch(() => {});
        throw error;
      } finally {
        this.isLeaving = false;
      }
    });

  /** Gives up the current match, or one of another game. */
  forfeit = async (other?: OwnTable): Promise<void> => {
    if (!other) return this.leaveOrQuit('quit');
    this.change({ busy: 'quit', error: null });
    try {
      this.change({ activeElsewhere: await giveUp(other) });
    } catch (error) {
      this.change({ error: getLocalizedErrorMessage(error) });
    }
    invalidateWallet();
    this.change({ busy: null });
  };

  /** Prepares for a new table, and makes sure that the last result is not shown again. */
  reset = (): void => {
    this.forgetResult();
    this.change(EMPTY);
  };

  private forgetResult(): void {
    const matchId = this.view.match?._id ?? (getLatestTableResult() as Payload)?.matchId;
    if (matchId) forgetResult(matchId);
  }
}
