/*
 * Draws the partner in the middle of a date in two forms: a masked face with the state of the
 * voice connection, and the real picture with name, level and a way to the profile. Both get their
 * data as props and hand `isSpeaking` on to the rings behind the face. Both also watch the
 * keyboard and drop everything but the face while it is open. Sizes come from one scale per
 * render, so that rings, face and frame keep fitting each other.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { router } from 'expo-router';
import { useEffect } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import Animated, { FadeIn, useAnimatedStyle, useSharedValue, withSpring } from 'react-native-reanimated';
import { useKeyboardState } from '@/lib/platform/keyboard';
import type { DatePartner } from '@/shared/wire/matching';
import { Icon } from '@/ui/icon';
import { Avatar } from '@/ui/identity/avatar';
import { perScale } from '@/ui/per-scale';
import { Pressable } from '@/ui/pressable';
import { useScale } from '@/ui/scale';
import { Text } from '@/ui/text';
import { fonts, hues, radii } from '@/ui/theme';
import { MaskedFace } from '../masked-face';
import type { DateVoiceState } from './date-voice';
import { SpeakingRings } from './speaking-rings';

/**
 * The diameter before scaling, shared by the rings, the mask and the frame. The picture is 14
 * smaller than the frame, 154 instead of 168, which leaves a gradient border 7 wide on each side.
 */
const FACE = 168;

/** The keyboard leaves room only for the partner's face on small phones. */
const useIsTyping = () => useKeyboardState((state) => state.isVisible);

/** The partner before the reveal. */
export function VeiledPartner({ voice }: { voice: DateVoiceState }) {
  const { t } = useTranslation();
  const { scale, s } = useScale();
  const styles = stylesFor(scale);
  // While this is true, the texts are unmounted and `alone` removes the margin of 30 below the
  // face, which would otherwise push it off the centre.
  const isTyping = useIsTyping();
  // The rings come before the face, so they are painted behind it. The hint waits for a working
  // connection; until then the status line is the only thing said about the voice.
  return (
    <View style={styles.stage}>
      <View style={[styles.place, isTyping && styles.alone]}>
        <SpeakingRings size={s(FACE)} isSpeaking={voice.isSpeaking} />
        <View style={styles.face}>
          <MaskedFace size={s(FACE)} />
          <View style={styles.heart}>
            <Icon name="heart" size={s(26)} />
          </View>
        </View>
      </View>
      {!isTyping && (
        <>
          <Text accessibilityRole="header" style={styles.title}>
            {t('behindTheVeil')}
          </Text>
          <VoiceStatus voice={voice} />
          {voice.connected && !voice.error && <Text style={styles.hint}>{t('mysterySub')}</Text>}
        </>
      )}
    </View>
  );
}

/**
 * Turns the voice state into one coloured dot and one text. The error itself isn't shown: it is a
 * code such as 'mic_permission_denied', and all errors share the same text.
 */
function VoiceStatus({ voice: { connected, error, isSpeaking } }: { voice: DateVoiceState }) {
  const { t } = useTranslation();
  const { scale } = useScale();
  const styles = stylesFor(scale);
  // The order matters: an error comes with `connected: false`, so testing the connection first
  // would show a failure as connecting. A reconnect sets `connected` to false without an error and
  // gets the amber dot.
  const [color, text] = error
    ? ['#ff5c5c', t('voiceUnavailable')]
    : !connected
      ? ['#ffb020', t('voiceConnecting')]
      : [hues.green[400], isSpeaking ? 'Speaking • Voice is Live' : t('voiceActive')];
  // The dot and its glow use the same colour, so a new state needs only another pair above.
  return (
    <View style={styles.status}>
      <View style={[styles.dot, { backgroundColor: color, boxShadow: `0px 0px 8px ${color}` }]} />
      <Text style={styles.statusText}>{text}</Text>
    </View>
  );
}

