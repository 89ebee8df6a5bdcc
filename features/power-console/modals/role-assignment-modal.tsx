// Gives a user one of the lower official ranks, or removes it.

import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Dialog } from '@/features/admin/dialog';
import { useDeed } from '@/hooks/use-deed';
import { AppAlert } from '@/lib/alert';
import { Icon, type IconName } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';
import { assignRegionalRole } from '../api';
import { CONSOLE_KEY } from '../queries';
import { Target, type TargetModalProps } from './form-parts';
import { styles as shared } from './styles';

/**
 * `tier` is the value that is saved, and null stands for having no official rank. A row is marked
 * by strict equality with the selection, so a new row needs exactly the value that users carry in
 * `officialTier`. With a rank that isn't listed here, the dialog opens with no row marked.
 */
const ROLES: { tier: string | null; label: string; text: string; color: string; icon: IconName }[] = [
  {
    tier: null,
    label: 'Regular Citizen',
    text: 'Revoke official privileges; standard platform user',
    color: '#9ca3af',
    icon: 'person',
  },
  {
    tier: 'trial',
    label: 'Trial Official',
    text: 'Onboarding official role; observer and trainee',
    color: hues.blue[400],
    icon: 'eye',
  },
  {
    tier: 'organizer',
    label: 'Event Organizer',
    text: 'Regional event host; room badge & wings frame (no mod console)',
    color: hues.purple[500],
    icon: 'calendar',
  },
  {
    tier: 'helper',
    label: 'Official CS',
    text: 'Room moderation, warn, kick, mute, and ban requests',
    color: hues.emerald[400],
    icon: 'headset',
  },
  {
    tier: 'bd',
    label: 'Official BD',
    text: 'Regional business development, staff liaison & ban requests',
    color: hues.amber[500],
    icon: 'briefcase',
  },
];

/**
 * Tapping a row only changes local state. The server hears of it when the dialog's action passes
 * the user's id and the selected tier to `run`. The current rank shown at the top comes from
 * `targetUser`, so it doesn't follow the selection.
 */
export function RoleAssignmentModal({ visible, targetUser, onClose }: TargetModalProps) {
  // The dossier's query key begins with `CONSOLE_KEY` too, so a changed rank concerns an open
  // dossier as well as the lists.
  const { busy, run } = useDeed(assignRegionalRole, {
    changes: [CONSOLE_KEY],
    failure: ['Role Assignment Error', 'Failed to update role'],
    // The reply may be missing. The alert then has its title only, and the modal closes all the
    // same.
    onDone(reply) {
      AppAlert.alert('Role Updated', reply?.message);
      onClose();
    },
  });
  // `||` turns undefined and an empty string into null. The row for regular citizens has null as
  // its tier, and undefined would not equal it.
  const [tier, setTier] = useState(targetUser?.officialTier || null);
  // Remembers which user object the selection belongs to. The comparison is by reference, so a
  // fresh object for the same user also resets the selection.
  const [chosenFor, setChosenFor] = useState(targetUser);
  // For another user, the selection starts with their current rank.
  if (chosenFor !== targetUser) {
    // Setting state while rendering makes React render again at once, before anything is shown.
    // Storing the user ends this after one extra pass, because the condition is then false.
    // Example: after a user with 'bd', one without a rank arrives; `tier` goes from 'bd' to null
    // before Save Role can be pressed for the second user.
    setChosenFor(targetUser);
    setTier(targetUser?.officialTier || null);
  }
  // This return has to stay below the hooks, since React needs the same hooks in the same order on
  // each render. After it, `targetUser` is known to be set.
  if (!visible || !targetUser) return null;

  return (
    <Dialog
      title="Assign Regional Role"
      icon="shield"
      color={hues.amber[500]}
      action="Save Role"
      busy={busy}
      onAction={() => void run(targetUser._id, tier)}
      onClose={onClose}
    >
      <Target user={targetUser}>
        <Text style={shared.fact}>
          {'Current Role: '}
          <Text style={styles.current}>{targetUser.officialTier?.toUpperCase() || 'REGULAR CITIZEN'}</Text>
        </Text>
      </Target>
      <Text style={shared.label}>Select Permitted Role (Capped at BD):</Text>
      {ROLES.map((role) => {
        const isChosen = role.tier === tier;
        // The disc's tint is the role's colour with two hex digits of opacity appended: '#9ca3af'
        // becomes '#9ca3af22', about 13% opaque. Colours in `ROLES` must therefore be six-digit
        // hex values, not names or rgba().
        return (
          <Pressable
            key={role.label}
            accessibilityRole="radio"
            accessibilityState={{ checked: isChosen }}
            onPress={() => setTier(role.tier)}
            style={[styles.role, isChosen && styles.chosen]}
          >
            <View style={[styles.disc, { backgroundColor: `${role.color}22` }]}>
              <Icon name={role.icon} size={19} color={role.color} />
            </View>
            <View style={styles.words}>
              <Text style={[styles.label, isChosen && styles.chosenLabel]}>{role.label}</Text>
              <Text style={shared.fact}>{role.text}</Text>
            </View>
            {isChosen && <Icon name="checkmark-circle" size={20} color={hues.amber[400]} />}
          </Pressable>
        );
      })}
      <View style={[styles.role, styles.locked]}>
        <View style={styles.disc}>
          <Icon name="lock-closed" size={17} color={colors.text.faint} />
        </View>
        <View style={styles.words}>
          <Text style={styles.label}>Super Admin / Manager Tier</Text>
          <Text style={shared.fact}>
            Higher management tiers can only be appointed by the Platform Owner.
          </Text>
        </View>
      </View>
    </Dialog>
  );
}

/**
 * `chosen` and `locked` hold only what differs from `role` and must follow it in the style array
 * to win.
 */
const styles = StyleSheet.create({
  current: { color: hues.amber[300], fontWeight: '800' },
  role: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    padding: 9,
    borderRadius: 13,
    borderWidth: 1.5,
    borderColor: 'rgba(255, 255, 255, 0.09)',
    backgroundColor: 'rgba(255, 255, 255, 0.04)',
  },
  chosen: { borderColor: hues.amber[500], backgroundColor: 'rgba(245, 158, 11, 0.12)' },
  locked: { opacity: 0.6, borderStyle: 'dashed' },
  disc: {
    width: 38,
    height: 38,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 19,
    backgroundColor: 'rgba(255, 255, 255, 0.07)',
  },
  words: { flex: 1 },
  label: { color: hues.lilac[400], fontSize: 13.5, lineHeight: 19, fontWeight: '800' },
  chosenLabel: { color: hues.white },
});
