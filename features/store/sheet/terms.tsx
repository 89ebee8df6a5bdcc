// The rental period and the currency. They are chosen once for the whole sheet.

import { StyleSheet, View } from 'react-native';
import type { RentalDays, StoreCurrency } from '@/shared/wire/store';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';
import { Price } from '../parts/price';

export interface Terms {
  days: RentalDays;
  currency: StoreCurrency;
}

interface TermsPickerProps {
  terms: Terms;
  onChange: (terms: Terms) => void;
}

const LENGTHS: RentalDays[] = [7, 30];

interface DaysProps extends TermsPickerProps {
  monthLabel: string;
}

export const DaysPicker = ({ terms, onChange, monthLabel }: DaysProps) => (
  <View style={styles.row}>
    {LENGTHS.map((days) => (
      <Choice key={days} isChosen={terms.days === days} onPress={() => onChange({ ...terms, days })}>
        <Text numberOfLines={1} style={[styles.label, terms.days === days && styles.chosenLabel]}>
          {days === 7 ? '7 Days' : monthLabel}
        </Text>
      </Choice>
    ))}
  </View>
);

interface CurrencyProps extends TermsPickerProps {
  price: { gold: number; superCoins: number };
  /** The price without the rank's discount. */
  fullPrice?: { gold: number; superCoins: number };
}

export const CurrencyPicker = ({ terms, onChange, price, fullPrice }: CurrencyProps) => (
  <View style={styles.row}>
    <Choice
      isChosen={terms.currency === 'gold'}
      onPress={() => onChange({ ...terms, currency: 'gold' })}
      testID="pay-gold"
    >
      <Price type="gold" amount={price.gold} unit="Gold" fullPrice={fullPrice?.gold} size={13} />
    </Choice>
    <Choice
      isChosen={terms.currency === 'super_coins'}
      onPress={() => onChange({ ...terms, currency: 'super_coins' })}
      testID="pay-super-coins"
    >
      <Price
        type="superCoins"
        amount={price.superCoins}
        unit="SC"
        fullPrice={fullPrice?.superCoins}
        size={13}
      />
    </Choice>
  </View>
);

interface ChoiceProps {
  isChosen: boolean;
  onPress: () => void;
  children: React.ReactNode;
  testID?: string;
}

const Choice = ({ isChosen, onPress, children, testID }: ChoiceProps) => (
  <Pressable
    accessibilityRole="radio"
    accessibilityState={{ checked: isChosen }}
    onPress={onPress}
    testID={testID}
    style={[styles.choice, isChosen && styles.chosen]}
  >
    {children}
  </Pressable>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 8 },
  choice: {
    flex: 1,
    minHeight: 36,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 8,
    borderRadius: 12,
    borderWidth: 1.5,
    borderColor: 'rgba(255, 255, 255, 0.1)',
    backgroundColor: 'rgba(255, 255, 255, 0.06)',
  },
  chosen: { borderColor: colors.accent.gold, backgroundColor: 'rgba(255, 200, 77, 0.14)' },
  label: { fontSize: 13, fontWeight: '700', color: 'rgba(255, 255, 255, 0.7)' },
  chosenLabel: { color: hues.white },
});
