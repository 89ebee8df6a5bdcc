/*
 * Detects when a player's card count becomes one, and provides the banner for it. The hook
 * compares the counts with the players it already knows to hold one card. A new one raises a
 * counter, which starts the haptic signal and the time for which the result is true.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { useEffect, useRef, useState } from 'react';
import { Platform, StyleSheet } from 'react-native';
import Animated, { FadeIn, FadeOut } from 'react-native-reanimated';
import { tapSuccess } from '@/lib/platform/haptics';
import type { ViruState } from '@/shared/wire/party-games';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';

const SHOWN_MS = 2_400;

/** True for a moment after a player is down to one card. */
export function useOneCardCall(state: ViruState | null, userId: string, isPlaying: boolean): boolean {
  // The players who hold exactly one card now. It is a ref because changing it needs no render.
  const withOneCard = useRef(new Set<string>());
  const [calls, setCalls] = useState(0);
  const [isShown, setShown] = useState(false);
  const { cardCounts, myHand } = state ?? {};
  const ownCount = isPlaying ? myHand?.length : undefined;
  useEffect(() => {
    // The user's own count comes last and wins. The stage removes a played card from `myHand` at
    // once, while `cardCounts` waits for the server.
    const counts = { ...cardCounts, ...(ownCount !== undefined && { [userId]: ownCount }) };
    let isNew = false;
    for (const [id, count] of Object.entries(counts)) {
      // Any other count makes a player eligible again: going 2, 1, 1, 3, 1 calls twice, not three
      // times.
      if (count !== 1) withOneCard.current.delete(id);
      else if (!withOneCard.current.has(id)) {
        withOneCard.current.add(id);
        isNew = true;
      }
    }
    // A counter rather than a flag, so that a second call during the first restarts the full time.
    // Two players in the same update make one call.
    if (isNew) setCalls((before) => before + 1);
  }, [cardCounts, ownCount, userId]);
  useEffect(() => {
    if (calls === 0) return;
    setShown(true);
    tapSuccess();
    // The last argument is passed on, so the timer calls `setShown(false)`.
    const timer = setTimeout(setShown, SHOWN_MS, false);
    return () => clearTimeout(timer);
  }, [calls]);
  return isShown;
}

export const OneCardBanner = () => (
  <Animated.View entering={FadeIn.duration(200)} exiting={FadeOut.duration(300)} style={styles.layer}>
    <LinearGradient
      colors={['#f43f5e', hues.purple[500], hues.blue[500]]}
      start={{ x: 0, y: 0.5 }}
      end={{ x: 1, y: 0.5 }}
      style={styles.banner}
    >
      <Text style={styles.text}>VIRU!</Text>
    </LinearGradient>
  </Animated.View>
);

const styles = StyleSheet.create({
  layer: {
    position: 'absolute',
    inset: 0,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'none',
  },
  banner: {
    paddingHorizontal: 34,
    paddingVertical: 8,
    borderRadius: 22,
    borderWidth: 2.5,
    borderColor: hues.white,
    transform: [{ rotate: '-4deg' }],
    boxShadow: '0px 0px 34px rgba(196, 120, 255, 0.9)',
  },
  text: {
    fontFamily: fonts.displayExtraBold,
    // Android can't slant this font, and would take another.
    fontStyle: Platform.select({ web: 'italic' }),
    fontSize: 44,
    lineHeight: 58,
    color: hues.white,
    textShadowColor: 'rgba(40, 0, 60, 0.7)',
    textShadowOffset: { width: 0, height: 3 },
    textShadowRadius: 5,
  },
});
