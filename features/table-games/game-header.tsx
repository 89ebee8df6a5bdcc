import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Pressable } from '@/ui/pressable';
import { CloseButton } from '@/ui/primitives/close-button';
import { InfoIconButton } from '@/ui/sheets/info-icon-button';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';
import { useMatchDialog } from './table-notices';

interface GameHeaderProps {
  title: string;
  titleColor?: string;
  matchId: string;
  /** Colour of the table's number. */
  numberColor?: string;
  /** One or two lines below the title. */
  detail?: string | null;
  /** Label of the button that opens the rules. */
  infoLabel: string;
  onInfo: () => void;
  /** Undefined for spectators and after the match. Then, a dialog that it has opened closes, too. */
  onLeave?: () => void;
  onClose: () => void;
  /** Shown between the buttons for rules and leaving. */
  children?: ReactNode;
}

/** The header of a running match. Closing only hides the match, leaving gives it up. */
export const GameHeader = ({
  title,
  titleColor = hues.white,
  matchId,
  numberColor = hues.amber[300],
  detail,
  infoLabel,
  onInfo,
  onLeave,
  onClose,
  children,
}: GameHeaderProps) => (
  <View style={styles.header}>
    <View style={styles.names}>
      <View style={styles.line}>
        <Text
          accessibilityRole="header"
          numberOfLines={1}
          adjustsFontSizeToFit
          maxFontSizeMultiplier={1.3}
          style={[styles.title, styles.shrink, { color: titleColor }]}
        >
          {title}
        </Text>
        {/* The number must not be cut off: it identifies the table. */}
        <Text maxFontSizeMultiplier={1.3} style={[styles.title, { color: numberColor }]}>
          {`#${matchId.slice(-4)}`}
        </Text>
      </View>
      {!!detail && (
        <Text numberOfLines={2} adjustsFontSizeToFit maxFontSizeMultiplier={1.1} style={styles.detail}>
          {detail}
        </Text>
      )}
    </View>
    <InfoIconButton variant="subtle" size={18} accessibilityLabel={infoLabel} onPress={onInfo} />
    {children}
    {onLeave && <LeaveButton onPress={onLeave} />}
    <CloseButton onPress={onClose} />
  </View>
);

function LeaveButton({ onPress }: { onPress: () => void }) {
  const ask = useMatchDialog(true);
  return (
    <Pressable hitSlop={8} onPress={() => ask(onPress)} style={styles.leave}>
      <Text numberOfLines={1} style={styles.leaveText}>
        LEAVE
      </Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  header: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 8, paddingHorizontal: 12 },
  names: { flex: 1 },
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 6 },
  shrink: { flexShrink: 1 },
  title: { fontFamily: fonts.displayExtraBold, fontSize: 16, lineHeight: 21 },
  detail: { fontSize: 11, lineHeight: 15, fontWeight: '700', color: hues.amber[400] },
  leave: {
    height: 32,
    justifyContent: 'center',
    paddingHorizontal: 13,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: 'rgba(255, 140, 160, 0.7)',
    backgroundColor: 'rgba(190, 24, 60, 0.5)',
  },
  leaveText: { fontFamily: fonts.displayBold, fontSize: 12, lineHeight: 17, color: hues.white },
});
