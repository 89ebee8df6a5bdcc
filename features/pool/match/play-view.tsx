/*
 * Arranges the table, ball pipes, pocket buttons, power meter and spin button, and keeps no state
 * of its own. The slot measures itself, `layoutTable` turns the size into a `TableLayout`, and
 * this goes up through `onLayout` and returns as the `layout` prop. Until then nothing but the
 * empty slot and, if needed, the loader is drawn. Touch handlers and shared values come from
 * `aim`: the table and the meter feed touches in, and the overlay and the meter show the resulting
 * angle and power.
 */
import type { ReactNode } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import type { SharedValue } from 'react-native-reanimated';
import type { People } from '@/features/table-games/shot-match';
import type { ShotMotion } from '@/features/table-games/use-shot-table';
import type { PoolPocketDrop } from '@/shared/pool/impacts';
import type { PoolState } from '@/shared/wire/table-games';
import { leftToRight } from '@/ui/identity/left-to-right';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';
import { AimOverlay } from '../aim/aim-overlay';
import { PoolPlaceHint } from '../aim/place-hint';
import { PocketMarkers } from '../aim/pocket-markers';
import { illegalBalls } from '../aim/rules';
import { SpinButton } from '../aim/spin';
import type { Aim } from '../aim/use-aim';
import { layoutTable, METER, PIPE, SPIN_SIZE, type TableLayout } from '../scene/layout';
import { PoolScene, PoolTable } from '../scene/pool-scene';
import type { PoolStage } from '../scene/use-pool-stage';
import { PoolBallPipe } from '../side/ball-pipe';
import { PoolPowerMeter } from '../side/power-meter';
import { ownerOf, pocketedBalls } from './groups';

interface PoolPlayViewProps {
  state: PoolState;
  people: People;
  isMyTurn: boolean;
  isPro: boolean;
  /**
   * While false, an opaque loader covers the slot. The table is mounted beneath it as soon as
   * there is a layout.
   */
  isReady: boolean;
  /** Balls that the running shot has pocketed. */
  fallen: readonly string[];
  /**
   * Null until the slot has been measured. A change of its size, such as a rotation, brings a new
   * one.
   */
  layout: TableLayout | null;
  onLayout: (layout: TableLayout) => void;
  stage: PoolStage;
  motion: ShotMotion<PoolPocketDrop>;
  isLate: SharedValue<boolean>;
  /**
   * The result of `useAim`. It must be built with the same `layout`, or touches would be converted
   * with the wrong scale.
   */
  aim: Aim;
  onSpin: () => void;
  /** Rulings and effects, shown over the table. */
  children: ReactNode;
}

/**
 * The table and everything beside it. It is never mirrored, because shots are calculated from the physical
 * left.
 */
export function PoolPlayView({
  state,
  people,
  isMyTurn,
  isPro,
  isReady,
  fallen,
  layout,
  onLayout,
  stage,
  motion,
  isLate,
  aim,
  onSpin,
  children,
}: PoolPlayViewProps) {
  // Stripes fill the left pipe and solids the right one.
  const { solids, stripes } = pocketedBalls(state.balls, fallen);
  // For someone who isn't among the players, or has no group yet, this is empty and no ball is
  // marked.
  const illegal = illegalBalls(state, people.myUserId);
  // With ball in hand, aiming starts only after the cue ball is placed. Before that the place hint
  // shows instead, so the two are never visible together.
  const isAiming = isMyTurn && (!aim.isInHand || aim.isPlaced);
  // Children of the table are drawn in order, so the overlay covers the balls and the rulings
  // cover both. Meter and spin button are centred in the margin to the right, which is taken to be
  // as wide as `layout.left`. With a margin of 80 and a width of 60 the offset is (80 - 60) / 2 =
  // 10; with a margin of 50 it would be -5, and `Math.max` keeps it at 0 so that the control
  // doesn't slide over the table.
  return (
    <View
      style={[styles.slot, leftToRight]}
      onLayout={({ nativeEvent: { layout: slot } }) => onLayout(layoutTable(slot.width, slot.height))}
    >
      {layout && (
        <View style={{ width: '100%', height: layout.h }}>
          <View
            testID="pool-table"
            accessible
            accessibilityLabel="Pool table"
            style={[styles.table, { left: layout.left, width: layout.w, height: layout.h }]}
            {...aim.tableTouches}
          >
            <PoolTable w={layout.w} h={layout.h} />
            <PoolScene layout={layout} balls={state.balls} stage={stage} motion={motion} isLate={isLate} />
            <AimOverlay
              layout={layout}
              stage={stage}
              motion={motion}
              theta={aim.theta}
              power={aim.power}
              strike={aim.strike}
              illegal={illegal}
              isAiming={isAiming}
              isInHand={aim.isInHand}
              isPlaceable={aim.isPlaceable}
            />
            {children}
            <PoolPlaceHint visible={aim.isInHand && !aim.isPlaced} width={layout.w} />
          </View>
          <View style={[styles.pipe, { left: layout.left - layout.pipeWidth }]}>
            <PoolBallPipe
              kind="stripe"
              side="left"
              nums={stripes}
              width={layout.pipeWidth}
              {...ownerOf(state, 'stripes', people)}
            />
          </View>
          <View style={[styles.pipe, { left: layout.left + layout.w - PIPE.attach }]}>
            <PoolBallPipe
              kind="solid"
              side="right"
              nums={solids}
              width={layout.pipeWidth}
              {...ownerOf(state, 'solids', people)}
            />
          </View>
          {isPro && (
            <View style={[styles.markers, { left: layout.left }]}>
              <PocketMarkers layout={layout} called={aim.calledPocket} onCall={aim.callPocket} />
            </View>
          )}
          <View
            style={{
              position: 'absolute',
              left: layout.left + layout.w + Math.max(0, (layout.left - METER.touch) / 2),
              top: layout.meterTop,
            }}
          >
            <PoolPowerMeter
              power={aim.power}
              height={layout.meterHeight}
              touches={aim.meterTouches}
              dimmed={!isMyTurn}
            />
          </View>
          <View
            style={{
              position: 'absolute',
              left: layout.left + layout.w + Math.max(0, (layout.left - SPIN_SIZE) / 2),
              top: layout.spinTop,
            }}
          >
            <SpinButton spin={aim.spin} onPress={onSpin} />
          </View>
        </View>
      )}
      {!isReady && (
        <View style={styles.loader}>
          <ActivityIndicator size="large" color={hues.white} />
          <Text style={styles.loading}>Setting up the table…</Text>
        </View>
      )}
    </View>
  );
}

/**
 * Pipes ignore touches, because they overlap the table's edge by `PIPE.attach` on the right and
 * would otherwise block it. `markers` has no size and only provides the table's corner as the
 * origin for the pocket buttons, so it doesn't cover the felt. `touchAction` and `userSelect` keep
 * a browser from scrolling or selecting text while the player aims.
 */
const styles = StyleSheet.create({
  slot: { flex: 1, marginBottom: 6, alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
  table: { position: 'absolute', top: 0, touchAction: 'none', userSelect: 'none' } as object,
  pipe: { position: 'absolute', top: 0, pointerEvents: 'none' },
  markers: { position: 'absolute', top: 0, width: 0, height: 0 },
  loader: {
    position: 'absolute',
    inset: 0,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 12,
    backgroundColor: '#0c1a14',
  },
  loading: { fontFamily: fonts.displayBold, fontSize: 14, lineHeight: 20, color: hues.white },
});
