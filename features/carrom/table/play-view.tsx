/*
 * Lays out a running match from top to bottom: the players, the turn banner, then a slot with the
 * board and the striker slider. The slot's measured height goes up to the parent through `onSlot`,
 * while the sizes to draw come in as `layout`. A pull on the board runs through `useAim`, whose
 * `aim` feeds the board, the guide and the slider, and a finished shot leaves as a stroke through
 * `onShoot`. A cover hides everything until the pictures are ready and the rehearsal is over; the
 * board is already mounted beneath it.
 */
import type { Ref } from 'react';
import { ActivityIndicator, StyleSheet, useWindowDimensions, View } from 'react-native';
import { GestureDetector } from 'react-native-gesture-handler';
import type { SharedValue } from 'react-native-reanimated';
import { ParticleBurst } from '@/features/minigames/round-decor';
import { type CalloutsHandle, CarromCallouts } from '@/features/table-games/carrom-callouts';
import { TakeControlButton, type usePranks } from '@/features/table-games/player-cards';
import { carromStroke } from '@/features/table-games/shot-games';
import { type People, TurnBanner } from '@/features/table-games/shot-match';
import type { ShotMotion } from '@/features/table-games/use-shot-table';
import { listOf } from '@/lib/api/json';
import type { PocketDrop } from '@/shared/carrom/impacts';
import type { CarromStroke } from '@/shared/carrom/simulation';
import type { CarromState, ServerTime } from '@/shared/wire/table-games';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';
import { AimGuide } from '../aim/aim-guide';
import { StrikerSliderBar } from '../aim/striker-slider';
import { useAim } from '../aim/use-aim';
import { CarromBoard } from '../board/carrom-board';
import type { useCarromPictures } from '../board/pictures';
import type { BoardLayout } from '../board/place';
import type { CarromStage } from '../board/use-carrom-stage';
import { PlayersStrip } from './players-strip';
import { turnLine } from './turn-line';

/**
 * In points of window height: 759 gets the compact strip and banner, 760 the full ones.
 */
const COMPACT_HEIGHT = 760;

interface CarromPlayViewProps {
  state: CarromState;
  people: People;
  hostUserId?: string;
  /**
   * While undefined, the banner is left out, which gives its height to the slot below.
   */
  turnUserId?: string;
  turnExpiresAt?: ServerTime | null;
  /** A shot is running, or the match is decided. */
  isPlaying: boolean;
  isMyTurn: boolean;
  /** True after the invisible rehearsal, which makes the first real shot run smoothly. */
  isRehearsed: boolean;
  /**
   * A new `key` remounts the whole slot, board and slider included. `hasFailed` matters only while
   * the cover is up, where it swaps the spinner for a retry button.
   */
  pictures: ReturnType<typeof useCarromPictures>;
  layout: BoardLayout;
  /**
   * Receives the height left over after the strip and the banner, and again whenever that changes,
   * for example when the banner appears.
   */
  onSlot: (height: number) => void;
  stage: CarromStage;
  motion: ShotMotion<PocketDrop>;
  /** True on slow phones, which leave some effects out. See `useLateFrames`. */
  isLate: SharedValue<boolean>;
  pranks: Pick<ReturnType<typeof usePranks>, 'cardRefs' | 'aim'>;
  callouts: Ref<CalloutsHandle>;
  /** Shows a burst of particles, because the last shot pocketed a piece. */
  isBursting: boolean;
  /**
   * The burst stays mounted until the parent sets `isBursting` to false, so this callback is the
   * place to do so.
   */
  onBurstEnd: () => void;
  onShoot: (stroke: CarromStroke) => void;
  onTakeControl: () => void;
}

