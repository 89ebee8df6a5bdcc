import { useEffect, useRef, useState } from 'react';
import type { NativeScrollEvent, NativeSyntheticEvent } from 'react-native';
import { useEvent } from '@/lib/use-event';
import type { RoomChatLine } from '@/shared/wire/room-activity';

/** Within this distance of the end, the reader still follows new lines. */
const NEAR_END = 48;
/** A scroll this soon after a touch was caused by it. */
const BY_HAND_MS = 1500;
/** After a touch, following a new line waits this long: the user may be about to scroll up. */
const HAND_RESTS_MS = 400;

/** Puts older lines, which the store has dropped by now, in front of the newest ones. */
export function joined(kept: RoomChatLine[], newest: RoomChatLine[]): RoomChatLine[] {
  // The owner's notice returns to the top whenever the room is loaded, so it can't mark the place.
  const first = newest.findIndex((line) => !line.isOwnerNotice);
  const at = kept.findIndex(({ id }) => id === newest[first]?.id);
  return at < 0 ? newest : [...kept.slice(0, at), ...newest.slice(first)];
}

/**
 * Once it is full, the store drops a line for each new one, which would move all rows every time. So old
 * lines are kept here for longer, and dropped many at a time.
 */
const HELD_IN_STORE = 60;
const MAX_OLDER = 440;

function withOlder(kept: RoomChatLine[], newest: RoomChatLine[], isReadingBack: boolean): RoomChatLine[] {
  // Only a full store pushes lines out. Before that, a missing line was removed on purpose.
  if (newest.length < HELD_IN_STORE && !isReadingBack) return newest;
  const lines = joined(kept, newest);
  return isReadingBack || lines.length <= newest.length + MAX_OLDER ? lines : newest;
}

interface Reading {
  /** The newest line at the moment when the reader scrolled up to older ones. */
  leftAt: string | undefined;
}

/**
 * Gives the lines to show. The list follows the newest line until the user scrolls up. Then it keeps its
 * place, and `hasNew` tells whether newer lines have arrived.
 */
export function useReadingBack(newest: RoomChatLine[], scrollToEnd: (animated: boolean) => void) {
  const [reading, setReading] = useState<Reading>();
  const [shown, setShown] = useState({ newest, lines: newest, isCut: false });
  const offset = useRef(0);
  const touchedAt = useRef(Number.NEGATIVE_INFINITY);
  const movedAt = useRef(Number.NEGATIVE_INFINITY);
  const lastId = newest.at(-1)?.id;
  const count = newest.length;

  let { lines, isCut } = shown;
  if (shown.newest !== newest) {
    lines = withOlder(lines, newest, reading !== undefined);
    isCut = lines.length < shown.lines.length;
    setShown({ newest, lines, isCut });
  }

  const followLine = useEvent((id: string) => {
    if (!reading || id.startsWith('local-')) scrollToEnd(!isCut);
  });
  // Depends on the id, too: the count no longer changes once the store holds sixty lines.
  // biome-ignore lint/correctness/useExhaustiveDependencies: a removed line moves the end, too
  useEffect(() => {
    if (!lastId) return;
    let timer: ReturnType<typeof setTimeout>;
    const follow = () => {
      const restsAt = Math.max(touchedAt.current, movedAt.current) + HAND_RESTS_MS;
      if (Date.now() < restsAt) timer = setTimeout(follow, restsAt - Date.now());
      else followLine(lastId);
    };
    follow();
    return () => clearTimeout(timer);
  }, [lastId, count]);

  const onScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    const { contentOffset, contentSize, layoutMeasurement } = nativeEvent;
    // The list also scrolls up by itself, when lines are removed or are lower than estimated.
    const isMovedUp = contentOffset.y < offset.current && Date.now() - touchedAt.current < BY_HAND_MS;
    if (isMovedUp) movedAt.current = Date.now();
    offset.current = contentOffset.y;
    if (contentSize.height - layoutMeasurement.height - contentOffset.y < NEAR_END) setReading(undefined);
    else if (isMovedUp) setReading((held) => held ?? { leftAt: lastId });
  };
  /** When the list gets lower, its end would move out of sight. */
  const stayAtEnd = () => {
    if (!reading) scrollToEnd(true);
  };
  const touch = () => {
    touchedAt.current = Date.now();
  };

  return {
    lines,
    isReadingBack: reading !== undefined,
    hasNew: reading !== undefined && reading.leftAt !== lastId,
    onScroll,
    stayAtEnd,
    /** Handlers for the view around the list. A mouse scrolls with its wheel. */
    hand: { onTouchStart: touch, onTouchMove: touch, onWheel: touch },
    showNewest: () => {
      setReading(undefined);
      scrollToEnd(true);
    },
  };
}
