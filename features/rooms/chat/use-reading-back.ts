import { useEffect, useRef, useState } from 'react';
import type { NativeScrollEvent, NativeSyntheticEvent } from 'react-native';
import { useEvent } from '@/lib/use-event';
import type { RoomChatLine } from '@/shared/wire/room-activity';

/** Who is so near to the end still follows what is said. */
const NEAR_END = 48;
/** What moves so soon after a touch was moved by it. */
const BY_HAND_MS = 1500;
/** A hand that has just moved the list may be about to leave the newest line: only then is it followed again. */
const HAND_RESTS_MS = 400;

/** The newest lines after those that they have pushed out of the room's chat. */
export function joined(kept: RoomChatLine[], newest: RoomChatLine[]): RoomChatLine[] {
  // The notice comes back to the top whenever the room is loaded.
  const first = newest.findIndex((line) => !line.isOwnerNotice);
  const at = kept.findIndex(({ id }) => id === newest[first]?.id);
  return at < 0 ? newest : [...kept.slice(0, at), ...newest.slice(first)];
}

/** The store drops a line for each new one. All others would move up every time: here they go many at a time. */
const HELD_IN_STORE = 60;
const MAX_OLDER = 440;

function withOlder(kept: RoomChatLine[], newest: RoomChatLine[], isReadingBack: boolean): RoomChatLine[] {
  // With fewer, lines were taken away, not pushed out.
  if (newest.length < HELD_IN_STORE && !isReadingBack) return newest;
  const lines = joined(kept, newest);
  return isReadingBack || lines.length <= newest.length + MAX_OLDER ? lines : newest;
}

interface Reading {
  /** The newest line at the moment when the reader left it for older ones. */
  leftAt: string | undefined;
}

/**
 * The lines to show. The list follows the newest one, and keeps its place for who reads what was said before; it then
 * knows whether more was said since.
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
  // The count alone would not do: the store is full at sixty lines.
  // biome-ignore lint/correctness/useExhaustiveDependencies: a line more or less moves the end as well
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
    // The list also moves up by itself, where lines went or are lower than expected.
    const isMovedUp = contentOffset.y < offset.current && Date.now() - touchedAt.current < BY_HAND_MS;
    if (isMovedUp) movedAt.current = Date.now();
    offset.current = contentOffset.y;
    if (contentSize.height - layoutMeasurement.height - contentOffset.y < NEAR_END) setReading(undefined);
    else if (isMovedUp) setReading((held) => held ?? { leftAt: lastId });
  };
  /** In a lower room the end would lie out of sight. */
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
    /** For what lies around the list. A mouse has a wheel. */
    hand: { onTouchStart: touch, onTouchMove: touch, onWheel: touch },
    showNewest: () => {
      setReading(undefined);
      scrollToEnd(true);
    },
  };
}
