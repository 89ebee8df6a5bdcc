import { useEffect, useRef } from 'react';
import type { LayoutChangeEvent, ScrollView } from 'react-native';
import { scrollRowTo } from '@/lib/platform/scroll-row';

/** Points of the previous item that stay visible, as a sign that the row can be scrolled. */
const SEEN_BEFORE = 30;

/**
 * Scrolls a row so that the chosen item is visible, also when the row first opens. Call `notePlace` in the
 * `onLayout` of each item.
 */
export function useChosenInSight<Value>(chosen: Value) {
  const row = useRef<ScrollView>(null);
  const places = useRef(new Map<Value, number>());

  useEffect(() => {
    const x = places.current.get(chosen);
    if (x !== undefined) scrollRowTo(row.current, x - SEEN_BEFORE);
  }, [chosen]);

  const notePlace = (value: Value, { nativeEvent: { layout } }: LayoutChangeEvent) => {
    const isNew = !places.current.has(value);
    places.current.set(value, layout.x);
    if (isNew && value === chosen) scrollRowTo(row.current, layout.x - SEEN_BEFORE, false);
  };
  return { row, notePlace };
}
