import type { ReactNode } from 'react';
import { ActivityIndicator, type DimensionValue, StyleSheet, View } from 'react-native';
import { EmptyState } from '@/ui/primitives/empty-state';
import { type Load, Loaded } from '@/ui/primitives/loaded';
import { RoomSheet } from '@/ui/sheets/room-sheet';
import { colors } from '@/ui/theme';

interface ChatSheetProps {
  title: string;
  onClose: () => void;
  height: DimensionValue;
  minHeight: number;
  children: ReactNode;
}

/** The frame that the sheets of a chat share. */
export const ChatSheet = ({ minHeight, ...props }: ChatSheetProps) => (
  <RoomSheet visible backdropColor="rgba(0, 0, 0, 0.5)" style={{ minHeight }} {...props} />
);

interface ListStateProps {
  /** The queries that load the list. Leave them out if it is already there. */
  of?: readonly Load[];
  icon: string;
  text: string;
}

/** Replaces an empty list with a spinner, an error, or a text that nothing was found. */
export const ListState = ({ of = [], icon, text }: ListStateProps) => (
  <View style={styles.state}>
    <Loaded of={of}>
      <EmptyState icon={icon} title={text} />
    </Loaded>
  </View>
);

/** Shown below a list while its next page loads. */
export const MoreSpinner = () => <ActivityIndicator color={colors.accent.gold} style={styles.more} />;

const styles = StyleSheet.create({
  state: { flex: 1, justifyContent: 'center', paddingVertical: 24 },
  more: { paddingVertical: 14 },
});
