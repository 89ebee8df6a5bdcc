import { useEffect } from 'react';
import { useTranslation } from 'react-i18next';
import { ScrollView, StyleSheet, View } from 'react-native';
import { noiseCancellation } from '@/modules/tavrio-music-mixer';
import { Icon } from '@/ui/icon';
import { RoomSheet } from '@/ui/sheets/room-sheet';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { SwitchCard } from '../menu/switch-card';
import { useNoiseCancellationStore } from '../noise-cancellation.store';
import { PhoneLimit } from '../phone-limit';

const GREEN = hues.emerald[500];
const GREY = hues.slate[400];

/** Returns the setting, and applies each change of it to the phone's sound processor. */
export function useNoiseCancellation() {
  const store = useNoiseCancellationStore();
  const { isSuperEnabled } = store;
  useEffect(() => {
    noiseCancellation.attach();
    noiseCancellation.setSuperEnabled(isSuperEnabled);
  }, [isSuperEnabled]);
  return store;
}

interface NoiseCancellationSheetProps {
  visible: boolean;
  onClose: () => void;
}

export function NoiseCancellationSheet({ visible, onClose }: NoiseCancellationSheetProps) {
  const { t } = useTranslation('rooms');
  const { isSuperEnabled, toggleSuper } = useNoiseCancellation();
  if (!visible) return null;
  return (
    <RoomSheet
      visible
      title={t('noiseCancellationTitle')}
      subtitle={t('noiseCancellationSubtitle')}
      maxHeight="86%"
      onClose={onClose}
    >
      <ScrollView contentContainerStyle={styles.body}>
        <PhoneLimit of="noiseCancellation" />
        <SwitchCard
          title={t(isSuperEnabled ? 'noiseCancellationSuperActive' : 'noiseCancellationStandardActive')}
          hint={t(isSuperEnabled ? 'noiseCancellationSuperHint' : 'noiseCancellationStandardHint')}
          label={t('noiseCancellationTitle')}
          tint={GREEN}
          value={isSuperEnabled}
          onChange={toggleSuper}
        />
        <Text style={styles.heading}>{t('noiseCancellationModes')}</Text>
        <ModeCard
          icon="shield-checkmark"
          tint={GREEN}
          isActive={isSuperEnabled}
          title={t('noiseCancellationSuperMode')}
          line={t('noiseCancellationSuperDesc')}
        />
        <ModeCard
          icon="mic-outline"
          tint={GREY}
          isActive={!isSuperEnabled}
          title={t('noiseCancellationStandardMode')}
          line={t('noiseCancellationStandardDesc')}
        />
      </ScrollView>
    </RoomSheet>
  );
}

interface ModeCardProps {
  icon: 'shield-checkmark' | 'mic-outline';
  tint: string;
  isActive: boolean;
  title: string;
  line: string;
}

const ModeCard = ({ icon, tint, isActive, title, line }: ModeCardProps) => (
  <View style={[styles.card, isActive && styles.active]}>
    <View style={[styles.disc, { backgroundColor: `${tint}30` }]}>
      <Icon name={icon} size={22} color={tint} />
    </View>
    <View style={styles.texts}>
      <View style={styles.titleRow}>
        <Text style={styles.title}>{title}</Text>
        {isActive && (
          <View style={[styles.pill, { backgroundColor: `${tint}30`, borderColor: `${tint}80` }]}>
            <Text style={[styles.pillText, { color: tint }]}>ACTIVE</Text>
          </View>
        )}
      </View>
      <Text style={styles.line}>{line}</Text>
    </View>
  </View>
);

const styles = StyleSheet.create({
  body: { padding: 16, gap: 12 },
  heading: { fontSize: 14, lineHeight: 20, fontWeight: '800', color: hues.white },
  card: {
    flexDirection: 'row',
    gap: 12,
    padding: 14,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.09)',
    backgroundColor: 'rgba(255, 255, 255, 0.04)',
  },
  active: { borderColor: 'rgba(16, 185, 129, 0.6)', backgroundColor: 'rgba(16, 185, 129, 0.1)' },
  disc: { width: 42, height: 42, alignItems: 'center', justifyContent: 'center', borderRadius: 14 },
  texts: { flex: 1, gap: 4 },
  titleRow: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 8 },
  title: { flexShrink: 1, fontSize: 14, lineHeight: 20, fontWeight: '700', color: hues.white },
  pill: { paddingHorizontal: 8, borderRadius: 999, borderWidth: 1 },
  pillText: { fontSize: 10, lineHeight: 16, fontWeight: '800' },
  line: { fontSize: 12, lineHeight: 18, color: '#b3a8cf' },
});
