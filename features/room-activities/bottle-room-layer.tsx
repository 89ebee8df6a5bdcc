// Spin the bottle: the room's seats in a ring around it, and whatever the turn asks for.
import { type ReactNode, useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { spinBottleApi } from '@/features/rooms/api';
import { tapFirmly } from '@/lib/platform/haptics';
import { failureText } from '@/lib/server-error';
import { seatUserId } from '@/shared/seat-user-id';
import type { WireSeat } from '@/shared/wire/room';
import type { BottleState } from '@/shared/wire/room-activity';
import { useRoomStore } from '@/store/room.store';
import { leftToRight } from '@/ui/identity/left-to-right';
import { Text } from '@/ui/text';
import { BottleGraphic } from './bottle/bottle-graphic';
import { type BottleRing, computeBottleRing, computeBottleSize, getRingCount } from './bottle/ring';
import { settledText, stepOf } from './bottle/turn';
import { TurnCard } from './bottle/turn-card';
import { useBottleSpin } from './bottle/use-bottle-spin';

const NOTICE_MS = 3000;
const HUB_ROOM = 20;
/** Between neighbours whose names can be read. */
const NAME_ROOM = 20;
const HINT_WIDTH = 220;

export interface BottleLayerProps {
  roomId: string;
  /** Without the super seat. */
  seats: WireSeat[];
  superSeat: WireSeat | null;
  myUserId: string | null;
  isHostOrAdmin: boolean;
  width: number;
  height: number;
  renderSeatItem: (seat: WireSeat, size: number, isNamed: boolean) => ReactNode;
  /** The ring cannot be read in so small an area. */
  onFallback?: () => void;
}

export function BottleRoomLayer(props: BottleLayerProps) {
  const { seats, superSeat, width, height, onFallback } = props;
  const { t } = useTranslation('bottle');
  const bottle = useRoomStore((state) => state.bottleState);
  const ring = computeBottleRing(getRingCount(seats.length, !!superSeat), width, height);
  const { canFit } = ring;
  useEffect(() => {
    if (!canFit) onFallback?.();
  }, [canFit, onFallback]);
  if (!bottle) return null;
  if (!canFit)
    return (
      <View style={[styles.fallback, { width, height }]}>
        <Text style={styles.fallbackText}>{t('fallback_notice')}</Text>
      </View>
    );
  return <Ring {...props} ring={ring} bottle={bottle} />;
}

interface RingProps extends BottleLayerProps {
  ring: BottleRing;
  bottle: BottleState;
}

function Ring(props: RingProps) {
  const { ring, bottle, roomId, seats, superSeat, myUserId, isHostOrAdmin, width, height } = props;
  const { t } = useTranslation('bottle');
  const { isSpinning, landedUserId, spinKey, style: turned } = useBottleSpin(bottle);
  const [notice, setNotice] = useState<{ text: string } | null>(null);
  useEffect(() => {
    if (!notice) return;
    const timer = setTimeout(() => setNotice(null), NOTICE_MS);
    return () => clearTimeout(timer);
  }, [notice]);
  const say = (text: string) => setNotice({ text });

  const spin = () => {
    if (isSpinning) return;
    tapFirmly();
    spinBottleApi(roomId).catch((error) => say(failureText(error, t('spinner_only'))));
  };

  const size = computeBottleSize(ring.radius, ring.avatarSize);
  const hub = size + HUB_ROOM;
  const [first, second] = ring.positions;
  const isNamed =
    !first ||
    !second ||
    Math.hypot(second.cx - first.cx, second.cy - first.cy) >= ring.avatarSize + NAME_ROOM;
  const settled = settledText(bottle);
  const step = stepOf(bottle, isSpinning);
  const isTarget = !!myUserId && bottle.targetUserId === myUserId;
  const canSpin = isHostOrAdmin && !isSpinning;
  return (
    <View style={[styles.layer, leftToRight, { width, height }]}>
      {ring.positions.map(({ ringIndex, x, y, cx, cy }) => {
        const seat = seats[ringIndex] ?? superSeat;
        if (!seat) return null;
        const glow = ring.avatarSize + 8;
        return (
          <View key={seat.seatIndex} style={styles.layer}>
            <View style={[styles.seat, { left: x, top: y, width: ring.avatarSize, height: ring.avatarSize }]}>
              {props.renderSeatItem(seat, ring.avatarSize, isNamed)}
            </View>
            {landedUserId && seatUserId(seat) === landedUserId && (
              <View
                style={[
                  styles.glow,
                  {
                    left: cx - glow / 2,
                    top: cy - glow / 2,
                    width: glow,
                    height: glow,
                    borderRadius: glow / 2,
                  },
                ]}
              />
            )}
          </View>
        );
      })}

      <View
        style={[
          styles.hub,
          { left: ring.centerX - hub / 2, top: ring.centerY - hub / 2, width: hub, height: hub },
        ]}
      >
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={t('spin_btn')}
          accessibilityState={{ disabled: !canSpin }}
          disabled={!canSpin}
          hitSlop={8}
          onPress={spin}
        >
          <Animated.View style={[{ width: hub, height: hub }, styles.center, turned]}>
            <BottleGraphic size={size} />
          </Animated.View>
        </Pressable>
        {canSpin && (step === 'idle' || step === 'settled') && (
          <View style={[styles.hintRow, { top: hub - 32, left: (hub - HINT_WIDTH) / 2 }]}>
            <Text style={styles.hint}>{t('tap_to_spin')}</Text>
          </View>
        )}
      </View>

      {/* Who only waits sees everybody: the line lies over the bottle's foot. */}
      <View style={[styles.cards, step === 'choosing' && !isTarget && { bottom: ring.centerY - hub / 2 }]}>
        <TurnCard
          key={spinKey ?? bottle.roundId}
          roomId={roomId}
          bottle={bottle}
          step={step}
          isTarget={isTarget}
          onNotice={say}
        />
        {settled && (
          <View accessibilityLiveRegion="polite" style={styles.settled}>
            <Text style={styles.settledText}>{settled}</Text>
          </View>
        )}
      </View>
      {notice && (
        <View accessibilityLiveRegion="polite" style={styles.notice}>
          <Text numberOfLines={1} style={styles.noticeText}>
            {notice.text}
          </Text>
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  layer: { pointerEvents: 'box-none' },
  fallback: { alignItems: 'center', justifyContent: 'center', padding: 16 },
  fallbackText: { color: '#e3d8f7', fontSize: 14, textAlign: 'center' },
  seat: { position: 'absolute', alignItems: 'center' },
  glow: {
    position: 'absolute',
    borderWidth: 2.5,
    borderColor: '#fbbf24',
    backgroundColor: 'rgba(251, 191, 36, 0.16)',
    boxShadow: '0px 0px 16px rgba(251, 191, 36, 0.8)',
    pointerEvents: 'none',
  },
  hub: { position: 'absolute', alignItems: 'center', pointerEvents: 'box-none' },
  center: { alignItems: 'center', justifyContent: 'center' },
  hintRow: { position: 'absolute', width: HINT_WIDTH, alignItems: 'center', pointerEvents: 'none' },
  hint: {
    paddingHorizontal: 10,
    paddingVertical: 2,
    borderRadius: 11,
    overflow: 'hidden',
    backgroundColor: 'rgba(24, 9, 48, 0.85)',
    color: '#ffe9ad',
    fontSize: 12,
    lineHeight: 17,
    fontWeight: '700',
    textAlign: 'center',
  },
  cards: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 4,
    alignItems: 'center',
    gap: 6,
    pointerEvents: 'box-none',
  },
  settled: {
    paddingHorizontal: 16,
    paddingVertical: 6,
    borderRadius: 18,
    backgroundColor: 'rgba(24, 9, 48, 0.92)',
    borderWidth: 1,
    borderColor: '#fbbf24',
  },
  settledText: { color: '#ffe07a', fontSize: 14, lineHeight: 20, fontWeight: '800' },
  notice: {
    position: 'absolute',
    top: 4,
    alignSelf: 'center',
    maxWidth: '92%',
    paddingHorizontal: 14,
    paddingVertical: 6,
    borderRadius: 16,
    backgroundColor: 'rgba(8, 3, 18, 0.92)',
    pointerEvents: 'none',
  },
  noticeText: { color: '#ffffff', fontSize: 13, lineHeight: 18 },
});
