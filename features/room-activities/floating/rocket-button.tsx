/*
 * A button that turns through several faces: the room rocket, the super rocket, and one for each
 * running campaign. A timer and swipes both call flip with a function that moves the face index
 * forward, and everything on the card follows from that index. A press opens the matching sheet,
 * or hands the campaign to onPressEvent. The face is remembered when a touch begins, so a flip
 * during the touch doesn't change what opens.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { View } from 'react-native';
import Animated from 'react-native-reanimated';
import { getEventArt } from '@/features/campaigns/art';
import { EventArtImage } from '@/features/campaigns/event-art-image';
import { openRoomSheet } from '@/features/rooms/room-modals.store';
import { registerActiveTimer } from '@/lib/perf-counters';
import type { CampaignEvent } from '@/shared/wire/campaign';
import { down, gradient } from '@/ui/identity/gradient';
import { AssetImage } from '@/ui/media/asset-image';
import { ZefaAnimation } from '@/ui/media/zefa-animation';
import { perScale } from '@/ui/per-scale';
import { Pressable } from '@/ui/pressable';
import { useScale } from '@/ui/scale';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { useActive } from '@/ui/use-active';
import { FaceDots } from './face-dots';
import { fuelledLevel, shortEventName } from './rocket-faces';
import { useDecoration } from './use-decoration';
import { useFlip } from './use-flip';
import { useSwipe } from './use-swipe';

const HALF_FLIP_MS = 280;
/** How long each rocket or campaign is shown. */
const SHOWN_MS = 4500;
const DRAG_REACH = 12;
/**
 * A swipe has to travel further than this to turn the card. At exactly 18 nothing happens.
 */
const SWIPE_REACH = 18;
const SHARE_AND_WIN = require('@/assets/banners/event_sharewin_icon.png');
/**
 * One shared array, so the default for events is the same object in each render.
 */
const NO_EVENTS: CampaignEvent[] = [];

export interface RoomRocketButtonProps {
  unlockedTier: number;
  fuelPercent: number;
  superRocketMilestone?: string;
  /**
   * Each entry adds one face after the two rockets, in the given order.
   */
  events?: CampaignEvent[];
  /**
   * Without it, pressing a campaign's face does nothing.
   */
  onPressEvent?: (event: CampaignEvent) => void;
}

