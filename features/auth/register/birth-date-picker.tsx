import { LinearGradient } from 'expo-linear-gradient';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { tick } from '@/lib/platform/haptics';
import { MIN_AGE } from '@/lib/time/date-of-birth';
import { twoDigits } from '@/lib/time/duration';
import { serverNow } from '@/lib/time/server-clock';
import { ZefaGoldButton } from '@/ui/gold-button';
import { Pressable } from '@/ui/pressable';
import { CloseButton } from '@/ui/primitives/close-button';
import { SafeModal } from '@/ui/safe-modal';
import { Text } from '@/ui/text';
import { colors, fonts, ZefaTokens } from '@/ui/theme';

const MONTHS = ['Jan', 'Feb', 'Mar', 'Apr', 'May', 'Jun', 'Jul', 'Aug', 'Sep', 'Oct', 'Nov', 'Dec'];
const OLDEST_OFFERED = 80;

type Tab = 'year' | 'month' | 'day';

const daysIn = (year: number, month: number) => new Date(year, month, 0).getDate();

function partsOf(date: string): Record<Tab, number> {
  const [year, month, day] = /^\d{4}-\d{2}-\d{2}$/.test(date) ? date.split('-').map(Number) : [];
  return { year: year || 2000, month: month || 1, day: day || 1 };
}

interface Props {
  date: string;
  /** Gets "YYYY-MM-DD". The date may not exist, such as 30 February. */
  onConfirm: (date: string) => void;
  onClose: () => void;
}

/** Lets the user select year, month and day, one after the other. */
export function BirthDatePicker({ date, onConfirm, onClose }: Props) {
  const { t } = useTranslation('auth');
  const { height } = useWindowDimensions();
  const [choice, setChoice] = useState(() => partsOf(date));
  const [tab, setTab] = useState<Tab>('year');
  const [thisYear] = useState(() => new Date(serverNow()).getFullYear());

  const pick = (value: number) => {
    tick();
    setChoice({ ...choice, [tab]: value });
    if (tab !== 'day') setTab(tab === 'year' ? 'month' : 'day');
  };
  const confirm = () => {
    onConfirm(`${choice.year}-${twoDigits(choice.month)}-${twoDigits(choice.day)}`);
    onClose();
  };

  const offered = {
    year: Array.from({ length: OLDEST_OFFERED - MIN_AGE + 1 }, (_, index) => thisYear - MIN_AGE - index),
    month: MONTHS.map((_, index) => index + 1),
    day: Array.from({ length: daysIn(choice.year, choice.month) }, (_, index) => index + 1),
  }[tab];
  const textOf = (part: Tab, value: number) => (part === 'month' ? MONTHS[value - 1] : String(value));

  return (
    <SafeModal visible transparent statusBarTranslucent animationType="fade" onRequestClose={onClose} safeTop>
      <View style={styles.overlay}>
        <LinearGradient colors={['#2c1352', '#170a30']} style={[styles.card, { maxHeight: height * 0.92 }]}>
          <CloseButton onPress={onClose} style={styles.close} />
          <Text accessibilityRole="header" style={styles.title}>
            {t('whenWereYouBorn')}
          </Text>
          <Text style={styles.explanation}>{t('tavrioIsAnAdultAudioentertainmentPlatform')}</Text>

          <View accessibilityRole="tablist" style={styles.tabs}>
            {(['year', 'month', 'day'] as const).map((part) => (
              <Pressable
                key={part}
                accessibilityRole="tab"
                accessibilityState={{ selected: part === tab }}
                aria-selected={part === tab}
                onPress={() => setTab(part)}
                style={[styles.tab, part === tab && styles.tabActive]}
              >
                <Text style={[styles.tabLabel, part === tab && styles.gold]}>{t(part)}</Text>
                <Text style={[styles.tabValue, part === tab && styles.gold]}>
                  {textOf(part, choice[part])}
                </Text>
              </Pressable>
            ))}
          </View>

          <ScrollView key={tab} style={styles.scroll} contentContainerStyle={styles.grid}>
            {offered.map((value) => {
              const isChosen = value === choice[tab];
              return (
                <Pressable
                  key={value}
                  accessibilityState={{ selected: isChosen }}
                  onPress={() => pick(value)}
                  style={[styles.cell, cellWidths[tab], isChosen && styles.cellChosen]}
                >
                  <Text style={[styles.cellText, isChosen && styles.cellTextChosen]}>
                    {textOf(tab, value)}
                  </Text>
                </Pressable>
              );
            })}
          </ScrollView>
          <ZefaGoldButton title={t('confirmDateOfBirth')} onPress={confirm} style={styles.confirm} />
        </LinearGradient>
      </View>
    </SafeModal>
  );
}

const styles = StyleSheet.create({
  overlay: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    padding: 16,
    backgroundColor: 'rgba(8, 3, 20, 0.78)',
  },
  card: {
    width: '100%',
    maxWidth: 380,
    padding: 20,
    borderRadius: 26,
    borderWidth: 1,
    borderColor: ZefaTokens.colors.borderGold,
    boxShadow: '0px 20px 50px rgba(0, 0, 0, 0.6)',
  },
  close: {
    position: 'absolute',
    zIndex: 1,
    top: 14,
    end: 14,
  },
  title: {
    paddingHorizontal: 28,
    fontFamily: fonts.displayBold,
    fontSize: 20,
    lineHeight: 28,
    color: colors.text.primary,
    textAlign: 'center',
  },
  explanation: {
    marginTop: 6,
    fontSize: 12,
    lineHeight: 17,
    color: ZefaTokens.colors.textSecondary,
    textAlign: 'center',
  },
  tabs: { flexDirection: 'row', gap: 8, marginTop: 14 },
  tab: {
    flex: 1,
    alignItems: 'center',
    paddingVertical: 8,
    borderRadius: 14,
    borderWidth: 1,
    borderColor: ZefaTokens.colors.borderSubtle,
    backgroundColor: 'rgba(255, 255, 255, 0.05)',
  },
  tabActive: { borderColor: colors.accent.gold, backgroundColor: 'rgba(255, 200, 77, 0.12)' },
  tabLabel: { fontSize: 11, lineHeight: 16, color: ZefaTokens.colors.textMuted },
  tabValue: { fontSize: 17, lineHeight: 24, fontWeight: '700', color: colors.text.primary },
  gold: { color: colors.accent.gold },
  scroll: { height: 236, flexGrow: 0, flexShrink: 1, marginTop: 12 },
  grid: { flexDirection: 'row', flexWrap: 'wrap', rowGap: 6 },
  cell: { height: 42, alignItems: 'center', justifyContent: 'center', borderRadius: 12 },
  cellChosen: { backgroundColor: colors.accent.gold },
  cellText: { fontSize: 15, color: colors.text.primary, fontVariant: ['tabular-nums'] },
  cellTextChosen: { fontWeight: '800', color: '#1d0b36' },
  confirm: { marginTop: 14 },
});

const cellWidths = StyleSheet.create({
  year: { width: '25%' },
  month: { width: `${100 / 3}%` },
  day: { width: `${100 / 7}%` },
});
