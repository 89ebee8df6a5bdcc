import { LinearGradient } from 'expo-linear-gradient';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  FadeInUp,
  useAnimatedStyle,
  useReducedMotion,
  useSharedValue,
  withDelay,
  withRepeat,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import { tapFirmly, tapLightly } from '@/lib/platform/haptics';
import type { SpyRole } from '@/shared/wire/party-games';
import { ZefaGoldButton } from '@/ui/gold-button';
import { Icon } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { SafeModal } from '@/ui/safe-modal';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';

const SEALED_MS = 800;
const TURN_MS = 600;
/** The closed card shivers this many times before it turns over. Each time, it swings to both sides. */
const SHIVERS = 5;
const SWING_MS = 35;

interface SpyRoleRevealModalProps {
  visible: boolean;
  role?: SpyRole;
  /** Missing for a spy who gets no word. */
  word?: string;
  isWordHiddenByDefault?: boolean;
  onDismiss: () => void;
}

/** The player's own card, which turns over after a moment. */
export function SpyRoleRevealModal({
  visible,
  role,
  word,
  isWordHiddenByDefault = false,
  onDismiss,
}: SpyRoleRevealModalProps) {
  const [isWordShown, setWordShown] = useState(!isWordHiddenByDefault);
  return (
    <SafeModal visible={visible} transparent animationType="fade" onRequestClose={onDismiss}>
      {visible && (
        <Card
          isSpy={role === 'spy'}
          word={word?.trim() ?? ''}
          isWordShown={isWordShown}
          onToggleWord={() => setWordShown(!isWordShown)}
          onDismiss={onDismiss}
        />
      )}
    </SafeModal>
  );
}

interface CardProps {
  isSpy: boolean;
  word: string;
  isWordShown: boolean;
  onToggleWord: () => void;
  onDismiss: () => void;
}

