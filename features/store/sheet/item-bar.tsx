/*
 * Provides the bars and the button with which items are bought, equipped or gifted. ItemBar works
 * out price, label and tone from the selected item and the terms, and holds its button back until
 * the ownership queries have loaded. ActionBar sets the same button below other content. None of
 * them keeps state: a press goes to the caller's onPress, which must tell buying from equipping
 * itself.
 */
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { formatNumber } from '@/lib/formatters';
import type { StoreItem } from '@/shared/wire/store';
import { diagonal, gradient } from '@/ui/identity/gradient';
import { Pressable } from '@/ui/pressable';
import { type Load, Loaded } from '@/ui/primitives/loaded';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';
import { priceOf } from '../shelves';
import { CurrencyPicker, DaysPicker, type Terms } from './terms';

interface ItemBarProps {
  item: StoreItem;
  isOwned: boolean;
  /** Queries that tell whether the user already has the item. Buying is disabled until they have loaded. */
  ownershipQueries: readonly Load[];
  busy: boolean;
  terms: Terms;
  onChangeTerms: (terms: Terms) => void;
  onPress: () => void;
}

/** The buttons for the selected item. */
export function ItemBar(props: ItemBarProps) {
  const { item, isOwned, ownershipQueries, busy, terms, onChangeTerms, onPress } = props;
  // Follows the chosen days, so the button's label and the currency picker show the same price.
  const price = priceOf(item, terms.days);
  const isGold = terms.currency === 'gold';
  const cost = isGold ? `${formatNumber(price.gold)} Gold` : `${formatNumber(price.superCoins)} SC`;
  // Used only once the item is owned; a room theme then reads as unlocked instead of offering
  // "Equip".
  const ownedLabel = item.category === 'room_theme' ? 'Theme Unlocked ✓' : `Equip ${item.name} ✨`;
  // Shared by the waiting button and the loaded one, so that both carry the same accessibility
  // label and tone. With as const the tones stay literal types, which the tone prop requires; as
  // plain strings they would not compile.
  const action = {
    label: isOwned ? ownedLabel : `Buy for ${cost} (${terms.days}d)`,
    tone: isOwned ? 'green' : isGold ? 'gold' : 'amber',
    onPress,
  } as const;
  return (
    <View style={styles.bar}>
      {!isOwned && (
        <>
          <DaysPicker terms={terms} onChange={onChangeTerms} monthLabel="30 Days (3×)" />
          <CurrencyPicker terms={terms} onChange={onChangeTerms} price={price} />
        </>
      )}
      <Loaded
        // While the phone is busy, a tap on "Equip" may wait until another item is selected. It must not buy that one.
        key={item.id}
        of={ownershipQueries}
        isSmall
        waiting={<ActionButton {...action} busy />}
      >
        <ActionButton {...action} busy={busy} />
      </Loaded>
    </View>
  );
}

/**
 * Built once when the module loads. The keys are also the permitted values of the tone prop, so a
 * new tone only has to be added here.
 */
const TONES = {
  green: gradient(diagonal(['#5CF0A0', '#16A765'])),
  amber: gradient(diagonal(['#FFC27A', hues.orange[500]])),
  gold: gradient(diagonal(['#FFE99A', hues.gold[800]])),
  rose: gradient(diagonal(['#FF9CC8', '#EC3F8C'])),
};

interface ActionBarProps {
  label: string;
  /** A second line below the label. */
  note?: string;
  tone: keyof typeof TONES;
  busy?: boolean;
  disabled?: boolean;
  onPress: () => void;
  children?: React.ReactNode;
}

export const ActionBar = ({ children, ...button }: ActionBarProps) => (
  <View style={styles.bar}>
    {children}
    <ActionButton {...button} />
  </View>
);

/**
 * While busy, the button shows a spinner in place of its texts and takes no presses, but keeps its
 * accessibility label. If it is only disabled, the texts stay. The gradient is the same in both
 * cases, so the colour alone doesn't tell the user that a press has no effect.
 */
export const ActionButton = ({
  label,
  note,
  tone,
  busy,
  disabled,
  onPress,
}: Omit<ActionBarProps, 'children'>) => (
  <Pressable
    accessibilityLabel={label}
    accessibilityState={{ busy, disabled: busy || disabled }}
    disabled={busy || disabled}
    onPress={onPress}
    testID="store-action"
    style={[styles.button, TONES[tone]]}
  >
    {busy ? (
      <ActivityIndicator color={hues.brown[800]} />
    ) : (
      <>
        <Text numberOfLines={1} adjustsFontSizeToFit style={styles.label}>
          {label}
        </Text>
        {!!note && (
          <Text numberOfLines={1} style={styles.note}>
            {note}
          </Text>
        )}
      </>
    )}
  </Pressable>
);

const styles = StyleSheet.create({
  bar: {
    gap: 8,
    paddingHorizontal: 14,
    paddingTop: 10,
    paddingBottom: 12,
    borderTopWidth: 1,
    borderTopColor: 'rgba(255, 200, 77, 0.22)',
    backgroundColor: 'rgba(20, 8, 46, 0.96)',
  },
  button: {
    minHeight: 46,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 16,
    borderRadius: 23,
    boxShadow: '0px 3px 14px rgba(0, 0, 0, 0.45), inset 0px 1.5px 1px rgba(255, 255, 255, 0.55)',
  },
  label: { fontFamily: fonts.displayBold, fontSize: 16, lineHeight: 24, color: hues.brown[800] },
  note: { fontSize: 11, lineHeight: 15, fontWeight: '700', color: hues.brown[800] },
});
