import { useEffect, useRef } from 'react';
import type { LayoutChangeEvent, ScrollView } from 'react-native';
import { scrollRowTo } from '@/lib/platform/scroll-row';

/** So much of what stands before the chosen one stays in sight, and shows that the row goes on. */
const SEEN_BEFORE = 60;

/** Scrolls a row to what is chosen in it, which may lie beyond its edge, also when the row first opens. */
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
