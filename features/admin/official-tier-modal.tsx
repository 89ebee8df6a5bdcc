// Gives somebody an official tier, or takes it away.

import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useCloseIfMounted } from '@/hooks/use-close-if-mounted';
import { AppAlert } from '@/lib/alert';
import type { AdminUser } from '@/shared/wire/admin';
import { Icon, type IconName } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';
import { setOfficialTier } from './api';
import { countryDisplay, countryInWords } from './country';
import { Dialog } from './dialog';
import { ADMIN_KEYS } from './keys';
import { nameOf, shortIdOf } from './person';
import { askFirst, useAction } from './use-action';

/**
 * One choice in the list of tiers. The texts are for display; `key` is what gets saved.
 */
interface Option {
  /**
   * Null stands for no tier, as it does in the modal's state and in the call that saves it.
   */
  key: string | null;
  /**
   * Must be unique, because it also serves as the React key: `key` itself can be null.
   */
  title: string;
  subtitle: string;
  icon: IconName;
}

/**
 * Shown in this order. The keys are stored values and don't follow the titles: "Official CS" is
 * saved as "helper". The key "manager" also appears in `currentTier` and `scopeOf`, so it has to
 * be changed in all three places together.
 */
const OFFICIAL_TIER_OPTIONS: Option[] = [
  {
    key: null,
    title: 'None (Revoke)',
    subtitle: 'Regular user with no staff authority or frame',
    icon: 'person',
  },
  {
    key: 'trial',
    title: 'Trial Official',
    subtitle: 'Regional official (scoped to assigned country)',
    icon: 'eye',
  },
  {
    key: 'organizer',
    title: 'Official Event Organizer',
    subtitle: 'Regional event host (no moderation console)',
    icon: 'calendar',
  },
  {
    key: 'helper',
    title: 'Official CS',
    subtitle: 'Regional official (scoped to assigned country)',
    icon: 'headset',
  },
  {
    key: 'bd',
    title: 'Official BD',
    subtitle: 'Regional business development & moderation',
    icon: 'briefcase',
  },
  {
    key: 'supervisor',
    title: 'Official Supervisor (Regional)',
    subtitle: 'Regional supervisor panel, staff management, and trial cosmetic grants',
    icon: 'ribbon',
  },
  {
    key: 'super_admin',
    title: 'Official Super Admin',
    subtitle: 'Regional power console & direct moderation',
    icon: 'shield-checkmark',
  },
  {
    key: 'manager',
    title: 'Official Manager (Global)',
    subtitle: 'Global official with worldwide moderation powers',
    icon: 'earth',
  },
];

/** An empty `officialTier` means no tier. `isGlobalModerator` only counts in records without that field. */
const currentTier = ({ officialTier, isGlobalModerator }: Partial<AdminUser>): string | null =>
  officialTier !== undefined ? officialTier || null : isGlobalModerator ? 'manager' : null;

/**
 * Explains in the confirmation what the chosen tier means. Null and "manager" are handled first
 * because neither depends on a country; every other tier gets the regional sentence. For "trial"
 * without a country, it ends with "ONLY within their assigned country."
 */
function scopeOf(tier: string | null, country?: string | null): string {
  if (tier === null) return 'This will revoke all official powers and remove official frames.';
  if (tier === 'manager') return 'Official Manager has GLOBAL authority across all countries.';
  const place = country ? countryInWords(country) : 'their assigned country';
  return `This regional tier will have moderation authority ONLY within ${place}.`;
}

interface OfficialTierModalProps {
  /** Records from lists of officials have only a `userId`. */
  user: Partial<AdminUser>;
  /**
   * Called after a successful save, before the message appears and the modal closes. A null tier
   * means that it was revoked.
   */
  onSaved?: (userId: string, tier: string | null) => void;
  onClose: () => void;
}

/**
 * Starts with the user's present tier, lets the administrator choose another, and saves after a
 * confirmation. Pressing an option changes nothing but the local state. `handleSubmit` asks first,
 * with the scope spelled out, and then runs `save`, whose `onDone` tells the parent, shows a
 * message and closes.
 */
