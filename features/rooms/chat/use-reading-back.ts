import { useRef, useState } from 'react';
import type { NativeScrollEvent, NativeSyntheticEvent } from 'react-native';
import type { RoomChatLine } from '@/shared/wire/room-activity';

/** Who is so near to the end still follows what is said. */
const NEAR_END = 48;

/** The newest lines after those that they have pushed out of the room's chat. */
export function joined(kept: RoomChatLine[], newest: RoomChatLine[]): RoomChatLine[] {
  // The notice comes back to the top whenever the room is loaded.
  const first = newest.findIndex((line) => !line.isOwnerNotice);
  const at = kept.findIndex(({ id }) => id === newest[first]?.id);
  return at < 0 ? newest : [...kept.slice(0, at), ...newest.slice(first)];
}

interface Reading {
  /** The newest line at the moment when the reader left it for older ones. */
  leftAt: string | undefined;
  newest: RoomChatLine[];
  lines: RoomChatLine[];
}

/** Keeps the lines in place for somebody who reads what was said before, and knows whether more was said since. */
export function useReadingBack(newest: RoomChatLine[]) {
  const [reading, setReading] = useState<Reading>();
  const offset = useRef(0);
  const lastId = newest.at(-1)?.id;

  let lines = newest;
  if (reading) {
    lines = reading.newest === newest ? reading.lines : joined(reading.lines, newest);
    if (reading.newest !== newest) setReading({ ...reading, newest, lines });
  }

  const onScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    const { contentOffset, contentSize, layoutMeasurement } = nativeEvent;
    // The list moves itself downwards only.
    const isMovedUp = contentOffset.y < offset.current - 1;
    offset.current = contentOffset.y;
    if (contentSize.height - layoutMeasurement.height - contentOffset.y < NEAR_END) setReading(undefined);
    else if (isMovedUp) setReading((held) => held ?? { leftAt: lastId, newest, lines: newest });
  };

  return {
    lines,
    isReadingBack: reading !== undefined,
    hasNew: reading !== undefined && reading.leftAt !== lastId,
    onScroll,
    follow: () => setReading(undefined),
  };
}
