import { Pressable, StyleSheet, View } from 'react-native';
import { Text } from '@/ui/text';
import { fonts } from '@/ui/theme';
import type { MatchView } from './use-table-match-session';

const GAMES: Record<string, string> = {
  ludo: 'Ludo',
  viru: 'Viru',
  carrom: 'Carrom',
  pool: '8-ball Pool',
  'teen-patti': 'Teen Patti',
  'who-is-the-spy': 'Who Is the Spy',
  'guess-my-drawing': 'Guess My Drawing',
};

interface OtherTableProps {
  session: Pick<MatchView<unknown>, 'activeElsewhere' | 'busy'> & {
    forfeit: (other: NonNullable<MatchView<unknown>['activeElsewhere']>) => void;
  };
}

/** Nobody plays at two tables: offers to give up the other one. */
export function OtherTable({ session: { activeElsewhere, busy, forfeit } }: OtherTableProps) {
  if (!activeElsewhere) return null;
  return (
    <View style={styles.notice}>
      <Text style={styles.text}>
        {`You are still at a ${GAMES[activeElsewhere.gameType] ?? 'game'} table.`}
      </Text>
      <Pressable
        accessibilityRole="button"
        disabled={busy !== null}
        hitSlop={6}
        onPress={() => forfeit(activeElsewhere)}
        style={[styles.button, busy !== null && styles.busy]}
      >
        <Text style={styles.buttonText}>Give it up</Text>
      </Pressable>
    </View>
  );
}

/** What went wrong at the table, over the game and without taking its touches. */
export const GameNotice = ({ text }: { text: string | null | undefined }) =>
  text ? (
    <Text accessibilityLiveRegion="assertive" numberOfLines={2} style={styles.error}>
      {text}
    </Text>
  ) : null;

const styles = StyleSheet.create({
  error: {
    position: 'absolute',
    top: 52,
    left: 16,
    right: 16,
    zIndex: 950,
    pointerEvents: 'none',
    paddingHorizontal: 14,
    paddingVertical: 9,
    borderRadius: 14,
    overflow: 'hidden',
    backgroundColor: '#8E1230',
    fontSize: 13,
    lineHeight: 18,
    fontWeight: '700',
    color: '#FFFFFF',
    textAlign: 'center',
  },
  notice: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    marginHorizontal: 12,
    marginTop: 6,
    paddingHorizontal: 14,
    paddingVertical: 8,
    borderRadius: 14,
    borderWidth: 1,
    borderColor: 'rgba(255, 214, 107, 0.5)',
    backgroundColor: 'rgba(60, 30, 8, 0.9)',
  },
  text: { flex: 1, fontSize: 13, lineHeight: 18, fontWeight: '600', color: '#FFE7B0' },
  button: { paddingHorizontal: 13, paddingVertical: 6, borderRadius: 14, backgroundColor: '#B3163A' },
  busy: { opacity: 0.5 },
  buttonText: { fontFamily: fonts.displayBold, fontSize: 13, lineHeight: 18, color: '#FFFFFF' },
});