/** A running match. */
export function CarromPlayView({ callouts, ...props }: CarromPlayViewProps) {
  const { state, people, turnUserId, isPlaying, isMyTurn, pictures, layout, stage, motion, pranks } = props;
  // Follows the window, so turning or resizing it switches the sizes at once.
  const isCompact = useWindowDimensions().height < COMPACT_HEIGHT;
  const { size, sliderW, sliderH } = layout;
  const pieces = listOf(state.pieces);
  // Board, guide and slider must share this one `aim`; a second call of the hook would give them
  // separate values, and the slider would no longer move the striker that the pull shoots.
  const { pull, aim } = useAim({
    layout,
    isMyTurn,
    pieces,
    // The hook reports three separate numbers; they are packed into the stroke that the simulation
    // and the server call take.
    onShoot: (angle, power, strikerX) => props.onShoot(carromStroke(angle, power, strikerX)),
  });
  // Undefined for somebody who only watches, who then gets no button to take control. The button
  // needs a seat that plays automatically, belongs to a person and hasn't been given up.
  const me = people.playerOf(people.myUserId);
  return (
    <View style={styles.fill}>
      <PlayersStrip
        state={state}
        people={people}
        hostUserId={props.hostUserId}
        turnUserId={turnUserId}
        turnExpiresAt={props.turnExpiresAt}
        isPlaying={isPlaying}
        isCompact={isCompact}
        cardRefs={pranks.cardRefs}
        onPressPlayer={pranks.aim}
      />
      {turnUserId !== undefined && (
        <TurnBanner
          line={turnLine(state, turnUserId, people, isPlaying)}
          color={people.colorOf(turnUserId)}
          isMine={turnUserId === people.myUserId}
          height={isCompact ? 32 : 46}
        />
      )}
      <View
        key={pictures.key}
        style={styles.slot}
        onLayout={({ nativeEvent }) => props.onSlot(nativeEvent.layout.height)}
      >
        <GestureDetector gesture={pull}>
          <View
            accessible
            accessibilityLabel="Carrom board"
            collapsable={false}
            style={[styles.board, { width: size, height: size }]}
          >
            <CarromBoard
              layout={layout}
              pieces={pieces}
              stage={stage}
              motion={motion}
              aim={aim}
              isLate={props.isLate}
            />
            <AimGuide layout={layout} aim={aim} />
            <CarromCallouts ref={callouts} />
            {props.isBursting && (
              <View style={styles.burst}>
                <ParticleBurst
                  active
                  count={24}
                  color={hues.amber[500]}
                  size={size}
                  onDone={props.onBurstEnd}
                />
              </View>
            )}
          </View>
        </GestureDetector>
        <View style={styles.slider}>
          <StrikerSliderBar
            sliderW={sliderW}
            sliderH={sliderH}
            isMyTurn={isMyTurn}
            canAim={aim.canAim}
            strikerX={aim.strikerX}
          />
        </View>
        {me?.isAutoPlaying && !me.isBot && !me.hasQuit && (
          <TakeControlButton onPress={props.onTakeControl} style={styles.robot} />
        )}
      </View>
      {!(pictures.isReady && props.isRehearsed) && (
        <View style={styles.cover}>
          {pictures.hasFailed ? (
            <>
              <Text style={styles.coverText}>Couldn't load the board</Text>
              <Pressable onPress={pictures.retry} style={styles.retry}>
                <Text style={styles.retryText}>RETRY</Text>
              </Pressable>
            </>
          ) : (
            <>
              <ActivityIndicator size="large" color={hues.white} />
              <Text style={styles.coverText}>Setting up the board…</Text>
            </>
          )}
        </View>
      )}
    </View>
  );
}

/**
 * The `zIndex` values form one order: board 1, slider 2, control button 3, cover 5. The slider has
 * to stay above the board, because its negative margin overlaps the board by 2. The burst lets
 * touches through, so that a pull still reaches the board while particles fly. `minHeight: 0` lets
 * the slot shrink to the space that is left instead of growing with its content.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  slot: { flex: 1, minHeight: 0, alignItems: 'center', justifyContent: 'center', paddingBottom: 6 },
  board: { zIndex: 1, borderRadius: 12, boxShadow: '0px 10px 26px rgba(0, 0, 0, 0.55)' },
  burst: { position: 'absolute', inset: 0, pointerEvents: 'none' },
  slider: { marginTop: -2, zIndex: 2 },
  robot: { position: 'absolute', top: 8, zIndex: 3 },
  cover: {
    position: 'absolute',
    inset: 0,
    zIndex: 5,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 14,
    backgroundColor: '#3e191e',
  },
  coverText: { fontSize: 14, lineHeight: 20, fontWeight: '700', color: '#FFEBD6' },
  retry: { paddingHorizontal: 26, paddingVertical: 10, borderRadius: 20, backgroundColor: hues.red[600] },
  retryText: { fontFamily: fonts.displayBold, fontSize: 14, lineHeight: 20, color: hues.white },
});
