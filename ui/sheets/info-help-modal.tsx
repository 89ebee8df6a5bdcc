import { LinearGradient } from 'expo-linear-gradient';
import { useTranslation } from 'react-i18next';
import { type DimensionValue, ScrollView, StyleSheet, View } from 'react-native';
import { Backdrop } from '../backdrop';
import { ZefaGoldButton } from '../gold-button';
import { Icon, type IconName } from '../icon';
import { SHEET_BACKDROP } from '../modal-rules';
import { CloseButton } from '../primitives/close-button';
import { SafeModal } from '../safe-modal';
import { Text } from '../text';
import { colors, fonts, ZefaTokens } from '../theme';

export interface HelpSection {
  /** Without one the section shows its number. */
  icon?: IconName;
  iconColor?: string;
  title: string;
  description?: string;
  points?: readonly string[];
}

interface InfoHelpModalProps {
  visible: boolean;
  /** Called by every way of closing; the caller takes the sheet away. */
  onClose: () => void;
  title: string;
  subtitle?: string;
  sections?: readonly HelpSection[];
  maxHeight?: DimensionValue;
}

/** The sheet that explains: rules, guides, licences. */
export function InfoHelpModal({
  visible,
  onClose,
  title,
  subtitle,
  sections = [],
  maxHeight = '88%',
}: InfoHelpModalProps) {
  const { t } = useTranslation('common');
  if (!visible) return null;
  return (
    <SafeModal visible transparent statusBarTranslucent animationType="slide" onRequestClose={onClose}>
      <View style={styles.screen}>
        <Backdrop accessibilityLabel="Close help dialog" onPress={onClose} style={styles.backdrop} />
        <LinearGradient colors={['#2f1459', '#150a2c']} style={[styles.sheet, { maxHeight }]}>
          <View style={styles.handle} />
          <View style={styles.header}>
            <View style={styles.titles}>
              <Text accessibilityRole="header" numberOfLines={1} style={styles.title}>
                {title}
              </Text>
              {subtitle ? <Text style={styles.subtitle}>{subtitle}</Text> : null}
            </View>
            <CloseButton accessibilityLabel={t('close')} onPress={onClose} />
          </View>
          <ScrollView style={styles.scroll} contentContainerStyle={styles.body}>
            {sections.map((section, index) => (
              <Section key={section.title} section={section} number={index + 1} />
            ))}
            <ZefaGoldButton title={t('gotIt', 'Got it')} onPress={onClose} />
          </ScrollView>
        </LinearGradient>
      </View>
    </SafeModal>
  );
}

function Section({ section, number }: { section: HelpSection; number: number }) {
  const { icon, iconColor = '#FFFFFF', title, description, points = [] } = section;
  return (
    <View style={styles.card}>
      <View style={styles.cardHeader}>
        <View style={styles.marker}>
          {icon ? (
            <Icon name={icon} size={16} color={iconColor} />
          ) : (
            <Text style={styles.number}>{number}</Text>
          )}
        </View>
        <Text style={styles.cardTitle}>{title}</Text>
      </View>
      {description ? <Text style={styles.text}>{description}</Text> : null}
      {points.map((point) => (
        <View key={point} style={styles.point}>
          <Icon name="chevron-forward" size={14} color={colors.accent.gold} style={styles.pointMark} />
          <Text style={[styles.text, styles.pointText]}>{point}</Text>
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, justifyContent: 'flex-end' },
  backdrop: { backgroundColor: SHEET_BACKDROP },
  sheet: {
    width: '100%',
    borderTopLeftRadius: 26,
    borderTopRightRadius: 26,
    borderTopWidth: 1,
    borderColor: ZefaTokens.colors.borderGold,
    overflow: 'hidden',
  },
  handle: {
    alignSelf: 'center',
    width: 40,
    height: 4,
    marginTop: 8,
    borderRadius: 2,
    backgroundColor: 'rgba(255, 255, 255, 0.22)',
  },
  header: { flexDirection: 'row', alignItems: 'flex-start', gap: 12, padding: 16, paddingBottom: 8 },
  titles: { flex: 1 },
  title: { fontFamily: fonts.displayBold, fontSize: 19, lineHeight: 26, color: colors.accent.gold },
  subtitle: { fontSize: 13, lineHeight: 18, color: ZefaTokens.colors.textSecondary },
  scroll: { flexShrink: 1 },
  body: { gap: 12, paddingHorizontal: 16, paddingTop: 8, paddingBottom: 28 },
  card: {
    gap: 8,
    padding: 14,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: ZefaTokens.colors.borderSubtle,
    backgroundColor: 'rgba(255, 255, 255, 0.05)',
  },
  cardHeader: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  marker: {
    width: 28,
    height: 28,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 14,
    backgroundColor: 'rgba(139, 92, 246, 0.35)',
  },
  number: { fontSize: 13, fontWeight: '800', color: '#FFFFFF' },
  cardTitle: { flex: 1, fontSize: 15, fontWeight: '700', color: '#FFFFFF' },
  text: { fontSize: 13, lineHeight: 19, color: ZefaTokens.colors.textSecondary },
  point: { flexDirection: 'row', gap: 6 },
  pointMark: { marginTop: 3 },
  pointText: { flex: 1 },
});
