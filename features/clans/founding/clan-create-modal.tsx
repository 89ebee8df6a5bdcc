/*
 * Collects the name, tag, motto and crest of a new family in a dialog and hands the result to the
 * caller; it sends nothing to the server itself. All fields edit one draft object, and the card's
 * action passes that draft to `readForm`, which returns either a family or the name of the field
 * that is missing. A missing field becomes an alert and the draft stays as it is, while a complete
 * family goes to `onSubmit`. The fees are only displayed here.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { AppAlert } from '@/lib/alert';
import { formatNumber } from '@/lib/formatters';
import { CurrencyIcon } from '@/ui/currency-icon';
import { CenterModal } from '@/ui/sheets/center-modal';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';
import type { NewFamily } from '../api';
import { FormCard, FormField } from '../parts/form-card';
import { IconPicker } from '../parts/icon-picker';
import { EMPTY_FORM, readForm } from './new-family';

/**
 * The keys are the strings that `readForm` returns for a missing field, so its result can be used
 * as the index. A further string returned there needs an entry here, or `submit` no longer
 * compiles.
 */
const MISSING = {
  name: ['Family Name Required', 'Please enter a unique name for your family.'],
  tag: ['Family Tag Required', 'Please enter a 2-4 character family tag.'],
} as const;

interface ClanCreateModalProps {
  visible: boolean;
  onClose: () => void;
  /**
   * Called only with a family that `readForm` accepted, so its name is trimmed and not empty.
   * Closing the dialog afterwards is up to the parent.
   */
  onSubmit: (family: NewFamily) => void;
  /**
   * Without a value from the parent, the notice shows 5,000,000 gold and 2,000,000 super coins.
   */
  goldFee?: number;
  superCoinsFee?: number;
}

/** The form for a new family. When it opens again, it still contains what the user typed. */
export function ClanCreateModal({
  visible,
  onClose,
  onSubmit,
  goldFee = 5_000_000,
  superCoinsFee = 2_000_000,
}: ClanCreateModalProps) {
  const { t } = useTranslation('clans');
  // The draft lives here and not inside the modal, so switching `visible` doesn't clear it; it is
  // lost only when this component unmounts. The picker and the blur handler update from the latest
  // state, so they can't overwrite another field with an older value.
  const [form, setForm] = useState(EMPTY_FORM);
  const submit = () => {
    const family = readForm(form);
    // A family is an object and a missing field is a string, so `typeof` separates them. A blank
    // name gives 'name', for example, and the alert is titled 'Family Name Required'.
    if (typeof family !== 'string') return onSubmit(family);
    const [title, text] = MISSING[family];
    AppAlert.alert(title, text);
  };
  return (
    <CenterModal
      visible={visible}
      onClose={onClose}
      maxWidth={420}
      animationType="slide"
      accessibilityLabel="Create Family dialog"
    >
      <FormCard
        title={t('foundAClanEmpire')}
        subtitle={t('buildYourFamilyGuildAndRecruit')}
        action={t('continueToPayment')}
        icon="arrow-forward"
        onAction={submit}
        onClose={onClose}
      >
        <IconPicker
          uri={form.image}
          name={form.name}
          size={76}
          onPick={(image) => setForm((now) => ({ ...now, image }))}
        />
        <FormField
          label={t('clanName')}
          placeholder="e.g. Royal Phoenix"
          maxLength={30}
          value={form.name}
          onChangeText={(name) => setForm({ ...form, name })}
        />
        <FormField
          label={t('clanShortTagMax4Characters')}
          placeholder="e.g. DARK, KING, LION"
          maxLength={4}
          autoCapitalize="characters"
          value={form.tag}
          onChangeText={(tag) => setForm({ ...form, tag })}
          // Not while typing: keyboards that compose words would repeat the letters.
          onBlur={() => setForm((now) => ({ ...now, tag: now.tag.toUpperCase() }))}
        />
        <FormField
          label={t('clanBioMotto')}
          placeholder="e.g. Together we rule the stages ✨"
          maxLength={300}
          multiline
          value={form.motto}
          onChangeText={(motto) => setForm({ ...form, motto })}
        />
        <View style={styles.notice}>
          <CurrencyIcon type="gold" amount={goldFee} size={30} />
          <View style={styles.texts}>
            <Text style={styles.title}>{t('foundingFeeNotice')}</Text>
            <Text style={styles.fees}>
              <Text style={styles.gold}>{`${formatNumber(goldFee)} Gold`}</Text>
              {' or '}
              <Text style={styles.sky}>{`${formatNumber(superCoinsFee)} Super Coins`}</Text>
            </Text>
            <Text style={styles.hint}>{t('chooseCurrencyNextStep')}</Text>
          </View>
        </View>
      </FormCard>
    </CenterModal>
  );
}

/**
 * `texts` takes the width left beside the currency icon, so long translations wrap instead of
 * pushing out of the row.
 */
const styles = StyleSheet.create({
  notice: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 12,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: 'rgba(255, 200, 77, 0.35)',
    backgroundColor: 'rgba(255, 200, 77, 0.08)',
  },
  texts: { flex: 1 },
  title: { color: '#ffe3a0', fontSize: 12.5, lineHeight: 18, fontWeight: '800' },
  fees: { color: hues.white, fontSize: 13, lineHeight: 19, fontWeight: '700' },
  gold: { color: colors.accent.gold, fontWeight: '800' },
  sky: { color: hues.sky[300], fontWeight: '800' },
  hint: { color: hues.lilac[600], fontSize: 11.5, lineHeight: 17 },
});
