import { useEffect, useRef, useState } from 'react';
import type { NativeScrollEvent, NativeSyntheticEvent } from 'react-native';
import { useAppActive } from '@/lib/app-activity';
import { isScreenReaderOn } from '@/lib/platform/screen-reader';
import { useEvent } from '@/lib/use-event';
import type { RoomChatLine } from '@/shared/wire/room-activity';

/** Within this distance of the end, the reader still follows new lines. */
const NEAR_END = 48;
/** A scroll within this time after a touch was caused by that touch. */
const BY_HAND_MS = 1500;
/** The list waits this long after a touch before it follows a new line: the user may be about to scroll up. */
const HAND_RESTS_MS = 400;

/** Puts older lines, which the store has dropped by now, in front of the newest ones. */
export function joined(kept: RoomChatLine[], newest: RoomChatLine[]): RoomChatLine[] {
  // Finds where both lists overlap. The owner's notice doesn't show that: each reload puts it back at the top.
  const first = newest.findIndex((line) => !line.isOwnerNotice);
  const at = kept.findIndex(({ id }) => id === newest[first]?.id);
  if (at < 0) return newest;
  const older = kept.slice(0, at);
  // The owner may have changed the notice meanwhile.
  const isNoticeNew = first > 0;
  return [
    ...newest.slice(0, first),
    ...(isNoticeNew ? older.filter((line) => !line.isOwnerNotice) : older),
    ...newest.slice(first),
  ];
}

/**
 * The store holds this many lines. Once it is full, it drops an old line for each new one, which would move all rows
 * every time. So up to `MAX_OLDER` dropped lines are kept here, and then removed all at once.
 */
const HELD_IN_STORE = 60;
const MAX_OLDER = 440;
/** How many lines are kept for somebody who reads older ones while the application is in the background. */
const MAX_WHILE_AWAY = 2000;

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
 * Returns the lines to show. The list follows the newest line until the user scrolls up. Then it keeps its
 * place, and `hasNew` tells whether newer lines have arrived.
 */
export function useReadingBack(current: RoomChatLine[], scrollToEnd: (animated: boolean) => void) {
  // Undefined while the list follows new lines.
  const [reading, setReading] = useState<Reading>();
  const [shown, setShown] = useState({ newest: current, lines: current, isCut: false });
  // In the background, nobody sees new lines, and an hour of them would cost a phone much energy and memory. Somebody who
  // reads older ones finds their place again, as long as it isn't too far away. New lines are out of their sight.
  const keepsPlace = reading !== undefined && shown.lines.length < MAX_WHILE_AWAY;
  const newest = useAppActive() || keepsPlace ? current : shown.newest;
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
    // The lines that they were reading are gone.
    if (reading && lines === newest) setReading(undefined);
  }

  // A line that the user has just sent (`local-`) is shown even while they read older ones. If many older lines were
  // just removed (`isCut`), the list jumps to its end without an animation.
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
    // A phone's screen reader scrolls without touches.
    const isByHand = isScreenReaderOn() || Date.now() - touchedAt.current < BY_HAND_MS;
    const isMovedUp = contentOffset.y < offset.current && isByHand;
    if (isMovedUp) movedAt.current = Date.now();
    offset.current = contentOffset.y;
    if (contentSize.height - layoutMeasurement.height - contentOffset.y < NEAR_END) setReading(undefined);
    else if (isMovedUp) setReading((held) => held ?? { leftAt: lastId });
  };
  /** Call it when the height of the list changes, so that its end stays in sight. */
  const stayAtEnd = () => {
    if (!reading) scrollToEnd(true);
  };
  const noteTouch = () => {
    touchedAt.current = Date.now();
  };

  return {
    lines,
    isReadingBack: reading !== undefined,
    hasNew: reading !== undefined && reading.leftAt !== lastId,
    onScroll,
    stayAtEnd,
    /** Handlers for the view around the list. They note that the user is scrolling, by touch or mouse wheel. */
    hand: { onTouchStart: noteTouch, onTouchMove: noteTouch, onWheel: noteTouch },
    showNewest: () => {
      setReading(undefined);
      scrollToEnd(true);
    },
  };
}
