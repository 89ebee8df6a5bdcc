/*
 * Lays a card of fixed rules over its parent and dims what lies behind. The cross and the button
 * at the bottom both call `onClose`; the component holds no open state, so the parent shows and
 * hides it by mounting it. Only the rules scroll, between a header and a button that stay in
 * place.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { formatNumber } from '@/lib/formatters';
import { SETUP_GOLD } from '@/shared/room-quests';
import { ZefaGoldButton } from '@/ui/gold-button';
import { Icon } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';
import { useReadFirst } from '@/ui/use-read-first';

/**
 * Each row is emoji, lead and text, in that order. The lead is also the React key, so no two rows
 * may share one. The gold total follows `SETUP_GOLD`, but the 7 tasks, the 5 and 10 minutes and
 * the 3 followers are written into the texts and must be edited by hand when the tasks change.
 */
const RULES = [
  [
    '🎯',
    'One-Time Host Tasks:',
    'Special starter quests designed for voice room hosts to configure their room and kickstart their live community.',
  ],
  [
    '🪙',
    `${formatNumber(SETUP_GOLD)} Total Gold Coins:`,
    'Claim guaranteed gold coin rewards for each completed milestone directly to your wallet.',
  ],
  [
    '🎨',
    'Exclusive Room Theme:',
    'Completing all 7 setup tasks unlocks the sparkling "Golden Stage Spotlight" theme for 3 days.',
  ],
  [
    '🎙️',
    'Host on Mic:',
    'Speak on the host mic in your room for 5 and 10 minutes to finish the mic duration quests.',
  ],
  [
    '👥',
    'Followers Goal:',
    'Have at least 3 followers enter your room to complete the final community milestone.',
  ],
  ['👑', 'Claim Eligibility:', 'Rewards can be claimed once per room by the room owner.'],
];

export function NewbieRules({ onClose }: { onClose: () => void }) {
  // Read from the hook rather than once at load, so the card's limit follows a rotation: a window
  // of 700 points allows a card of 560.
  const { height } = useWindowDimensions();
  // The ref must stay on the heading, as it is the hook's only link to that text.
  const heading = useReadFirst();
  return (
    <View accessibilityViewIsModal style={[StyleSheet.absoluteFill, styles.place]}>
      <LinearGradient colors={['#3b0f7e', '#1c0a3d']} style={[styles.card, { maxHeight: height * 0.8 }]}>
        <View style={styles.header}>
          <Text ref={heading} accessibilityRole="header" style={styles.title}>
            Newbie Tasks Rules
          </Text>
          <Pressable accessibilityLabel="Close" hitSlop={12} onPress={onClose}>
            <Icon name="close-circle" size={26} color={hues.lilac[200]} />
          </Pressable>
        </View>
        <ScrollView style={styles.scroll} contentContainerStyle={styles.rules}>
          {RULES.map(([emoji, lead, text]) => (
            <Text key={lead} style={styles.rule}>
              {`${emoji} `}
              <Text style={styles.lead}>{lead}</Text>
              {` ${text}`}
            </Text>
          ))}
        </ScrollView>
        <ZefaGoldButton title="Got it" onPress={onClose} />
      </LinearGradient>
    </View>
  );
}

/**
 * `flexShrink` makes the list give up height first once the card reaches its limit, which keeps
 * the button inside the card on small windows. On tall ones, the list stops at 340 points.
 */
const styles = StyleSheet.create({
  place: {
    zIndex: 20,
    alignItems: 'center',
    justifyContent: 'center',
    padding: 20,
    backgroundColor: 'rgba(0, 0, 0, 0.8)',
  },
  card: {
    width: '100%',
    maxWidth: 360,
    gap: 12,
    padding: 18,
    borderRadius: 24,
    borderWidth: 1.5,
    borderColor: 'rgba(251, 191, 36, 0.5)',
  },
  header: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  title: { flex: 1, fontFamily: fonts.displayBold, fontSize: 19, lineHeight: 27, color: hues.gold[300] },
  scroll: { flexShrink: 1, maxHeight: 340 },
  rules: { gap: 10 },
  rule: { fontSize: 13.5, lineHeight: 20, color: hues.lilac[100] },
  lead: { fontWeight: '800', color: hues.white },
});
