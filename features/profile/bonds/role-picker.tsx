/*
 * Lets the user pick a kinship role and then invite one person from a list of eligible friends.
 * The chosen role lives in local state and drives the highlighted chip, the description below the
 * chips and the role that an invitation carries. Two queries feed the list: the eligible people,
 * and the couple, whose partner is left out. Tapping invite on a row runs the shared invitation
 * deed, which closes the picker on success or shows a toast on failure.
 */
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { listKinshipEligible, requestKinship } from '@/features/social/api';
import { coupleQuery } from '@/features/social/relations';
import { useCloseIfMounted } from '@/hooks/use-close-if-mounted';
import { useDeed } from '@/hooks/use-deed';
import { showAppToast } from '@/lib/alert';
import { listOf } from '@/lib/api/json';
import { formatNumber } from '@/lib/formatters';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import type { EligiblePerson, KinshipRole } from '@/shared/wire/social';
import { diagonal, gradient } from '@/ui/identity/gradient';
import { Pressable } from '@/ui/pressable';
import { CloseButton } from '@/ui/primitives/close-button';
import { SafeModal } from '@/ui/safe-modal';
import { Text } from '@/ui/text';
import { colors, fonts } from '@/ui/theme';
import { EligibleList } from '../parts/eligible-list';
import { nameOf } from '../parts/person-row';
import { bondFailureHandler } from './bond-toasts';
import { AVAILABLE_ROLES } from './roles';

interface RolePickerProps {
  /**
   * The user whose couple is looked up and whose kinship query counts as changed after an
   * invitation.
   */
  userId: string;
  onClose: () => void;
}

/** Sends an invitation to become kin: the user picks a role and a person. */
export function RolePicker({ userId, ...props }: RolePickerProps) {
  // Used by the close button, the system's close request and the invitation, which may finish well
  // after the tap.
  const close = useCloseIfMounted(props.onClose);
  const { t } = useTranslation(['friends', 'common']);
  const { data: couple } = useQuery(coupleQuery(userId));
  // The starting role needs an entry in AVAILABLE_ROLES, since its description is shown at once.
  const [role, setRole] = useState<KinshipRole>('bestie');
  const eligible = useQuery({
    queryKey: APP_QUERY_KEYS.bonds.kinshipEligible,
    queryFn: listKinshipEligible,
    // Filters what this component sees, while the cache keeps the full answer. Until the couple
    // has loaded, or if there is no partner, the id compared with is undefined, so nobody is
    // removed. The function is new on each render, so the filter runs again once the partner is
    // known.
    select: ({ items }) => listOf(items).filter(({ userId: id }) => id !== couple?.partner?.userId),
  });
  // The assertion holds as long as each role that setRole receives comes from AVAILABLE_ROLES. A
  // KinshipRole without an entry there would make chosen undefined and break the description.
  const chosen = AVAILABLE_ROLES.find((candidate) => candidate.role === role)!;

  // The person comes from the tapped row, but the role comes from the state. With "sister"
  // highlighted, inviting someone calls requestKinship with that person's userId and "sister".
  const invitation = useDeed((person: EligiblePerson) => requestKinship(person.userId, role), {
    changes: [APP_QUERY_KEYS.bonds.kinship(userId)],
    failure: bondFailureHandler('Could Not Send Invite', 'Failed to send Kinship invitation.'),
    // The first argument, the server's answer, isn't needed. The second is the person passed to
    // the deed, so the toast names whoever was invited.
    onDone(_, person) {
      close();
      showAppToast('Invitation Sent! 🤝', `Kinship invitation sent to ${nameOf(person)}.`);
    },
  });
  return (
    <SafeModal visible transparent statusBarTranslucent animationType="fade" onRequestClose={close}>
      <View style={styles.screen}>
        <View style={styles.card}>
          <View style={styles.head}>
            <Text accessibilityRole="header" numberOfLines={1} style={styles.title}>
              {t('selectRole')}
            </Text>
            <CloseButton onPress={close} />
          </View>
          <View style={styles.roles}>
            {AVAILABLE_ROLES.map(({ role: offered, labelKey, colors }) => (
              <Pressable
                key={offered}
                accessibilityRole="radio"
                accessibilityState={{ checked: offered === role }}
                onPress={() => setRole(offered)}
                style={[styles.role, offered === role && [gradient(diagonal([...colors])), styles.chosen]]}
              >
                <Text style={[styles.roleText, offered === role && styles.chosenText]}>{t(labelKey)}</Text>
              </Pressable>
            ))}
          </View>
          <Text style={styles.description}>{t(chosen.descKey)}</Text>
          <Text style={styles.heading}>Eligible Friends (100k+ Gifted)</Text>
          <EligibleList
            of={eligible}
            maxHeight={260}
            size={36}
            describe={(coins) => `${formatNumber(coins)} coins gifted`}
            action={t('invite')}
            ask={invitation}
            empty={{
              text: `No eligible friends found. Gift ${formatNumber(100_000)} coins to someone to form a Kinship bond!`,
            }}
          />
        </View>
      </View>
    </SafeModal>
  );
}

/**
 * The border of an unselected role is transparent rather than absent, so choosing a role colours
 * it without shifting the layout.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, justifyContent: 'center', padding: 18, backgroundColor: colors.surface.backdrop },
  card: {
    width: '100%',
    maxWidth: 420,
    maxHeight: '80%',
    alignSelf: 'center',
    gap: 12,
    padding: 18,
    borderRadius: 26,
    borderWidth: 1,
    borderColor: colors.border.lilac,
    backgroundColor: colors.surface.sheet,
  },
  head: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  title: { flex: 1, fontFamily: fonts.displayBold, fontSize: 19, lineHeight: 28, color: colors.text.bright },
  roles: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  role: {
    minHeight: 38,
    justifyContent: 'center',
    paddingHorizontal: 16,
    borderRadius: 19,
    borderWidth: 1,
    borderColor: 'transparent',
    backgroundColor: colors.surface.soft,
  },
  chosen: { borderColor: colors.text.bright },
  roleText: { fontSize: 14, lineHeight: 20, fontWeight: '600', color: colors.text.soft },
  chosenText: { fontWeight: '800', color: colors.text.bright },
  description: { fontSize: 13.5, lineHeight: 20, fontStyle: 'italic', color: colors.text.soft },
  heading: { fontSize: 14, lineHeight: 20, fontWeight: '800', color: colors.text.bright },
});
