// The frame of the sheets for converting balances.

import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, TextInput, View } from 'react-native';
import { formatKnown, formatNumber } from '@/lib/formatters';
import { AppModal, type AppModalProps } from '@/ui/app-modal';
import { CurrencyIcon } from '@/ui/currency-icon';
import { down, gradient } from '@/ui/identity/gradient';
import { Pressable } from '@/ui/pressable';
import { CloseButton } from '@/ui/primitives/close-button';
import { useBottomInset } from '@/ui/safe-insets';
import { SheetOverlay } from '@/ui/sheets/sheet-overlay';
import { Text } from '@/ui/text';
import { colors, fonts, hues, spacing } from '@/ui/theme';

/**
 * The type selects the icon and the title tone, and also decides whether OK closes the whole
 * sheet.
 */
export interface Notice {
  type: 'success' | 'error';
  title: string;
  message: string;
}

interface BalanceSheetProps extends Pick<AppModalProps, 'animationType' | 'backdropColor'> {
  currency: 'diamonds' | 'superDiamonds';
  accent: string;
  title: string;
  /**
   * Undefined means that the balance is not known, which differs from 0. It goes to `formatKnown`
   * instead of `formatNumber` for that reason.
   */
  available?: number;
  unit: string;
  notice: Notice | null;
  /**
   * Accepts just null: the sheet can clear a notice, but creating one is up to the owner, who
   * holds the state.
   */
  onNotice: (notice: null) => void;
  onClose: () => void;
  children: ReactNode;
}

/**
 * Has no `visible` property. The owner shows the sheet by mounting it and must unmount it in
 * response to `onClose`. The form comes in as `children`, while the header, the scrolling and the
 * notice are handled here.
 */
export function BalanceSheet(props: BalanceSheetProps) {
  const { currency, accent, title, available, unit, notice, onNotice, onClose, children } = props;
  // Slides in unless the owner chooses otherwise, as the diamond exchange does with `fade`.
  const { animationType = 'slide', backdropColor } = props;
  const bottom = useBottomInset(spacing.xl);
  // Clears the notice, then closes the sheet if it reported success. `notice` still has the value
  // of this render after `onNotice(null)`, so the test on the next line sees the notice that was
  // dismissed. After an error, the user returns to the form and can correct the amount.
  const dismissNotice = () => {
    onNotice(null);
    if (notice?.type === 'success') onClose();
  };
  // With `handled`, a first tap on a button in the form works while the keyboard is open, instead
  // of just hiding the keyboard. The notice is a sibling of the scroll view, so it does not scroll
  // away with the form.
  return (
    <AppModal
      visible
      animationType={animationType}
      backdropColor={backdropColor}
      onClose={onClose}
      safeTop
      contentStyle={styles.atBottom}
    >
      <View style={[styles.sheet, glow, { borderColor: accent, paddingBottom: bottom }]}>
        <View style={styles.header}>
          <CurrencyIcon type={currency} amount={available} size={24} />
          <View style={styles.titles}>
            <Text accessibilityRole="header" numberOfLines={1} style={styles.title}>
              {title}
            </Text>
            <Text numberOfLines={1} style={[styles.available, { color: accent }]}>
              {`Available: ${formatKnown(available)} ${unit}`}
            </Text>
          </View>
          <CloseButton onPress={onClose} />
        </View>
        <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.body}>
          {children}
        </ScrollView>
        {notice && (
          <SheetOverlay
            icon={notice.type === 'success' ? '✨' : '⚠️'}
            title={notice.title}
            titleTone={notice.type}
            text={notice.message}
            buttons={[{ text: 'OK', tone: 'gold', onPress: dismissNotice }]}
          />
        )}
      </View>
    </AppModal>
  );
}

export const Info = ({ text }: { text: string }) => <Text style={styles.info}>{text}</Text>;

interface AmountFieldProps {
  label: string;
  value: string;
  placeholder: string;
  /**
   * The amount that the MAX button fills in. It does not limit typing, so the owner has to compare
   * the amount with the balance.
   */
  max?: number;
  accent: string;
  /** Enables the "max" button even if the balance is 0. */
  maxAlways?: boolean;
  /**
   * Receives the text as typed, or the maximum as a string. Nothing is filtered here: the number
   * pad is just a hint to the system, so pasted text can hold other characters and the owner must
   * parse it.
   */
  onChange: (text: string) => void;
}

