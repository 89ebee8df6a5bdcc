// The slides of the small carousel at a room's edge: its matches, its chest, and running events.
import { useQuery } from '@tanstack/react-query';
import { EVENTS_ACTIVE_KEY, getActiveEvents } from '@/features/campaigns/api';
import type { CampaignEvent } from '@/shared/wire/campaign';
import type { RoomGame } from '@/shared/wire/table-games';

/**
 * The kind decides which extra data a slide carries, so checking it first gives typed access to
 * game or event.
 */
export type CarouselItem =
  | { kind: 'game'; id: string; title: string; game: RoomGame }
  | { kind: 'chest'; id: string; title: string }
  | { kind: 'event'; id: string; title: string; event: CampaignEvent };

export interface NavigationTarget {
  pathname: string;
  params?: Record<string, string>;
}

const MAX_EVENTS = 5;
const EVENTS_FRESH_MS = 300_000;

/**
 * Turns a missing or unreadable time into null instead of NaN, so that callers can supply their
 * own default with "??".
 */
const readTime = (time?: string | null): number | null => {
  const ms = Date.parse(time ?? '');
  return Number.isNaN(ms) ? null : ms;
};

/** The server's clock minus this phone's. */
export function calculateServerSkew(serverNow: string | null | undefined, clientNowMs: number): number {
  const serverMs = readTime(serverNow);
  // Added to the phone's time, this gives the server's time. With the server at 12:10 and the
  // phone at 12:00 it is +600,000 ms. Without a readable server time, the phone's clock is taken
  // as it is.
  return serverMs === null ? 0 : serverMs - clientNowMs;
}

/** The running events, sorted by their start. Leaves out events without an end. */
export function filterActiveEvents(events: unknown, skewMs: number, clientNowMs: number): CampaignEvent[] {
  if (!Array.isArray(events)) return [];
  // The filter creates a new array, so the sort doesn't reorder the caller's list. An event
  // without a start counts as 0 and comes first.
  return (events as (CampaignEvent | null)[])
    .filter(
      (event): event is CampaignEvent =>
        event?.phase === 'active' && (readTime(event.endsAt) ?? 0) > clientNowMs + skewMs,
    )
    .sort((a, b) => (readTime(a.startsAt) ?? 0) - (readTime(b.startsAt) ?? 0));
}

interface CarouselInput {
  /**
   * Partial, because an entry may lack its matchId. Such entries are dropped, since the slide's id
   * is built from it.
   */
  games?: readonly Partial<RoomGame>[] | null;
  events?: CampaignEvent[] | null;
  serverSkewMs: number;
  clientNowMs: number;
  maxEvents?: number;
}

/**
 * The order is fixed: games, chest, events. The chest doesn't depend on the input, so the list has
 * at least one slide even when games and events are null.
 */
export function buildCarouselItems(input: CarouselInput): CarouselItem[] {
  // The limit is applied after sorting, so the events that started first are the ones that stay.
  const { games, events, serverSkewMs, clientNowMs, maxEvents = MAX_EVENTS } = input;
  return [
    ...(Array.isArray(games) ? games : [])
      .filter((game): game is RoomGame => !!game.matchId)
      .map((game) => ({
        kind: 'game' as const,
        id: `game-${game.matchId}`,
        title: game.gameType || 'game',
        game,
      })),
    { kind: 'chest', id: 'super-room-chest', title: 'Super Room Chest' },
    ...filterActiveEvents(events, serverSkewMs, clientNowMs)
      .slice(0, maxEvents)
      .map((event) => ({
        kind: 'event' as const,
        id: event.id || `event-${Math.random()}`,
        title: event.title || 'Event',
        event,
      })),
  ];
}

/** Up to `count` slides: the chest and running events. Not called yet. */
export const filterAndOrderCarouselEvents = (
  events: CampaignEvent[] | null | undefined,
  serverNow: string | null | undefined,
  clientNowMs: number,
  count = 6,
): CarouselItem[] =>
  buildCarouselItems({
    events,
    serverSkewMs: calculateServerSkew(serverNow, clientNowMs),
    clientNowMs,
    maxEvents: Math.max(1, count - 1),
  });

/**
 * The share-and-win campaign has a screen of its own and needs no parameters. Every other event
 * opens the common event screen with its id.
 */
export const getEventNavigationTarget = ({ id, slug }: CampaignEvent): NavigationTarget =>
  slug === 'share-win' || id === 'event-share-win'
    ? { pathname: '/share-win' }
    : { pathname: '/event/[id]', params: { id: id ?? '' } };

export function getNextCarouselIndex(
  index: number,
  count: number,
  direction: 'next' | 'prev' = 'next',
): number {
  if (count <= 1) return 0;
  // Going back adds count - 1 instead of subtracting 1, because "%" keeps a negative sign in
  // JavaScript. From 0 with three slides, (0 + 2) % 3 gives 2, where (0 - 1) % 3 would give -1.
  return (index + (direction === 'next' ? 1 : count - 1)) % count;
}

interface ItemPress {
  item: CarouselItem;
  onSelectGame?: (game: RoomGame) => void;
  /** Opens the room's chest, which the backend calls "hunter". */
  onPressHunter?: () => void;
  routerPush: (target: string | NavigationTarget) => void;
}

/**
 * Games and the chest go to optional callbacks, and a press does nothing if the callback is
 * missing. Events are the one kind that navigates.
 */
export function handleCarouselItemPress({ item, onSelectGame, onPressHunter, routerPush }: ItemPress): void {
  if (item.kind === 'game') onSelectGame?.(item.game);
  if (item.kind === 'chest') onPressHunter?.();
  if (item.kind !== 'event') return;
  const target = getEventNavigationTarget(item.event);
  // A target without parameters is passed as a plain path.
  routerPush(target.params ? target : target.pathname);
}

/** Whether the carousel must stand still. */
export const shouldPauseCarousel = (now: {
  /**
   * With one slide or none there is nothing to move to.
   */
  itemCount: number;
  isUserTouching: boolean;
  isModalOpen: boolean;
  isAppActive: boolean;
}): boolean => now.itemCount <= 1 || now.isUserTouching || now.isModalOpen || !now.isAppActive;

/** The events that were running when the last response arrived. */
export function useActiveEventsForCarousel(count = 4): CampaignEvent[] {
  const { data, dataUpdatedAt } = useQuery({
    queryKey: EVENTS_ACTIVE_KEY,
    queryFn: getActiveEvents,
    staleTime: EVENTS_FRESH_MS,
  });
  // Covers both the first load and a failed one, so callers get a list in either case.
  if (!data) return [];
  // The response's arrival time serves as the phone's time for both the skew and the filter. The
  // two cancel out, which leaves the server's own time at the response. Rendering thus doesn't
  // depend on the current clock, and an event that ends later stays in the list until new data
  // arrives.
  const now = dataUpdatedAt;
  return filterActiveEvents(data.events, calculateServerSkew(data.serverNow, now), now).slice(0, count);
}