/** Flips like a card. Its faces are both rockets, and then the running campaigns. */
export function RoomRocketButton(props: RoomRocketButtonProps) {
  const { unlockedTier, fuelPercent, superRocketMilestone = '60M', events = NO_EVENTS, onPressEvent } = props;
  const { scale } = useScale();
  const styles = stylesOf(scale);
  const [storedFace, setFace] = useState(0);
  const faceCount = 2 + events.length;
  // The list of campaigns can shrink while a late face is showing. If face 4 is stored and only
  // three faces remain, the card returns to face 0 in this same render.
  const face = storedFace < faceCount ? storedFace : 0;
  // Corrects the stored index too, or the next step would count on from the old one. It can't
  // loop, because there are at least two faces and 0 is therefore valid.
  if (face !== storedFace) setFace(face);
  // Faces 0 and 1 give the indexes -2 and -1, which yield undefined. An undefined event therefore
  // means that a rocket is showing.
  const event = events[face - 2];

  const { flip, style: turned } = useFlip(HALF_FLIP_MS);
  // An effect event, so the timer uses the current faceCount without being restarted whenever the
  // campaigns change.
  const showNext = useEffectEvent(() => void flip(() => setFace((now) => (now + 1) % faceCount)));
  const isActive = useActive();
  // Runs the timer while useActive reports true, and removes both the timer and its registration
  // afterwards. A swipe doesn't restart the interval, so the next automatic flip may follow it
  // sooner than SHOWN_MS.
  useEffect(() => {
    if (!isActive) return;
    const release = registerActiveTimer('RoomRocketButton');
    const timer = setInterval(() => showNext(), SHOWN_MS);
    return () => {
      clearInterval(timer);
      release();
    };
  }, [isActive]);
  const isBreathing = useDecoration('RoomRocketButton');

  const swipe = useSwipe({
    dragReach: DRAG_REACH,
    onEnd: (distance) => {
      // The sign of the distance is ignored, so a swipe in either direction moves to the next
      // face. After the last face the remainder leads back to 0.
      if (Math.abs(distance) > SWIPE_REACH) flip(() => setFace((now) => (now + 1) % faceCount));
    },
  });

  // Belongs to the face of the render that created it, which is what makes it worth storing when a
  // touch begins.
  const open = () => {
    if (event) onPressEvent?.(event);
    else openRoomSheet(face === 0 ? 'rocket' : 'superRocket');
  };
  /** Opens the face that was touched. The card may flip before the finger lifts. */
  const openTouched = useRef<() => void>(undefined);
  const name = event ? shortEventName(event) : face === 0 ? 'Room Rocket' : 'Super Rocket';
  // The same level selects the animation and appears in the badge, so the picture and the text
  // agree.
  const level = fuelledLevel(unlockedTier);
  return (
    <Animated.View {...swipe} style={isBreathing && breathing}>
      <Animated.View style={turned}>
        <Pressable
          accessibilityLabel={`Open ${name}`}
          hitSlop={12}
          onPressIn={() => {
            // Stores the function of the face under the finger. Later renders create a new open,
            // but don't touch this one.
            openTouched.current = open;
          }}
          onPress={() => {
            // Falls back to the current face if no touch was stored.
            (openTouched.current ?? open)();
            // Cleared after use, so a later press that stores nothing can't open an old face.
            openTouched.current = undefined;
          }}
          style={({ pressed }) => [styles.button, pressed && styles.pressed]}
        >
          {/* All campaigns are rendered, so that none has to load when its turn comes. */}
          {events.map((one, index) => (
            <EventArtImage
              key={one.id ?? index}
              source={getEventArt(one, 'icon') ?? SHARE_AND_WIN}
              contentFit="contain"
              style={one === event ? styles.event : styles.waiting}
            />
          ))}
          {!event && (
            <>
              <View style={[styles.art, face === 0 ? styles.goldGlow : styles.pinkGlow]}>
                {face === 0 ? (
                  <ZefaAnimation
                    assetId={`rocket/pag/rocket_entrance_level${level}`}
                    loop
                    autoPlay
                    style={styles.picture}
                  />
                ) : (
                  <AssetImage uri="rocket/ui/super_rocket_card_anim" resizeMode="contain" animated={false} />
                )}
              </View>
              <View style={[styles.badge, face === 0 ? orange : magenta]}>
                <Text numberOfLines={1} allowFontScaling={false} style={styles.badgeText}>
                  {face === 0 ? `» Lv.${level} ${fuelPercent}%` : `» SR ${superRocketMilestone}`}
                </Text>
              </View>
            </>
          )}
          <FaceDots count={faceCount} current={face} />
        </Pressable>
      </Animated.View>
    </Animated.View>
  );
}

/**
 * Applied to the outer view, while the flip styles the inner one. Both may set a transform, and on
 * a single view one would replace the other.
 */
const breathing = {
  animationName: { from: { transform: [{ scale: 1 }] }, to: { transform: [{ scale: 1.06 }] } },
  animationDuration: 1500,
  animationDirection: 'alternate',
  animationIterationCount: 'infinite',
  animationTimingFunction: 'ease-in-out',
} as const;

const orange = gradient(down(['#ffb13d', '#e8590c']));
const magenta = gradient(down(['#ff5fc4', '#b5179e']));

/**
 * Campaigns that wait are invisible and positioned absolutely, so they stay mounted without
 * pushing the visible face aside. They have the same size as the visible one, 72 by 72, so a
 * picture doesn't change size when its turn comes.
 */
const stylesOf = perScale((px, font) => ({
  button: { minWidth: px(72), height: px(94), alignItems: 'center', justifyContent: 'center' } as const,
  pressed: { opacity: 0.85 },
  art: { width: px(64), height: px(64), borderRadius: px(32) },
  picture: { width: px(64), height: px(64) },
  goldGlow: { boxShadow: '0px 0px 16px rgba(255, 190, 60, 0.35)' },
  pinkGlow: { boxShadow: '0px 0px 16px rgba(255, 80, 190, 0.4)' },
  event: { width: px(72), height: px(72) },
  waiting: { position: 'absolute', width: px(72), height: px(72), opacity: 0 } as const,
  badge: {
    marginTop: -px(6),
    maxWidth: px(84),
    paddingHorizontal: px(7),
    borderRadius: px(9),
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.45)',
  },
  badgeText: {
    color: hues.white,
    fontSize: font(9, 6),
    lineHeight: font(14, 12),
    fontWeight: '800',
    textShadowColor: 'rgba(0, 0, 0, 0.45)',
    textShadowOffset: { width: 0, height: 1 },
    textShadowRadius: 1,
  } as const,
}));