export const AmountField = ({
  label,
  value,
  placeholder,
  max,
  accent,
  maxAlways,
  onChange,
}: AmountFieldProps) => {
  // An unknown maximum disables the button even with `maxAlways`; otherwise `String(max)` would
  // write "undefined" into the field. A maximum of 0 enables it just with `maxAlways`, and
  // pressing it then enters `0`. With 250, it is enabled either way and enters `250`.
  const hasMax = max !== undefined && (maxAlways || max > 0);
  return (
    <View style={styles.group}>
      <Text style={styles.label}>{label}</Text>
      <View style={styles.field}>
        <TextInput
          accessibilityLabel={label}
          value={value}
          onChangeText={onChange}
          placeholder={placeholder}
          placeholderTextColor="#7d7499"
          keyboardType="number-pad"
          inputMode="numeric"
          style={styles.input}
        />
        <Pressable disabled={!hasMax} hitSlop={8} onPress={() => onChange(String(max))}>
          <Text style={[styles.max, { color: accent }]}>MAX</Text>
        </Pressable>
      </View>
    </View>
  );
};

/**
 * The owner computes `amount`; nothing is converted here. `rate` is plain text for display, and
 * its line is left out if it is missing or empty.
 */
interface PreviewProps {
  type: 'gold' | 'superCoins';
  amount: number;
  unit: string;
  rate?: string;
}

export const Preview = ({ type, amount, unit, rate }: PreviewProps) => (
  <View style={styles.preview}>
    <Text style={styles.label}>You Will Receive:</Text>
    <View style={styles.line}>
      <CurrencyIcon type={type} amount={amount} size={20} />
      <Text numberOfLines={1} style={styles.amount}>{`${formatNumber(amount)} ${unit}`}</Text>
    </View>
    {!!rate && <Text style={styles.rate}>{rate}</Text>}
  </View>
);

/**
 * Built once when the module loads and shared by all sheets. `BalanceSheet` stands above it but
 * reads it just while rendering, when it already exists.
 */
const glow = gradient(down(['#331566', '#190a35', '#10061f']));

/**
 * `maxHeight` lets a short form keep a low sheet, and a longer one scrolls once 92% is reached.
 * The sheet sets just the width of its top border, as the colour comes from `accent`. `minWidth:
 * 0` lets the input shrink, so a long number does not push MAX out of the field.
 */
const styles = StyleSheet.create({
  atBottom: { justifyContent: 'flex-end' },
  sheet: {
    maxHeight: '92%',
    paddingTop: 16,
    borderTopLeftRadius: 28,
    borderTopRightRadius: 28,
    borderTopWidth: 1.5,
    overflow: 'hidden',
  },
  header: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingHorizontal: 18 },
  titles: { flex: 1 },
  title: { fontFamily: fonts.displayExtraBold, fontSize: 21, lineHeight: 30, color: colors.text.bright },
  available: { fontSize: 13, lineHeight: 18, fontWeight: '700' },
  body: { gap: 14, padding: 18 },
  info: {
    padding: 12,
    borderRadius: 14,
    overflow: 'hidden',
    fontSize: 12.5,
    lineHeight: 18,
    color: hues.lilac[200],
    backgroundColor: 'rgba(255, 255, 255, 0.07)',
  },
  group: { gap: 7 },
  label: { fontSize: 13, lineHeight: 18, fontWeight: '600', color: '#c9c4de' },
  field: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingHorizontal: 16,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.16)',
    backgroundColor: 'rgba(0, 0, 0, 0.28)',
  },
  input: { flex: 1, minWidth: 0, height: 54, fontSize: 22, fontWeight: '800', color: colors.text.bright },
  max: { fontSize: 14, fontWeight: '800' },
  preview: {
    alignItems: 'center',
    gap: 4,
    padding: 14,
    borderRadius: 18,
    backgroundColor: colors.surface.shade,
  },
  line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  amount: { fontSize: 24, lineHeight: 33, fontWeight: '800', color: colors.accent.gold },
  rate: { fontSize: 11, lineHeight: 16, color: hues.lilac[700] },
});