/** The partner after the reveal. */
export function RevealedPartner({
  partner,
  isSpeaking,
}: {
  partner: DatePartner | null;
  isSpeaking: boolean;
}) {
  const { t } = useTranslation();
  const { scale, s } = useScale();
  const styles = stylesFor(scale);
  // With a null partner all four are undefined, and the fallbacks below apply. An empty name also
  // becomes 'Partner', because `||` is used there, while a level of 0 would stay 'Lv.0' because of
  // `??`.
  const { userId, name, avatar, level } = partner ?? {};
  const isTyping = useIsTyping();
  // The picture starts at 30% of its size and springs to full size.
  const appear = useSharedValue(0.3);
  // Runs once per mount, since the shared value stays the same; a partner who arrives later
  // doesn't start it again. With this stiffness and mass, a damping of about 22 (twice the root of
  // 120) would stop any swinging. At 9, the picture grows a little beyond its size before it
  // settles.
  useEffect(() => appear.set(withSpring(1, { stiffness: 120, damping: 9, mass: 1 })), [appear]);
  // Reanimated applies the scale without rendering the component again. Only the picture is inside
  // this style; the rings keep their own size and movement.
  const appearing = useAnimatedStyle(() => ({ transform: [{ scale: appear.get() }] }));
  // The `!` holds because the picture is disabled without a `userId` and the profile button isn't
  // rendered. Any new caller has to check it as well. Encoding keeps an id with special characters
  // within one part of the path.
  const open = () => router.push(`/user/${encodeURIComponent(userId!)}`);
  // The banner is mounted again whenever the keyboard closes, so it fades in again after 250 ms,
  // while the picture's spring isn't repeated. The picture stays pressable during typing; the
  // profile button below, which leads to the same page, is hidden then.
  return (
    <View style={styles.stage}>
      {!isTyping && (
        <Animated.View entering={FadeIn.delay(250)} style={styles.banner}>
          <Icon name="sparkles" size={s(20)} color="#ffe082" />
          <Text style={styles.bannerText}>{t('mutualRevealNotice')}</Text>
        </Animated.View>
      )}
      <View style={[styles.place, isTyping && styles.alone]}>
        <SpeakingRings size={s(FACE)} isSpeaking={isSpeaking} />
        <Animated.View style={appearing}>
          <Pressable
            isPlain
            accessibilityRole={userId ? 'button' : undefined}
            accessibilityLabel={userId ? t('viewProfile') : undefined}
            disabled={!userId}
            onPress={open}
          >
            <LinearGradient colors={['#ffe082', '#ff5fae', hues.violet[500]]} style={styles.frame}>
              {avatar ? (
                <Avatar size={s(FACE - 14)} uri={avatar} label={name} userId={userId} animated={false} />
              ) : (
                <View style={styles.nobody}>
                  <Icon name="person" size={s(76)} color="#ffd0ea" />
                </View>
              )}
            </LinearGradient>
          </Pressable>
        </Animated.View>
      </View>
      {!isTyping && (
        <View style={styles.nameLine}>
          <Text accessibilityRole="header" numberOfLines={1} style={styles.name}>
            {name || 'Partner'}
          </Text>
          <Text style={styles.level}>{`Lv.${level ?? 1}`}</Text>
        </View>
      )}
      {userId && !isTyping && (
        <Pressable onPress={open} style={styles.profile}>
          <Icon name="person" size={s(19)} color="#ffd0ea" />
          <Text style={styles.profileText}>{t('viewProfile')}</Text>
        </Pressable>
      )}
    </View>
  );
}

/**
 * Line heights are multiples of the scaled font size, so they grow with it: a title of 34 gets
 * 47.6. The profile button's `minHeight` is deliberately left unscaled, so its touch area doesn't
 * shrink below 40 on a small scale. `overflow: 'hidden'` on the hint and the level clips a text's
 * background to its round corners.
 */
