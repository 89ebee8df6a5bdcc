// What a Viru table shows. The server's states arrive faster than cards fly, so a played card lands before
// the next one takes off, whatever the order of the states. The views only draw what this class provides.
import { ViewModel } from '@/lib/view-model';
import type { ViruCard, ViruColor, ViruState } from '@/shared/wire/party-games';
import { isStaleViruState, withPlayedCard } from './viru-state';

/** How long a flying card may delay the table. */
const MAX_LANDING_MS = 900;
const MAX_DRAWN = 6;
const DRAW_GAP_MS = 110;
const CALLS: Record<string, string> = { skip: 'SKIP!', reverse: 'REVERSE!', draw2: '+2', wild_draw4: '+4' };

export interface Place {
  x: number;
  y: number;
}

export interface CardFlight {
  id: string;
  from: Place;
  to: Place;
  delay: number;
  /** Null shows the card's back. */
  card: ViruCard | null;
}

export interface DrawnPop extends Place {
  id: string;
  text: string;
}

export interface StageView {
  state: ViruState | null;
  /** The top of the discard pile. The previous card stays there until the new one has landed. */
  discard: ViruCard | null;
  flights: CardFlight[];
  pops: DrawnPop[];
}

interface Options {
  userId: string;
  /** The centre of "pile", "discard", "hand" or a player's cards. Null if it isn't on the screen. */
  measure(anchor: string): Promise<Place | null>;
  /** Called when an action card is played. */
  onCall?(text: string, card: ViruCard): void;
}

/** A played card that is still flying. */
interface Landing {
  /** The card that stays on top of the pile meanwhile. */
  before: ViruCard | null;
  flightId: string | null;
  isOver: boolean;
  timer: ReturnType<typeof setTimeout>;
}

const EMPTY: StageView = { state: null, discard: null, flights: [], pops: [] };

export class ViruStage extends ViewModel<StageView> {
  protected view = EMPTY;
  private waiting: ViruState[] = [];
  private landing: Landing | null = null;
  private count = 0;
  /** A new object for each match, which identifies it. */
  private match = {};

  constructor(private readonly options: Options) {
    super();
  }

  /** A card is still on its way to the pile. */
  isMoving = (): boolean => this.landing !== null;

  /** Shows the state from an event. If it has a new top card, it waits until the flying card has landed. */
  receive(state: ViruState): void {
    if (this.isStale(state)) return;
    const { topCard } = state;
    if (this.landing && topCard && topCard.id !== this.view.state?.topCard?.id) this.waiting.push(state);
    else this.show(state);
  }

  /** Shows the response to a move, which contains only what has changed. Ignored without a top card. */
  answer(state?: ViruState): void {
    if (state?.topCard && !this.isStale(state)) this.show({ ...this.view.state, ...state });
  }

  /** Shows the state of a match that was loaded again, whatever its sequence number is. */
  replace(state: ViruState): void {
    this.show(state);
  }

  /** Shows the user's card as played. Call the returned function if the server refuses the card. */
  play(card: ViruCard, color?: ViruColor, releasedAt?: Place): () => void {
    const before = this.view.state;
    if (!before) return () => {};
    const expected = withPlayedCard(before, card, color);
    this.show(expected, releasedAt);
    return () => this.takeBack(before, expected);
  }

  /** Call it when a flying card has arrived. */
  landed = (flightId: string): void => {
    this.change({ flights: this.view.flights.filter(({ id }) => id !== flightId) });
    if (this.landing?.flightId === flightId) this.endLanding(this.landing);
  };

  /** Call it when the number of drawn cards has faded. */
  popped = (id: string): void => this.change({ pops: this.view.pops.filter((pop) => pop.id !== id) });

  /** Call it for another match, and when the table closes. */
  clear(): void {
    if (this.landing) this.forget(this.landing);
    this.waiting = [];
    this.match = {};
    this.change(EMPTY);
  }

  private isStale = ({ seq }: ViruState): boolean => isStaleViruState(this.view.state?.seq, seq);

