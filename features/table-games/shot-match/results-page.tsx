/*
 * Lays out a scrollable area for the content passed in, with a fixed button below it and a close
 * button floating above. It keeps no state: the caller supplies the content and both callbacks.
 */
import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Confetti } from '@/ui/confetti';
import { ZefaGoldButton } from '@/ui/gold-button';
import { CrossButton } from '../looks/cross-button';

interface ResultsPageProps {
  hasWon: boolean;
  /** Title of the button at the bottom. */
  title: string;
  onNewTable: () => void;
  /**
   * Called only by the cross, right after `onNewTable`.
   */
  onClose: () => void;
  children: ReactNode;
}

/** The page after a match. Both buttons stay visible and discard the result. */
export const ResultsPage = ({ hasWon, title, onNewTable, onClose, children }: ResultsPageProps) => (
  <View style={styles.fill}>
    <ScrollView contentContainerStyle={styles.page} showsVerticalScrollIndicator={false}>
      {children}
    </ScrollView>
    <View style={styles.foot}>
      <ZefaGoldButton size="lg" title={title} onPress={onNewTable} />
    </View>
    {hasWon && <Confetti />}
    <View style={styles.close}>
      <CrossButton
        onPress={() => {
          // Runs first, so the result is already discarded when the page closes.
          onNewTable();
          onClose();
        }}
      />
    </View>
  </View>
);

/**
 * `flexGrow` centres short content, while longer content can still grow and scroll.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  page: { flexGrow: 1, justifyContent: 'center', padding: 18, gap: 10 },
  foot: { paddingHorizontal: 18, paddingTop: 4, paddingBottom: 12 },
  close: { position: 'absolute', top: 8, end: 14 },
});
