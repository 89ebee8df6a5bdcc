// Spin the Bottle: puts the room's seats in a ring around the bottle, and shows the card for the current
// turn.

import { type ReactNode, useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { resolveRoomIdentity } from '@/features/rooms';
import { spinBottleApi } from '@/features/rooms/api';
import { failureText } from '@/lib/api/server-error';
import { tapFirmly } from '@/lib/platform/haptics';
import { seatUserId } from '@/shared/seat-user-id';
import type { WireSeat } from '@/shared/wire/room';
import type { BottleState } from '@/shared/wire/room-activity';
import { useRoomStore } from '@/store/room.store';
import { leftToRight } from '@/ui/identity/left-to-right';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { BottleGraphic } from './bottle/bottle-graphic';
import { type BottleRing, computeBottleRing, computeBottleSize, getRingCount } from './bottle/ring';
import { settledText, stepOf } from './bottle/turn';
import { TurnCard } from './bottle/turn-card';
import { useBottleSpin } from './bottle/use-bottle-spin';

const NOTICE_MS = 3000;
/** The hub is the circle in which the bottle turns. Its diameter is the bottle's length plus this margin. */
const HUB_MARGIN = 20;
/** Height of a seat's name. Names are hidden if the frame of the seat below would cover them. */
const NAME_HEIGHT = 18;
/** Size of an avatar with its frame, divided by the size of the avatar alone. */
const FRAME_RATIO = 1.3;

export interface BottleLayerProps {
  roomId: string;
  /** Without the super seat, an extra one that the room's owner can switch on. */
  seats: WireSeat[];
  superSeat: WireSeat | null;
  myUserId: string | null;
  isHostOrAdmin: boolean;
  width: number;
  height: number;
  renderSeatItem: (seat: WireSeat, size: number, isNamed: boolean) => ReactNode;
  /** The seats without the bottle. Shown if the area is too small for a ring. */
  grid: ReactNode;
}

export function BottleRoomLayer(props: BottleLayerProps) {
  const bottle = useRoomStore((state) => state.bottleState);
  if (!bottle) return null;
  // Until the width is measured, nobody knows whether the ring fits.
  return props.width > 0 ? <Bottle {...props} bottle={bottle} /> : props.grid;
}

function Bottle(props: BottleLayerProps & { bottle: BottleState }) {
  const { bottle, roomId, seats, superSeat, myUserId, isHostOrAdmin, width, height, grid } = props;
  const { t } = useTranslation('bottle');
  const { isSpinning, landedUserId, spinKey, style: turned } = useBottleSpin(bottle);
  const ring = computeBottleRing(getRingCount(seats.length, !!superSeat), width, height);
  const [notice, setNotice] = useState(ring.canFit ? null : { text: t('fallback_notice') });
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

  const settled = settledText(bottle);
  const step = stepOf(bottle, isSpinning);
  const isTarget = !!myUserId && bottle.targetUserId === myUserId;
  const targetSeat = [...seats, superSeat].find((seat) => seat && seatUserId(seat) === bottle.targetUserId);
  const mayBegin = isHostOrAdmin && (step === 'idle' || step === 'settled');
  /** The hub is as far from the upper edge as from the lower one. */
  const hubInset = ring.centerY - hubOf(ring) / 2;
  return (
    // The grid keeps the height that it has without the bottle.
    <View style={[styles.layer, leftToRight, { width }, ring.canFit && { height }]}>
      {ring.canFit ? (
        <Ring
          {...props}
          ring={ring}
          landedUserId={landedUserId}
          turned={turned}
          isHinting={mayBegin}
          onSpin={isHostOrAdmin && !isSpinning ? spin : undefined}
        />
      ) : (
        grid
      )}

      {!ring.canFit && mayBegin && (
        <Pressable hitSlop={8} onPress={spin} style={styles.besideOwner}>
          <Text style={styles.hint}>{`🍾 ${t('spin_btn')}`}</Text>
        </Pressable>
      )}

      {/* While another person chooses, the card covers the lower end of the hub, but none of the seats. */}
      <View style={[styles.cards, ring.canFit && step === 'choosing' && !isTarget && { bottom: hubInset }]}>
        <TurnCard
          key={spinKey ?? bottle.roundId}
          roomId={roomId}
          bottle={bottle}
          step={step}
          isTarget={isTarget}
          target={resolveRoomIdentity(bottle.targetUserId, targetSeat)}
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

const bottleOf = ({ radius, avatarSize }: BottleRing) => computeBottleSize(radius, avatarSize);
/** Diameter of the circle in which the bottle turns. */
const hubOf = (ring: BottleRing) => bottleOf(ring) + HUB_MARGIN;

interface RingProps extends BottleLayerProps {
  ring: BottleRing;
  landedUserId: string | null;
  turned: ReturnType<typeof useBottleSpin>['style'];
  isHinting: boolean;
  /** Only set for users who may spin the bottle. */
  onSpin?: () => void;
}

function Ring(props: RingProps) {
  const { ring, seats, superSeat, landedUserId, turned, isHinting, onSpin } = props;
  const { t } = useTranslation('bottle');
  const { avatarSize, radius, positions, centerX, centerY } = ring;
  const hub = hubOf(ring);
  const [first, second] = positions;
  const isNamed =
    !first ||
    !second ||
    Math.hypot(second.cx - first.cx, second.cy - first.cy) >= avatarSize * FRAME_RATIO + NAME_HEIGHT;
  return (
    // Moved up, because the lowest name would extend below the stage.
    <View style={[StyleSheet.absoluteFill, styles.layer, isNamed && { top: -NAME_HEIGHT / 2 }]}>
      {positions.map(({ ringIndex, x, y, cx, cy }) => {
        const seat = seats[ringIndex] ?? superSeat;
        if (!seat) return null;
        const glow = avatarSize + 8;
        return (
          <View key={seat.seatIndex} style={styles.layer}>
            <View style={[styles.seat, { left: x, top: y, width: avatarSize, height: avatarSize }]}>
              {props.renderSeatItem(seat, avatarSize, isNamed)}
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
        style={[styles.hub, { left: centerX - hub / 2, top: centerY - hub / 2, width: hub, height: hub }]}
      >
        <Pressable isPlain accessibilityLabel={t('spin_btn')} disabled={!onSpin} hitSlop={8} onPress={onSpin}>
          <Animated.View style={[{ width: hub, height: hub }, styles.center, turned]}>
            <BottleGraphic size={bottleOf(ring)} />
          </Animated.View>
        </Pressable>
        {isHinting && (
          <View style={[styles.hintRow, { width: radius, left: (hub - radius) / 2 }]}>
            <Text style={styles.hint}>{t('tap_to_spin')}</Text>
          </View>
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  layer: { pointerEvents: 'box-none' },
  seat: { position: 'absolute', alignItems: 'center' },
  glow: {
    position: 'absolute',
    borderWidth: 2.5,
    borderColor: hues.amber[400],
    backgroundColor: 'rgba(251, 191, 36, 0.16)',
    boxShadow: '0px 0px 16px rgba(251, 191, 36, 0.8)',
    pointerEvents: 'none',
  },
  hub: { position: 'absolute', alignItems: 'center', pointerEvents: 'box-none' },
  center: { alignItems: 'center', justifyContent: 'center' },
  hintRow: { position: 'absolute', bottom: 0, alignItems: 'center', pointerEvents: 'none' },
  hint: {
    paddingHorizontal: 10,
    paddingVertical: 2,
    borderRadius: 11,
    overflow: 'hidden',
    backgroundColor: 'rgba(24, 9, 48, 0.85)',
    color: hues.gold[200],
    fontSize: 12,
    lineHeight: 17,
    fontWeight: '700',
    textAlign: 'center',
  },
  /** The grid's first row has only one or two seats, in the middle. */
  besideOwner: { position: 'absolute', top: 6, left: 4, maxWidth: '30%' },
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
    borderColor: hues.amber[400],
  },
  settledText: { color: hues.gold[400], fontSize: 14, lineHeight: 20, fontWeight: '800' },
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
  noticeText: { color: hues.white, fontSize: 13, lineHeight: 18 },
});
