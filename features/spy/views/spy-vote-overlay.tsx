import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import Animated, { FadeInUp } from 'react-native-reanimated';
import { tapHeavily } from '@/lib/platform/haptics';
import { Icon } from '@/ui/icon';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';
import { ActionButton, Panel } from './panel';

interface SpyVoteOverlayProps {
  isRevote?: boolean;
  selectedTargetName?: string;
  hasVoted: boolean;
  /** The user was eliminated, or is only watching. */
  isLookingOn?: boolean;
  /** The number of votes so far. */
  votes?: number;
  onConfirmVote: () => void;
}

/** The secret vote. Players select a suspect on the table. */
export function SpyVoteOverlay({
  isRevote = false,
  selectedTargetName,
  hasVoted,
  isLookingOn = false,
  votes = 0,
  onConfirmVote,
}: SpyVoteOverlayProps) {
  const { t } = useTranslation('games');
  const color = isRevote ? hues.amber[500] : hues.red[400];
  const line = isLookingOn
    ? t('spy.othersVote')
    : hasVoted
      ? 'Your vote is sealed. Waiting for others...'
      : selectedTargetName
        ? `Ready to accuse ${selectedTargetName}?`
        : 'Tap a suspect on the table to accuse them';
  return (
    <Panel style={styles.panel}>
      <View style={styles.head}>
        <Icon name="finger-print" size={22} color={color} />
        <Text accessibilityRole="header" style={[styles.title, { color }]}>
          {isRevote ? 'TIE RE-VOTE (15s)' : 'SECRET VOTE (20s)'}
        </Text>
        <Ballots count={votes} />
      </View>
      <Text accessibilityLiveRegion="polite" style={styles.line}>
        {line}
      </Text>
      {hasVoted ? (
        <View style={styles.sealed}>
          <Icon name="checkmark" size={16} />
          <Text style={styles.sealedText}>VOTE SUBMITTED</Text>
        </View>
      ) : (
        !!selectedTargetName && (
          <ActionButton
            title={`CONFIRM VOTE FOR ${selectedTargetName.toUpperCase()}`}
            color={hues.red[600]}
            onPress={() => {
              tapHeavily();
              onConfirmVote();
            }}
          />
        )
      )}
    </Panel>
  );
}

const LEAN = [-9, 7, -4, 12, -13, 3, 10, -7];

/** One ballot on the pile for each vote. */
const Ballots = ({ count }: { count: number }) => (
  <View accessible accessibilityLabel={`${count} votes`} style={styles.heap}>
    {Array.from({ length: count }, (_, i) => (
      <Animated.View
        key={i}
        entering={FadeInUp.springify().dampingRatio(0.55)}
        style={[styles.place, { right: (i % 4) * 13, bottom: Math.floor(i / 4) * 9 + (i % 2) * 3 }]}
      >
        <View style={[styles.ballot, { transform: [{ rotate: `${LEAN[i % LEAN.length]}deg` }] }]}>
          <View style={styles.wax} />
        </View>
      </Animated.View>
    ))}
  </View>
);

const styles = StyleSheet.create({
  panel: { borderColor: hues.amber[500] },
  head: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  title: { flex: 1, fontFamily: fonts.displayExtraBold, fontSize: 17, lineHeight: 24 },
  heap: { width: 74, height: 34 },
  place: { position: 'absolute' },
  ballot: {
    width: 30,
    height: 20,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 3,
    borderWidth: 1,
    borderColor: '#C9A86A',
    backgroundColor: '#F5E7C6',
    boxShadow: '0px 2px 4px rgba(0, 0, 0, 0.5)',
  },
  wax: { width: 9, height: 9, borderRadius: 5, backgroundColor: '#B91C1C' },
  line: { fontSize: 14, lineHeight: 20, fontWeight: '700', color: hues.slate[200] },
  sealed: {
    alignSelf: 'center',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 16,
    paddingVertical: 7,
    borderRadius: 17,
    backgroundColor: hues.emerald[600],
  },
  sealedText: { fontSize: 13, lineHeight: 19, fontWeight: '900', color: hues.white },
});