const stylesFor = perScale((s, font) =>
  StyleSheet.create({
    stage: { flex: 1, alignItems: 'center', justifyContent: 'center', paddingHorizontal: s(24) },
    place: {
      width: s(FACE),
      height: s(FACE),
      alignItems: 'center',
      justifyContent: 'center',
      marginBottom: s(30),
    },
    alone: { marginBottom: 0 },
    face: { borderRadius: s(FACE / 2), boxShadow: '0px 0px 46px rgba(255, 95, 174, 0.85)' },
    heart: {
      position: 'absolute',
      bottom: -s(8),
      alignSelf: 'center',
      width: s(50),
      height: s(50),
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: s(25),
      backgroundColor: '#f0328c',
      boxShadow: '0px 0px 20px rgba(255, 61, 149, 0.9)',
    },
    title: {
      fontFamily: fonts.displayExtraBold,
      fontSize: font(34),
      lineHeight: font(34) * 1.4,
      textAlign: 'center',
      color: hues.white,
      textShadowColor: 'rgba(255, 95, 174, 0.9)',
      textShadowRadius: 18,
    },
    status: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: s(9),
      maxWidth: '100%',
      marginTop: s(4),
      paddingHorizontal: s(16),
      paddingVertical: s(7),
      borderRadius: radii.pill,
      backgroundColor: 'rgba(14, 3, 32, 0.72)',
    },
    dot: { width: s(10), height: s(10), borderRadius: s(5) },
    statusText: { flexShrink: 1, fontSize: font(16), fontWeight: '700', color: hues.white },
    hint: {
      marginTop: s(14),
      maxWidth: s(400),
      paddingHorizontal: s(18),
      paddingVertical: s(10),
      overflow: 'hidden',
      borderRadius: s(18),
      backgroundColor: 'rgba(14, 3, 32, 0.55)',
      fontSize: font(16),
      lineHeight: font(16) * 1.4,
      textAlign: 'center',
      color: '#f6d9ea',
    },
    banner: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: s(8),
      marginBottom: s(46),
      paddingHorizontal: s(18),
      paddingVertical: s(9),
      borderRadius: radii.pill,
      borderWidth: 1,
      borderColor: 'rgba(255, 224, 130, 0.6)',
      backgroundColor: 'rgba(60, 8, 60, 0.85)',
      boxShadow: '0px 0px 24px rgba(255, 200, 77, 0.4)',
    },
    bannerText: { flexShrink: 1, fontSize: font(17), fontWeight: '800', color: hues.gold[200] },
    frame: {
      width: s(FACE),
      height: s(FACE),
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: s(FACE / 2),
      boxShadow: '0px 0px 46px rgba(255, 143, 199, 0.9)',
    },
    nobody: {
      width: s(FACE - 14),
      height: s(FACE - 14),
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: s(FACE / 2),
      backgroundColor: '#3a0f4e',
    },
    nameLine: { flexDirection: 'row', alignItems: 'center', gap: s(10), maxWidth: '100%' },
    name: {
      flexShrink: 1,
      fontFamily: fonts.displayExtraBold,
      fontSize: font(32),
      lineHeight: font(32) * 1.4,
      color: hues.white,
      textShadowColor: 'rgba(20, 4, 40, 0.9)',
      textShadowRadius: 10,
    },
    level: {
      paddingHorizontal: s(11),
      overflow: 'hidden',
      borderRadius: s(13),
      backgroundColor: '#f0328c',
      fontSize: font(16),
      lineHeight: font(16) * 1.6,
      fontWeight: '800',
      color: hues.white,
    },
    profile: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: s(8),
      minHeight: 40,
      marginTop: s(8),
      paddingHorizontal: s(20),
      borderRadius: radii.pill,
      borderWidth: 1,
      borderColor: 'rgba(255, 208, 234, 0.5)',
      backgroundColor: 'rgba(14, 3, 32, 0.65)',
    },
    profileText: { fontSize: font(17), fontWeight: '700', color: '#ffd0ea' },
  }),
);
