// Celebrates a new level with a video, a badge and a title.

import { useVideoPlayer } from 'expo-video';
import { memo, useEffect } from 'react';
import { Dimensions, StyleSheet, View } from 'react-native';
import { env } from '@/config/env';
import { useAppActive } from '@/lib/app-activity';
import { MAX_LEVEL } from '@/shared/levels';
import type { LevelTrack } from '@/shared/wire/progression';
import { SafeModal } from '@/ui/app-modal';
import { down, gradient } from '@/ui/identity/gradient';
import { LevelBadge } from '@/ui/identity/level-badges';
import { CoverVideo } from '@/ui/media/cover-video';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';

/**
 * Side of the square video: 72% of the window's width, at most 280. A width of 360 gives 259.2,
 * and one of 400 would give 288 and is cut to 280. It is measured once, when the module loads.
 */
const SIDE = Math.min(280, Dimensions.get('window').width * 0.72);
/** There is a video for every tenth level up to 100. */
const clipLevelOf = (level: number): number => Math.min(100, Math.max(10, Math.floor(level / 10) * 10));
/** From here on, the level is written over the last video. */
const FIRST_WITHOUT_CLIP = 110;

/** Pink is the track of the popularity level, whose badges are called "performer". */
const LOOKS = {
  pink: {
    variant: 'performer',
    word: 'Performer',
    color: hues.pink[400],
    button: hues.pink[600],
    glow: 'rgba(236, 72, 153, 0.3)',
  },
  blue: {
    variant: 'gifter',
    word: 'Gifter',
    color: hues.sky[400],
    button: hues.sky[600],
    glow: 'rgba(56, 189, 248, 0.3)',
  },
} as const;

interface LevelUpModalProps {
  visible: boolean;
  /**
   * May lie outside the valid range, because the modal clamps it before use.
   */
  level: number;
  track: LevelTrack;
  onClose: () => void;
}

/**
 * Shows nothing until visible is true. The clamped level then feeds the clip's address, the badge
 * and the text alike, so they can't disagree. Both the button and the system's close request go
 * through onClose; the parent has to clear visible in response.
 */
export const LevelUpModal = memo(function LevelUpModal({
  visible,
  level,
  track,
  onClose,
}: LevelUpModalProps) {
  // This component has no hooks of its own, so it may return early. Leaving here also unmounts
  // Film, which releases its player and ends the sound.
  if (!visible) return null;
  // A level of 0 becomes 1, and one above MAX_LEVEL becomes MAX_LEVEL.
  const reached = Math.min(MAX_LEVEL, Math.max(1, level));
  // Any track other than pink gets the blue look, so the lookup can't come back undefined.
  const { variant, word, color, button, glow } = LOOKS[track === 'pink' ? 'pink' : 'blue'];
  // The clip's level is rounded down to a ten: 37 plays clip 30, 7 is raised to clip 10, and 125
  // plays clip 100 with "Lv.125" written over it. The film's border adds 80 to the colour as
  // alpha, about half, which needs a six-digit hex colour.
  return (
    <SafeModal visible transparent animationType="fade" statusBarTranslucent onRequestClose={onClose}>
      <View style={styles.screen}>
        <View style={styles.card}>
          <View style={[styles.glow, gradient(down([glow, 'rgba(0, 0, 0, 0)']))]} />
          <View style={[styles.film, { borderColor: `${color}80` }]}>
            <Film address={`${env.cdnBaseUrl}/levels/level_up/level_up_lv${clipLevelOf(reached)}.mp4`} />
            {reached >= FIRST_WITHOUT_CLIP && <Text style={styles.number}>{`Lv.${reached}`}</Text>}
          </View>
          <LevelBadge variant={variant} level={reached} size="xl" animated />
          <Text accessibilityRole="header" style={[styles.title, { color }]}>
            LEVEL UP!
          </Text>
          <Text style={styles.line}>{`Congratulations! You've achieved ${word} Level\u00a0${reached}!`}</Text>
          <Pressable
            onPress={onClose}
            style={[styles.button, { backgroundColor: button }]}
            pressedScale={0.98}
          >
            <Text style={styles.buttonText}>Awesome!</Text>
          </Pressable>
        </View>
      </View>
    </SafeModal>
  );
});

/**
 * Kept apart from the modal so that the player exists only while the modal is open.
 */
function Film({ address }: { address: string }) {
  const isAppActive = useAppActive();
  const player = useVideoPlayer(address, (created) => {
    // The setup runs on each newly created player, before the effect below starts it.
    created.loop = true;
    // Doesn't interrupt the voices of a room.
    created.audioMixingMode = 'mixWithOthers';
  });
  // Phones pause the video in the background, and don't continue by themselves. Browsers would go on with its music.
  useEffect(() => {
    // A throw from the player would otherwise surface as an error of the effect and could take the
    // whole celebration down.
    try {
      // Playback also starts here the first time, since the effect runs after mounting. It runs
      // again when the app's state or the player changes.
      if (isAppActive) player.play();
      else player.pause();
    } catch {
      // The video shows a still frame instead.
    }
  }, [player, isAppActive]);
  return <CoverVideo player={player} />;
}

/**
 * The glow is placed absolutely and rendered first, so it lies under the card's content and takes
 * no room in the column. The card's hidden overflow cuts it at the rounded corners, as the film's
 * does with the video.
 */
const styles = StyleSheet.create({
  screen: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    padding: 20,
    backgroundColor: 'rgba(0, 0, 0, 0.85)',
  },
  card: {
    width: '100%',
    maxWidth: 360,
    alignItems: 'center',
    gap: 12,
    padding: 20,
    borderRadius: 28,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.12)',
    backgroundColor: '#0f0a1e',
    overflow: 'hidden',
  },
  glow: { position: 'absolute', top: 0, left: 0, right: 0, height: 220, pointerEvents: 'none' },
  film: { width: SIDE, height: SIDE, borderRadius: 24, borderWidth: 1.5, overflow: 'hidden' },
  number: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 16,
    textAlign: 'center',
    color: hues.gold[500],
    fontFamily: fonts.displayExtraBold,
    fontSize: 40,
    lineHeight: 52,
    textShadowColor: 'rgba(0, 0, 0, 0.9)',
    textShadowOffset: { width: 0, height: 2 },
    textShadowRadius: 8,
  },
  title: { fontFamily: fonts.displayExtraBold, fontSize: 30, lineHeight: 40, letterSpacing: 1 },
  line: { color: hues.slate[200], fontSize: 15, lineHeight: 21, textAlign: 'center' },
  button: { alignSelf: 'stretch', alignItems: 'center', paddingVertical: 13, borderRadius: 24 },
  buttonText: { color: hues.white, fontSize: 16, lineHeight: 22, fontWeight: '800' },
});