function Card({ isSpy, word, isWordShown, onToggleWord, onDismiss }: CardProps) {
  const [isTurned, setTurned] = useState(false);
  const isStill = useReducedMotion();
  const flip = useSharedValue(0);
  const shiver = useSharedValue(0);

  const turn = () => {
    tapFirmly();
    setTurned(true);
    flip.set(withTiming(1, { duration: TURN_MS, easing: Easing.out(Easing.cubic) }));
  };
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs once per opening
  useEffect(() => {
    const timer = setTimeout(turn, SEALED_MS);
    const swing = (to: number) => withTiming(to, { duration: SWING_MS });
    if (!isStill)
      shiver.set(
        withDelay(
          SEALED_MS - SHIVERS * 2 * SWING_MS,
          withSequence(withRepeat(withSequence(swing(1), swing(-1)), SHIVERS), swing(0)),
        ),
      );
    return () => {
      clearTimeout(timer);
      cancelAnimation(flip);
      cancelAnimation(shiver);
    };
  }, []);

  const tremble = useAnimatedStyle(() => ({
    transform: [{ translateX: 4 * shiver.get() }, { rotate: `${1.6 * shiver.get()}deg` }],
  }));
  const sealed = useAnimatedStyle(() => ({
    opacity: flip.get() <= 0.5 ? 1 : 0,
    transform: [{ perspective: 1000 }, { rotateY: `${180 * flip.get()}deg` }],
  }));
  const open = useAnimatedStyle(() => ({
    opacity: flip.get() >= 0.5 ? 1 : 0,
    transform: [{ perspective: 1000 }, { rotateY: `${180 + 180 * flip.get()}deg` }],
  }));

  const color = isSpy ? hues.red[400] : hues.emerald[400];
  const isBlank = isSpy && !word;
  const advice = isBlank
    ? 'Listen carefully, guess the topic, and blend in!'
    : isSpy
      ? 'Describe without getting caught, and discover the civilian word!'
      : 'Give subtle clues to find the Spy without giving away the word!';
  return (
    <View style={styles.backdrop}>
      <Animated.View style={[styles.card, tremble]}>
        <Animated.View style={[styles.face, sealed]}>
          <LinearGradient colors={['#33234f', '#170d2b']} style={styles.paper}>
            <View style={styles.stamp}>
              <Text style={styles.stampText}>TOP SECRET</Text>
            </View>
            <View style={styles.seal}>
              <Icon name="lock-closed" size={58} color={hues.amber[400]} />
            </View>
            <Text style={styles.dossier}>CLASSIFIED DOSSIER</Text>
            <Text style={styles.hint}>Tap to unseal role</Text>
          </LinearGradient>
        </Animated.View>
        <Animated.View style={[styles.face, open]}>
          <LinearGradient
            colors={isSpy ? ['#7f1d1d', '#450a0a', '#1c0505'] : ['#065f46', '#064e3b', '#022c22']}
            style={[styles.paper, { borderColor: color }]}
          >
            <View style={[styles.emblem, { borderColor: color }]}>
              <Icon name={isSpy ? 'eye-off' : 'shield-checkmark'} size={50} color={color} />
            </View>
            <Text accessibilityRole="header" style={[styles.heading, { color }]}>
              {isSpy ? 'YOU ARE THE SPY' : 'YOU ARE A CIVILIAN'}
            </Text>
            <View style={styles.box}>
              <Text style={styles.label}>{isBlank ? 'SPECIAL ROLE:' : 'YOUR SECRET WORD:'}</Text>
              <Text
                numberOfLines={2}
                adjustsFontSizeToFit
                style={[styles.word, isBlank && { fontSize: 20, color }]}
              >
                {isBlank ? 'YOU HAVE NO WORD!' : isWordShown ? word : '••••••••'}
              </Text>
              {!isBlank && (
                <Pressable
                  hitSlop={8}
                  onPress={() => {
                    tapLightly();
                    onToggleWord();
                  }}
                  style={styles.peek}
                >
                  <Icon name={isWordShown ? 'eye-off-outline' : 'eye-outline'} size={15} />
                  <Text style={styles.peekText}>{isWordShown ? 'Hide' : 'Peek'}</Text>
                </Pressable>
              )}
            </View>
            <Text style={styles.advice}>{advice}</Text>
          </LinearGradient>
        </Animated.View>
        {!isTurned && (
          <Pressable
            isPlain
            accessibilityLabel="Tap to unseal role"
            onPress={turn}
            style={StyleSheet.absoluteFill}
          />
        )}
      </Animated.View>
      <View style={styles.foot}>
        {isTurned && (
          <Animated.View entering={FadeInUp.delay(TURN_MS / 2)}>
            <ZefaGoldButton title="I UNDERSTAND (PROCEED)" onPress={onDismiss} />
          </Animated.View>
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  backdrop: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 18,
    backgroundColor: 'rgba(0, 0, 0, 0.85)',
  },
  card: { width: 290, height: 380 },
  face: { position: 'absolute', inset: 0, backfaceVisibility: 'hidden' },
  paper: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 12,
    padding: 20,
    borderRadius: 24,
    borderWidth: 2,
    borderColor: hues.amber[400],
    boxShadow: '0px 14px 50px rgba(0, 0, 0, 0.7)',
  },
  stamp: {
    paddingHorizontal: 16,
    paddingVertical: 5,
    borderRadius: 8,
    borderWidth: 3.5,
    borderColor: hues.red[500],
    transform: [{ rotate: '-8deg' }],
  },
  stampText: {
    fontFamily: fonts.displayExtraBold,
    fontSize: 25,
    lineHeight: 34,
    letterSpacing: 2,
    color: hues.red[500],
  },
  seal: {
    width: 112,
    height: 112,
    marginVertical: 8,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 56,
    borderWidth: 2,
    borderColor: 'rgba(251, 191, 36, 0.5)',
    backgroundColor: 'rgba(251, 191, 36, 0.12)',
  },
  dossier: {
    fontFamily: fonts.displayExtraBold,
    fontSize: 19,
    lineHeight: 27,
    letterSpacing: 1,
    color: hues.white,
  },
  hint: { fontSize: 14, lineHeight: 20, color: '#B9AFD0' },
  emblem: {
    width: 88,
    height: 88,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 44,
    borderWidth: 2,
    backgroundColor: 'rgba(0, 0, 0, 0.3)',
  },
  heading: { fontFamily: fonts.displayExtraBold, fontSize: 22, lineHeight: 31, textAlign: 'center' },
  box: {
    alignSelf: 'stretch',
    alignItems: 'center',
    gap: 3,
    padding: 11,
    borderRadius: 16,
    backgroundColor: 'rgba(0, 0, 0, 0.38)',
  },
  label: { fontSize: 11, lineHeight: 16, fontWeight: '800', letterSpacing: 1, color: hues.slate[300] },
  word: {
    fontFamily: fonts.displayExtraBold,
    fontSize: 27,
    lineHeight: 37,
    color: hues.white,
    textAlign: 'center',
  },
  peek: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 5,
    paddingHorizontal: 12,
    paddingVertical: 4,
    borderRadius: 13,
    backgroundColor: 'rgba(255, 255, 255, 0.14)',
  },
  peekText: { fontSize: 12, lineHeight: 17, fontWeight: '700', color: hues.white },
  advice: { fontSize: 13, lineHeight: 18, color: hues.slate[200], textAlign: 'center' },
  foot: { width: 290, minHeight: 48 },
});