  private show(received: ViruState, releasedAt?: Place): void {
    const before = this.view.state;
    // States for the whole table contain nobody's cards, so keep the known hand.
    const state = { ...received, myHand: received.myHand ?? before?.myHand ?? [] };
    const isPlayed = before && state.topCard && state.topCard.id !== before.topCard?.id;
    const landing = isPlayed ? this.beginLanding(before) : null;
    this.change({ state, discard: this.landing?.before ?? state.topCard ?? null });
    if (before) void this.animate(before, state, landing, releasedAt);
  }

  private beginLanding({ topCard }: ViruState): Landing {
    const last = this.landing;
    if (last) clearTimeout(last.timer);
    const landing: Landing = {
      before: last ? last.before : (topCard ?? null),
      flightId: null,
      isOver: false,
      timer: setTimeout(() => this.endLanding(landing), MAX_LANDING_MS),
    };
    this.landing = landing;
    return landing;
  }

  private forget(landing: Landing): void {
    clearTimeout(landing.timer);
    landing.isOver = true;
    if (this.landing === landing) this.landing = null;
  }

  private endLanding(landing: Landing): void {
    const isLatest = this.landing === landing;
    this.forget(landing);
    if (!isLatest) return;
    this.change({ discard: this.view.state?.topCard ?? null });
    while (!this.landing && this.waiting.length > 0) {
      this.waiting.sort((a, b) => (a.seq ?? 0) - (b.seq ?? 0));
      const next = this.waiting.shift()!;
      if (!this.isStale(next)) this.show(next);
    }
  }

  private takeBack(before: ViruState, expected: ViruState): void {
    const { state } = this.view;
    if (!state || state.myHand !== expected.myHand) return;
    // If a newer state has arrived meanwhile, only return the card to the hand.
    const isLatest = state.seq === expected.seq && state.topCard === expected.topCard;
    if (!isLatest) {
      this.change({ state: { ...state, myHand: before.myHand } });
      return;
    }
    this.change({ state: before, discard: before.topCard ?? null });
    if (this.landing) this.endLanding(this.landing);
  }

  private async animate(before: ViruState, state: ViruState, landing: Landing | null, releasedAt?: Place) {
    const { userId, measure, onCall } = this.options;
    const counts = Object.entries(state.cardCounts ?? {}).filter(([id]) => id !== userId);
    /** How many cards each opponent has drawn. Negative if they have played one. */
    const gained = counts.map(([id, count]): [string, number] => [
      id,
      count - (before.cardCounts?.[id] ?? count),
    ]);
    const handGained = (state.myHand?.length ?? 0) - (before.myHand?.length ?? 0);
    for (const [anchor, cards] of [...gained, ['hand', handGained] as const])
      if (cards > 0) await this.draw(anchor, cards);

    if (!landing) return;
    const card = state.topCard!;
    const call = CALLS[card.value];
    const stackText =
      state.mode === 'stacking' && state.stackingPenalty ? ` · STACK +${state.stackingPenalty}` : '';
    if (call) onCall?.(call + stackText, card);
    const source = handGained < 0 ? 'hand' : gained.find(([, cards]) => cards < 0)?.[0];
    const [from, to] = await Promise.all([
      releasedAt ?? (source === undefined ? null : measure(source)),
      measure('discard'),
    ]);
    if (landing.isOver) return;
    if (!from || !to) {
      this.endLanding(landing);
      return;
    }
    landing.flightId = this.newId();
    this.change({ flights: [...this.view.flights, { id: landing.flightId, from, to, delay: 0, card }] });
  }

  /** For flights and pops. */
  private newId = (): string => `${++this.count}`;

  /** Lets drawn cards fly from the pile to a player. */
  private async draw(anchor: string, cards: number): Promise<void> {
    const { match } = this;
    const [from, to] = await Promise.all([this.options.measure('pile'), this.options.measure(anchor)]);
    if (!from || !to || match !== this.match) return;
    const drawn = Array.from({ length: Math.min(cards, MAX_DRAWN) }, (_, index) => ({
      id: this.newId(),
      from,
      to,
      delay: index * DRAW_GAP_MS,
      card: null,
    }));
    this.change({
      flights: [...this.view.flights, ...drawn],
      pops: [...this.view.pops, { id: this.newId(), ...to, text: `+${cards}` }],
    });
  }
}
