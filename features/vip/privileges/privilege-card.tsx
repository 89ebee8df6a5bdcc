/*
 * Draws one perk as a card with an icon, its name, a value and one control at the foot. Two
 * separate inputs shape it: `isUnlockedAtSelected` lights the card or dims it with a lock, while
 * `actionType` decides which control `Action` shows. The caller works out both, and they have to
 * fit together. The card keeps no state; switching, setting up and buying all go out through the
 * callbacks.
 */
import { memo } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { Icon } from '@/ui/icon';
import { diagonal, gradient } from '@/ui/identity/gradient';
import { Pressable } from '@/ui/pressable';
import { Switch } from '@/ui/switch';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';
import { type PerkDefinition, tierNameOf } from '../perks';
import { goldFill } from '../standing/looks';
import { PrivilegeIcon } from './privilege-icon';

/**
 * `switch` gives a toggle and `active` a mark that can't be pressed. `setup` and `edit` open the
 * same editor but differ in label and colour, and `locked` leads to the purchase.
 */
export type PrivilegeAction = 'active' | 'switch' | 'setup' | 'edit' | 'locked';

interface PrivilegeCardProps {
  perk: PerkDefinition;
  track: string;
  /**
   * A locked card names this tier and passes it to `onOpenPurchase`, so it offers the first tier
   * with the perk and not the selected one.
   */
  baseUnlockTier: number;
  isUnlockedAtSelected: boolean;
  /**
   * Affects only the small dot in the head, which also needs the action `setup`. It changes
   * neither the dimming nor the control.
   */
  isUserOwned: boolean;
  displayValue: string;
  actionType: PrivilegeAction;
  /**
   * Used only by the action `switch`. A missing value shows the toggle as off.
   */
  switchVal?: boolean;
  onSwitchChange?: (value: boolean) => void;
  onSetupTitle: () => void;
  onSetupCustomId: () => void;
  onOpenPurchase: (tier: number) => void;
}

/** Whether a value is a text and not an amount. Texts are shown in small letters. */
const isDescription = (value: string) =>
  value === 'Included' || value === 'Your choice' || value.includes('letters');

/** Long amounts get smaller letters, so that they fit on one line. The longest need two. */
const amountSize = ({ length }: string): number => (length <= 12 ? 17 : length <= 17 ? 14 : 10.5);

/**
 * `memo` compares the props shallowly, so it helps only if the parent passes the same callbacks
 * each time. `cardsAt` returns the entries of `PERKS` themselves, so `perk` stays the same object
 * between calls.
 */
export const PrivilegeCard = memo(function PrivilegeCard(props: PrivilegeCardProps) {
  const { perk, track, baseUnlockTier, isUnlockedAtSelected, isUserOwned, displayValue, actionType } = props;
  const isSvip = track === 'svip';
  // With `||`, an empty `short` falls back to the label too. Screen readers get the same name.
  const name = perk.short || perk.label;
  // Whatever `isDescription` doesn't recognise counts as an amount, even words. "15,000" gets size
  // 17 and "Pick a 6-char ID", with 16 characters, size 14. "Your name on the frame" has 22, so it
  // gets 10.5 and may take two lines. The limit of 17 characters appears both in `amountSize` and
  // in `numberOfLines` below, and the two belong together.
  const isAmount = displayValue !== '' && !isDescription(displayValue);
  return (
    <View
      aria-label={name}
      role="group"
      style={[
        styles.card,
        isSvip ? styles.svip : styles.vip,
        isUnlockedAtSelected ? (isSvip ? styles.svipLit : styles.vipLit) : styles.dimmed,
      ]}
    >
      <View style={styles.head}>
        <PrivilegeIcon privilegeKey={perk.key} tint={perk.tint} isLocked={!isUnlockedAtSelected} size={22} />
        {!isUnlockedAtSelected && (
          <View style={styles.lock}>
            <Icon name="lock-closed" size={10} color="#d8cbea" />
            <Text numberOfLines={1} style={styles.lockText}>
              {tierNameOf(track, baseUnlockTier)}
            </Text>
          </View>
        )}
        {isUserOwned && actionType === 'setup' && <View style={styles.ready} />}
      </View>
      <Text numberOfLines={1} style={styles.name}>
        {name}
      </Text>
      <Text
        numberOfLines={isAmount && displayValue.length <= 17 ? 1 : 2}
        adjustsFontSizeToFit={isAmount}
        minimumFontScale={0.8}
        style={[
          isAmount ? styles.amount : styles.description,
          isAmount && { fontSize: amountSize(displayValue) },
          isAmount && isUnlockedAtSelected && styles.gold,
        ]}
      >
        {displayValue}
      </Text>
      <View style={styles.foot}>
        <Action {...props} name={name} />
      </View>
    </View>
  );
});

/**
 * Chooses the control by going through the actions one by one. The locked button is what remains
 * at the end, so a new action without its own branch would look locked.
 */
