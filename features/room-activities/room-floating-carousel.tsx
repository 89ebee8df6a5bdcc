/*
 * Shows one slide at a time and turns to the next after a fixed time, by swipe or by a dot. The
 * index is state, while the time of the last turn and the touch are refs, since changing them
 * needs no new render. The shared ticker drives the automatic turns, and each tick either turns
 * the card or, while paused, moves the last turn forward. Swipes, presses and dots also restart
 * that time, so a slide the user has just dealt with stays for a full period.
 */
import { type ReactNode, useEffect, useEffectEvent, useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { useRoomModalsStore } from '@/features/rooms/room-modals.store';
import { sharedTicker } from '@/lib/app-activity';
import type { RoomGame } from '@/shared/wire/table-games';
import { Pressable } from '@/ui/pressable';
import { useScale } from '@/ui/scale';
import { useActive } from '@/ui/use-active';
import {
  buildCarouselItems,
  getNextCarouselIndex,
  handleCarouselItemPress,
  shouldPauseCarousel,
} from './carousel-model';
import { FaceDots } from './floating/face-dots';
import { GameCarouselSlide } from './floating/game-slide';
import { useFlip } from './floating/use-flip';
import { useOwnMatchStart } from './floating/use-own-match-start';
import { useRoomTableGames } from './floating/use-room-table-games';
import { useSwipe } from './floating/use-swipe';

const HALF_FLIP_MS = 240;
/** How long each slide is shown. */
const SHOWN_MS = 4000;
const SWIPE_REACH = 25;
const DRAG_REACH = 8;

export interface EventsCarouselProps {
  roomId: string;
  /** The slide of the room's chest, which always comes last. */
  chest: ReactNode;
  onSelectGame: (game: RoomGame) => void;
  onPressHunter: () => void;
  /** Laid out among the floating buttons, instead of floating on its own. */
  inline?: boolean;
  /**
   * Used only without inline, and not scaled.
   */
  bottomOffset?: number;
}

/** Shows the running matches and the room's chest in turn. */
export function RoomFloatingEventsCarousel(props: EventsCarouselProps) {
  const { roomId, chest, onSelectGame, onPressHunter, inline = false, bottomOffset = 220 } = props;
  const { t } = useTranslation('rooms');
  const { s } = useScale();
  const games = useRoomTableGames(roomId);
  useOwnMatchStart(games, onSelectGame);
  // The times are only used for events, and this carousel shows no events.
  const items = buildCarouselItems({ games, serverSkewMs: 0, clientNowMs: 0 });
  const count = items.length;
  const [storedIndex, setIndex] = useState(0);
  // The list can shrink when a match ends: a stored index of 2 with two items left becomes 0.
  // Setting the state during render makes React render again at once, and the condition keeps that
  // from looping. Reading the item relies on the list holding at least the chest.
  const index = storedIndex < count ? storedIndex : 0;
  if (index !== storedIndex) setIndex(index);
  const item = items[index]!;

  const { flip, style: turned } = useFlip(HALF_FLIP_MS);
  const lastTurn = useRef(0);
  const touch = useRef({ isPressed: false, isDragged: false });
  /** The slide that was touched. The card may flip before the finger lifts. */
  const aimedAt = useRef<typeof item>(undefined);
  const isModalOpen = useRoomModalsStore((state) => state.activeSheet !== null);
  const isAppActive = useActive();

  // If flip doesn't take the change, it is made at once without the animation, so the turn isn't
  // lost.
  const turn = (change: () => void) => {
    if (!flip(change)) change();
  };
  // While paused, the last turn follows the clock. If the last paused tick is at 20,000 ms, the
  // next turn comes at the first tick from 24,000 ms on, not right after the pause.
  const tick = useEffectEvent((now: number) => {
    const isUserTouching = touch.current.isPressed || touch.current.isDragged;
    if (shouldPauseCarousel({ itemCount: count, isUserTouching, isModalOpen, isAppActive }))
      lastTurn.current = now;
    else if (now - lastTurn.current >= SHOWN_MS) {
      lastTurn.current = now;
      turn(() => setIndex((current) => getNextCarouselIndex(current, count)));
    }
  });
  const hasSeveral = count > 1;
  // A single slide needs no ticker. The effect depends on hasSeveral and not on count, so going
  // from two slides to three keeps the subscription, and the effect event still sees the new
  // count. The start time is set only while it is 0; otherwise the first tick would turn the card
  // immediately.
  useEffect(() => {
    lastTurn.current ||= Date.now();
    if (hasSeveral) return sharedTicker.subscribe((now) => tick(now));
  }, [hasSeveral]);

  // The distance must exceed the reach: a dx of -30 turns to the next slide, 30 to the previous
  // one, and 25 does nothing. Even a drag that is too short restarts the time.
  const endDrag = (dx: number) => {
    touch.current.isDragged = false;
    lastTurn.current = Date.now();
    if (Math.abs(dx) <= SWIPE_REACH || count < 2) return;
    turn(() => setIndex((current) => getNextCarouselIndex(current, count, dx < 0 ? 'next' : 'prev')));
  };
  const swipe = useSwipe({
    dragReach: DRAG_REACH,
    onBegin: () => {
      touch.current.isDragged = true;
    },
    onEnd: endDrag,
  });

  return (
    <View {...swipe} style={inline ? styles.inline : [styles.alone, { end: s(12), bottom: bottomOffset }]}>
      <Animated.View style={turned}>
        <Pressable
          accessibilityLabel={
            item.kind === 'game'
              ? `Game carousel: ${item.game.gameType} ${item.game.status}`
              : t('hunter.buttonLabel')
          }
          hitSlop={10}
          onPressIn={() => {
            touch.current.isPressed = true;
            aimedAt.current = item;
          }}
          onPressOut={() => {
            touch.current.isPressed = false;
            lastTurn.current = Date.now();
          }}
          onPress={() => {
            // Without a press-in before it, the press opens the current slide. The stored slide is
            // cleared so that it can't be opened by a later press.
            const pressed = aimedAt.current ?? item;
            aimedAt.current = undefined;
            handleCarouselItemPress({ item: pressed, onSelectGame, onPressHunter, routerPush: () => {} });
          }}
          // The chest's slide is as high as that of a match, so that the buttons above don't move with every change.
          style={[styles.slide, { minHeight: s(49) + 28 }]}
        >
          {item.kind === 'game' ? <GameCarouselSlide game={item.game} /> : chest}
        </Pressable>
      </Animated.View>
      {count > 1 && (
        <FaceDots
          count={count}
          current={index}
          onPress={(chosen) => {
            lastTurn.current = Date.now();
            turn(() => setIndex(chosen));
          }}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  inline: { alignItems: 'center' },
  slide: { alignItems: 'center', justifyContent: 'flex-end' },
  alone: { position: 'absolute', alignItems: 'center', zIndex: 40 },
});