export function OfficialTierModal({ user, ...props }: OfficialTierModalProps) {
  const close = useCloseIfMounted(props.onClose);
  // Records from lists of officials have no `_id`, so their `userId` takes its place, both in the
  // subtitle and in the save.
  const id = user._id || user.userId || '';
  // Read once, when the modal mounts. If `user` changes later, the choice stays as it is, so a
  // parent that shows another person has to mount the modal anew. A tier that isn't among the
  // options leaves them all unchecked, but remains the choice until one is pressed.
  const [tier, setTier] = useState(() => currentTier(user));
  const country = countryDisplay(user.country);
  // Made from the key and not from the title, so the confirmation shows "SUPER_ADMIN" for
  // "Official Super Admin". Null becomes "NONE (REVOKED)".
  const label = tier?.toUpperCase() ?? 'NONE (REVOKED)';
  // A new tier affects more than the user's own record: the lists of officials, the search among
  // them and the audit log are named as changed, too.
  const save = useAction(setOfficialTier, {
    changes: [
      ADMIN_KEYS.users(),
      ADMIN_KEYS.officials(),
      ADMIN_KEYS.officialSearch(),
      ADMIN_KEYS.auditLogs(),
    ],
    failure: ['Error', 'Failed to update official tier'],
    // `saved` holds the arguments of `save.run`, the id and the tier. The parent therefore hears
    // what was sent, even if its own record of the user is still the old one.
    onDone(_, ...saved) {
      props.onSaved?.(...saved);
      AppAlert.alert('Official Tier Updated', `Tier set to ${label}.`);
      close();
    },
  });
  // Every save is confirmed, including a revocation, which is the one case styled as destructive.
  const handleSubmit = () =>
    askFirst(
      'Confirm Official Tier Assignment',
      `Assign tier [${label}] to ${nameOf(user)}?\n\n${scopeOf(tier, user.country)}`,
      'Confirm & Save',
      () => save.run(id, tier),
      tier === null ? 'destructive' : 'default',
    );

  return (
    <Dialog
      title="Assign Official Tier"
      subtitle={`${nameOf(user)} · ID: ${shortIdOf({ ...user, _id: id })}`}
      icon="shield"
      color={colors.accent.gold}
      action="Save Official Tier"
      busy={save.busy}
      onAction={handleSubmit}
      onClose={close}
    >
      <View style={styles.country}>
        <Text style={styles.caption}>ASSIGNED USER COUNTRY</Text>
        <Text style={styles.countryText}>{`${country.flag} ${country.text}`}</Text>
        <Text style={styles.subtitle}>
          Regional officials (Trial..Super Admin) strictly moderate rooms and users from this country.
        </Text>
      </View>
      {OFFICIAL_TIER_OPTIONS.map(({ key, title, subtitle, icon }) => {
        // "None (Revoke)" needs no special case, since its null key equals the null tier of
        // somebody who has none.
        const isChosen = key === tier;
        return (
          <Pressable
            key={title}
            accessibilityRole="radio"
            accessibilityLabel={title}
            accessibilityState={{ checked: isChosen }}
            onPress={() => setTier(key)}
            style={[styles.option, isChosen && styles.chosen]}
          >
            <Icon name={icon} size={20} color={isChosen ? colors.accent.gold : hues.lilac[800]} />
            <View style={styles.words}>
              <Text style={styles.title}>{title}</Text>
              <Text style={styles.subtitle}>{subtitle}</Text>
            </View>
            <Icon
              name={isChosen ? 'radio-button-on' : 'radio-button-off'}
              size={19}
              color={isChosen ? colors.accent.gold : '#6d6390'}
            />
          </Pressable>
        );
      })}
    </Dialog>
  );
}

/**
 * `option` has a border even when it isn't chosen, and `chosen` replaces just the colours. The
 * rows therefore keep their size when the choice moves.
 */
const styles = StyleSheet.create({
  country: { gap: 3, padding: 11, borderRadius: 13, backgroundColor: 'rgba(255, 255, 255, 0.06)' },
  caption: { color: hues.lilac[800], fontSize: 10.5, lineHeight: 15, fontWeight: '800', letterSpacing: 0.6 },
  countryText: { color: hues.white, fontSize: 15, lineHeight: 21, fontWeight: '800' },
  option: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 11,
    paddingHorizontal: 11,
    paddingVertical: 8,
    borderRadius: 13,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.08)',
    backgroundColor: 'rgba(255, 255, 255, 0.04)',
  },
  chosen: { borderColor: colors.accent.gold, backgroundColor: 'rgba(255, 200, 77, 0.12)' },
  words: { flex: 1 },
  title: { color: hues.white, fontSize: 13.5, lineHeight: 19, fontWeight: '800' },
  subtitle: { color: hues.lilac[700], fontSize: 11.5, lineHeight: 16 },
});