function Action({
  perk,
  track,
  baseUnlockTier,
  actionType,
  switchVal = false,
  onSwitchChange,
  onSetupTitle,
  onSetupCustomId,
  onOpenPurchase,
  name,
}: PrivilegeCardProps & { name: string }) {
  const { t } = useTranslation('vip');
  if (actionType === 'switch')
    return (
      <Switch
        accessibilityLabel={`Toggle ${name}`}
        value={switchVal}
        onValueChange={onSwitchChange}
        trackColor={{ false: '#3b2d5c', true: '#b8860b' }}
        thumbColor={switchVal ? colors.accent.gold : hues.lilac[700]}
      />
    );
  if (actionType === 'active')
    return (
      <View style={[styles.button, styles.active]}>
        <Icon name="checkmark-circle" size={14} color={hues.green[400]} />
        <Text numberOfLines={1} style={[styles.buttonText, styles.green]}>
          {t('active')}
        </Text>
      </View>
    );
  if (actionType === 'setup' || actionType === 'edit') {
    const isNew = actionType === 'setup';
    const label = t(isNew ? 'setUp' : 'edit');
    // Only these two perks have an editor here. For another key the lookup gives undefined, and a
    // press does nothing.
    const open = { customTitle: onSetupTitle, customId: onSetupCustomId }[perk.key];
    return (
      <Pressable
        accessibilityLabel={label}
        onPress={() => open?.()}
        style={[styles.button, isNew ? goldFill : styles.edit]}
      >
        <Text numberOfLines={1} style={[styles.buttonText, isNew && styles.ink]}>
          {label}
        </Text>
      </Pressable>
    );
  }
  // For `hideCountry` on the `svip` track, this is "SVIP 4". The badge in the head shows the same
  // text.
  const tier = tierNameOf(track, baseUnlockTier);
  return (
    <Pressable
      accessibilityLabel={`Locked. ${tier} required.`}
      onPress={() => onOpenPurchase(baseUnlockTier)}
      style={[styles.button, styles.locked]}
    >
      <Icon name="lock-closed" size={12} color={hues.gold[500]} />
      <Text numberOfLines={1} style={[styles.buttonText, styles.gold]}>
        {tier}
      </Text>
    </Pressable>
  );
}

/**
 * Later styles in an array win, so `gold` has to follow `amount` to replace its pale colour.
 * `amount` has no font size because `amountSize` supplies it. The transparent border of `button`
 * reserves its width, so variants with a visible border keep the same size. The automatic top
 * margin of `foot` pushes the control to the bottom of the card, whatever the length of the text
 * above.
 */
const styles = StyleSheet.create({
  card: { flexGrow: 1, minHeight: 174, padding: 12, borderRadius: 18, borderWidth: 1 },
  svip: {
    borderColor: 'rgba(255, 215, 0, 0.16)',
    ...gradient(diagonal(['rgba(92, 62, 12, 0.6)', 'rgba(38, 24, 8, 0.75)'])),
  },
  vip: {
    borderColor: 'rgba(192, 132, 252, 0.16)',
    ...gradient(diagonal(['rgba(76, 36, 130, 0.6)', 'rgba(30, 14, 58, 0.75)'])),
  },
  svipLit: { borderColor: 'rgba(255, 215, 0, 0.6)', boxShadow: '0px 2px 14px rgba(255, 215, 0, 0.18)' },
  vipLit: { borderColor: 'rgba(192, 132, 252, 0.65)', boxShadow: '0px 2px 14px rgba(192, 132, 252, 0.22)' },
  dimmed: { opacity: 0.72 },
  head: { flexDirection: 'row', justifyContent: 'space-between', alignItems: 'flex-start', gap: 6 },
  lock: {
    flexShrink: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingHorizontal: 7,
    paddingVertical: 2,
    borderRadius: 9,
    backgroundColor: 'rgba(0, 0, 0, 0.4)',
  },
  lockText: { flexShrink: 1, fontSize: 10, lineHeight: 14, fontWeight: '700', color: '#d8cbea' },
  ready: {
    width: 9,
    height: 9,
    borderRadius: 5,
    backgroundColor: colors.accent.gold,
    boxShadow: '0px 0px 8px rgba(255, 200, 77, 0.9)',
  },
  name: { marginTop: 9, fontSize: 13, lineHeight: 18, fontWeight: '700', color: hues.white },
  amount: { letterSpacing: -0.2, lineHeight: 24, fontWeight: '800', color: 'rgba(255, 255, 255, 0.65)' },
  description: { fontSize: 12, lineHeight: 16, color: '#c9b8dc' },
  gold: { color: hues.gold[500] },
  foot: { marginTop: 'auto', paddingTop: 10, alignItems: 'flex-start' },
  button: {
    alignSelf: 'stretch',
    minHeight: 34,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 5,
    paddingHorizontal: 10,
    borderRadius: 17,
    borderWidth: 1,
    borderColor: 'transparent',
  },
  buttonText: { flexShrink: 1, fontSize: 12, lineHeight: 17, fontWeight: '800', color: hues.white },
  active: { borderColor: 'rgba(74, 222, 128, 0.4)', backgroundColor: 'rgba(74, 222, 128, 0.12)' },
  green: { color: hues.green[300] },
  edit: { borderColor: 'rgba(255, 255, 255, 0.35)', backgroundColor: 'rgba(255, 255, 255, 0.06)' },
  ink: { color: colors.onGold },
  locked: { borderColor: 'rgba(255, 215, 106, 0.35)', backgroundColor: 'rgba(0, 0, 0, 0.25)' },
});
