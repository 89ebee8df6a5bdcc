// Moves an account and the rooms that it owns to another country.

import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useCloseIfMounted } from '@/hooks/use-close-if-mounted';
import { AppAlert } from '@/lib/alert';
import type { AdminUser } from '@/shared/wire/admin';
import { Icon } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { changeUserCountry } from '../api';
import { countryDisplay, countryInWords } from '../country';
import { Dialog } from '../dialog';
import { Field } from '../fields';
import { ADMIN_KEYS } from '../keys';
import { nameOf, shortIdOf } from '../person';
import { CountryPickerModal } from '../sections/country-picker-modal';
import { useAction } from '../use-action';

interface AdminChangeCountryModalProps {
  user: AdminUser;
  onClose: () => void;
}

/**
 * The way to a change is: pick a country, type a reason, press the dialog's button, confirm in the
 * alert. Only that last press starts the request; until then everything is local state, and
 * closing the dialog drops it.
 */
export function AdminChangeCountryModal({ user, ...props }: AdminChangeCountryModalProps) {
  // The answer may arrive after the user has closed this dialog. In `UsersSection`, closing clears
  // the one slot for open dialogs, so a late, unguarded call would shut whatever was opened since.
  const close = useCloseIfMounted(props.onClose);
  const { t } = useTranslation('admin');
  // An account without a country starts with 'IN' chosen, so confirming without a pick sets that.
  // `||` treats an empty string like a missing country.
  const [country, setCountry] = useState(user.country || 'IN');
  const [isPicking, setPicking] = useState(false);
  const [reason, setReason] = useState('');
  // A reason of nothing but spaces becomes empty here and counts as none. The trimmed text is also
  // what is sent.
  const why = reason.trim();
  const current = countryDisplay(user.country);
  const next = countryDisplay(country, '🌍');

  // `run` needs no arguments, since the country and the reason come from the state above. Giving
  // `failure` replaces the default of `useAction`, which does nothing.
  const save = useAction(() => changeUserCountry(user._id, country, why), {
    changes: [ADMIN_KEYS.users()],
    failure: ['Error', 'Failed to update country'],
    // If the answer names no country, the message falls back to the chosen one. The sentence about
    // rooms is left out only when the count is missing: 0 still reads "Owned rooms updated: 0".
    onDone({ country: moved = country, roomsUpdated }) {
      const rooms = roomsUpdated === undefined ? '' : ` Owned rooms updated: ${roomsUpdated}`;
      AppAlert.alert(t('changeCountrySuccess'), `User country is now ${moved}.${rooms}`);
      close();
    },
  });
  const handleSubmit = () => {
    // The dialog's button is already disabled without a reason; this check keeps the rule in the
    // handler too, before the question is asked.
    if (!why)
      return AppAlert.alert('Reason Required', "Please enter a reason for changing the user's country.");
    const move = `from ${user.country || 'None Set'} to ${countryInWords(country)}`;
    AppAlert.alert(
      t('changeCountryTitle'),
      `Are you sure you want to change @${user.username}'s country ${move}?\n\nAll rooms owned by this user will also have their country updated.`,
      [
        { text: t('common:cancel'), style: 'cancel' },
        { text: t('changeCountryConfirm'), onPress: () => void save.run() },
      ],
    );
  };

  // The picker is mounted only while `isPicking` is set, and a pick changes just `country`. The
  // choice and the reason are locked while the request runs, so the form keeps showing what was
  // sent.
  return (
    <Dialog
      title={t('changeCountryTitle')}
      subtitle={`${nameOf(user)} · ID: ${shortIdOf(user)}`}
      icon="earth"
      color="#7fb2ff"
      action={t('changeCountryConfirm')}
      busy={save.busy}
      disabled={!why}
      closesOutside
      onAction={handleSubmit}
      onClose={close}
    >
      <View style={styles.card}>
        <Text style={styles.caption}>CURRENT COUNTRY</Text>
        <Text style={styles.country}>{`${current.flag} ${current.text}`}</Text>
      </View>
      <View style={styles.group}>
        <Text style={styles.caption}>NEW COUNTRY</Text>
        <Pressable
          accessibilityLabel={`New country: ${next.text}`}
          disabled={save.busy}
          onPress={() => setPicking(true)}
          style={styles.choice}
        >
          <Text style={[styles.country, styles.words]}>{`${next.flag} ${next.text}`}</Text>
          <Icon name="chevron-down" size={18} color={hues.lilac[600]} />
        </Pressable>
      </View>
      <Field
        label={t('changeCountryReason')}
        placeholder={t('changeCountryReasonPlaceholder')}
        value={reason}
        editable={!save.busy}
        multiline
        onChangeText={setReason}
      />
      {isPicking && (
        <CountryPickerModal
          visible
          selectedCountry={country}
          onClose={() => setPicking(false)}
          onSelectCountry={setCountry}
        />
      )}
    </Dialog>
  );
}

/**
 * `words` takes the free width of the choice, which pushes the arrow to the right edge.
 */
const styles = StyleSheet.create({
  card: { gap: 3, padding: 11, borderRadius: 13, backgroundColor: 'rgba(255, 255, 255, 0.06)' },
  group: { gap: 6 },
  caption: { color: hues.lilac[800], fontSize: 10.5, lineHeight: 15, fontWeight: '800', letterSpacing: 0.6 },
  country: { color: hues.white, fontSize: 15, lineHeight: 21, fontWeight: '800' },
  choice: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 46,
    paddingHorizontal: 12,
    borderRadius: 12,
    borderWidth: 1,
    borderColor: 'rgba(127, 178, 255, 0.5)',
    backgroundColor: 'rgba(8, 4, 20, 0.6)',
  },
  words: { flex: 1 },
});
