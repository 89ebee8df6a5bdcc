// Previews a cosmetic on the viewer's own picture and name, before it is bought, equipped or earned.
import { memo } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { ZefaGoldButton } from '@/ui/gold-button';
import { CloseButton } from '@/ui/primitives/close-button';
import { CenterModal } from '@/ui/sheets/center-modal';
import { PremiumCard } from '@/ui/sheets/premium-card';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';
import type { CosmeticPreviewItem, Viewer } from './preview/item';
import { stageOf } from './preview/stages';
import { SIDE_MARGIN, styles as shared } from './preview/styles';

export type { CosmeticPreviewItem } from './preview/item';

interface CosmeticPreviewModalProps extends Partial<Viewer> {
  visible: boolean;
  onClose: () => void;
  item?: CosmeticPreviewItem | null;
  actionLabel?: string;
  /** Called by the button below the preview, which locked items don't have. The preview stays open afterwards. */
  onAction?: () => void;
}

export const CosmeticPreviewModal = memo(function CosmeticPreviewModal({
  visible,
  onClose,
  item,
  avatarUrl,
  displayName = 'You',
  actionLabel,
  onAction,
}: CosmeticPreviewModalProps) {
  if (!visible || !item) return null;
  const Stage = stageOf(item.type);
  return (
    <CenterModal visible onClose={onClose} maxWidth={360} backdropColor="rgba(0, 0, 0, 0.85)">
      <PremiumCard variant="purple" accentHighlight style={styles.frame}>
        <View style={styles.header}>
          <View style={styles.titles}>
            <Text style={styles.type}>{item.type.toUpperCase()}</Text>
            <Text accessibilityRole="header" style={styles.title}>
              {item.title}
            </Text>
          </View>
          <CloseButton onPress={onClose} />
        </View>
        <ScrollView style={styles.scroll} contentContainerStyle={styles.stage}>
          <Stage key={item.assetUrl} item={item} viewer={{ avatarUrl, displayName }} />
        </ScrollView>
        <Text style={[shared.note, styles.hint]}>
          {item.description || 'Live preview with continuous animation'}
        </Text>
        {onAction && !item.isLocked && (
          <ZefaGoldButton title={actionLabel || 'Open'} onPress={onAction} style={styles.action} />
        )}
      </PremiumCard>
    </CenterModal>
  );
});

const styles = StyleSheet.create({
  frame: { width: '100%' },
  header: { flexDirection: 'row', alignItems: 'flex-start', gap: 12, padding: 18, paddingBottom: 6 },
  titles: { flex: 1 },
  type: { color: hues.gold[500], fontSize: 11, fontWeight: '800', letterSpacing: 1 },
  title: { color: hues.white, fontFamily: fonts.displaySemiBold, fontSize: 19, lineHeight: 27 },
  scroll: { flexGrow: 0, flexShrink: 1 },
  stage: {
    minHeight: 180,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: SIDE_MARGIN,
    paddingVertical: 12,
  },
  hint: { paddingHorizontal: 18, paddingTop: 6, paddingBottom: 18 },
  action: { marginHorizontal: 18, marginBottom: 18 },
});
