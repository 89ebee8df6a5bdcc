/*
 * Shows a card for one family member, from which the viewer can change the member's role or remove
 * them. The two requests are separate deeds with different timing. A role change runs while the
 * card is open and closes it on success. A removal first closes the card, then asks, and only runs
 * once the question is confirmed. Whether the viewer may manage this member at all must be settled
 * before the card is opened, since the removal option is shown without a check.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useCloseIfMounted } from '@/hooks/use-close-if-mounted';
import { useDeed } from '@/hooks/use-deed';
import { AppAlert } from '@/lib/alert';
import type { FamilyMember } from '@/shared/wire/family';
import { Icon, type IconName } from '@/ui/icon';
import { Avatar } from '@/ui/identity/avatar';
import { Pressable } from '@/ui/pressable';
import { CenterModal } from '@/ui/sheets/center-modal';
import { PremiumCard } from '@/ui/sheets/premium-card';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';
import { kickClanMember, setClanRole } from '../api';
import { FAMILY_KEYS } from '../refresh';
import { nameOf } from './roles';

interface MemberActionsProps {
  member: FamilyMember;
  /**
   * Only decides whether the role options appear. Removal does not depend on it, so an officer
   * gets a card without them.
   */
  isViewerLeader: boolean;
  onClose: () => void;
}

/** What the viewer may do with a member. */
export function MemberActions({ member, isViewerLeader, ...props }: MemberActionsProps) {
  // A role change may finish after the user has closed the card by hand. The parent's onClose
  // clears whichever member is selected, so a late call could close the card of another member;
  // this wrapper is used for every close here.
  const close = useCloseIfMounted(props.onClose);
  const { t } = useTranslation('clans');
  const { userId, clanRole, avatarUrl, avatarFrame } = member;
  const name = nameOf(member);

  // The type leaves out "leader": this request moves a member between the two lower roles, and
  // leadership is handed over in a dialog of its own.
  const change = useDeed((role: 'officer' | 'member') => setClanRole(userId, role), {
    changes: FAMILY_KEYS,
    failure: [t('common:error'), 'Could not update member role.'],
    // The card goes first, so the message does not appear over a card that still shows the old
    // role.
    onDone() {
      close();
      AppAlert.alert(t('common:success'), t('roleUpdated'));
    },
  });
  const remove = useDeed(() => kickClanMember(userId), {
    changes: FAMILY_KEYS,
    failure: [t('common:error'), 'Could not remove member.'],
    // There is no close here, because askToRemove has closed the card before the request could
    // start.
    onDone: () => AppAlert.alert(t('common:success'), t('memberRemoved')),
  });
  const askToRemove = () => {
    // The question replaces this card, and its action continues after the card is gone.
    close();
    AppAlert.alert(t('confirmKickTitle'), t('confirmKickMessage', { name }), [
      { text: t('common:cancel'), style: 'cancel' },
      { text: t('removeFromFamily'), style: 'destructive', onPress: () => void remove.run() },
    ]);
  };

  // A leader sees at most one role option: a plain member can be appointed, an officer demoted,
  // and for another leader there is neither. The role "officer" is shown with the text for a
  // co-leader.
  return (
    <CenterModal visible onClose={close} maxWidth={360}>
      <PremiumCard variant="elevated" accentHighlight style={styles.card}>
        <View style={styles.head}>
          <Avatar
            uri={avatarUrl}
            frame={avatarFrame ?? null}
            label={name || 'U'}
            size={48}
            animated={false}
          />
          <View style={styles.texts}>
            <Text accessibilityRole="header" numberOfLines={1} style={styles.name}>
              {name}
            </Text>
            <Text style={styles.role}>
              {t(clanRole === 'officer' ? 'coLeader' : clanRole === 'leader' ? 'leader' : 'member')}
            </Text>
          </View>
        </View>
        {isViewerLeader && clanRole === 'member' && (
          <Option
            icon="shield"
            color={hues.sky[400]}
            text={t('appointCoLeader')}
            disabled={change.busy}
            onPress={() => void change.run('officer')}
          />
        )}
        {isViewerLeader && clanRole === 'officer' && (
          <Option
            icon="arrow-down"
            color={hues.slate[400]}
            text={t('demoteToMember')}
            disabled={change.busy}
            onPress={() => void change.run('member')}
          />
        )}
        <Option
          icon="person-remove"
          color={hues.red[500]}
          text={t('removeFromFamily')}
          onPress={askToRemove}
        />
        <Option icon="close" color={hues.lilac[600]} text={t('common:cancel')} onPress={close} />
      </PremiumCard>
    </CenterModal>
  );
}

interface OptionProps {
  icon: IconName;
  color: string;
  text: string;
  disabled?: boolean;
  onPress: () => void;
}

/**
 * The background is the icon's colour with the alpha 1f added, 31 of 255 or about 12%. This needs
 * a colour written as # and six hex digits; an rgba() string would give an invalid colour. The
 * text is white except for the red option, recognised by comparing its colour.
 */
const Option = ({ icon, color, text, disabled, onPress }: OptionProps) => (
  <Pressable disabled={disabled} onPress={onPress} style={[styles.option, { backgroundColor: `${color}1f` }]}>
    <Icon name={icon} size={19} color={color} />
    <Text style={[styles.optionText, color === hues.red[500] && { color }]}>{text}</Text>
  </Pressable>
);

const styles = StyleSheet.create({
  card: { width: '100%', padding: 18 },
  head: { flexDirection: 'row', alignItems: 'center', gap: 13, marginBottom: 14 },
  texts: { flex: 1 },
  name: { color: hues.white, fontFamily: fonts.displayBold, fontSize: 18, lineHeight: 27 },
  role: { color: hues.lilac[600], fontSize: 12.5, lineHeight: 18 },
  option: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 48,
    marginTop: 9,
    paddingHorizontal: 15,
    borderRadius: 15,
  },
  optionText: { flexShrink: 1, color: hues.white, fontSize: 14.5, lineHeight: 21, fontWeight: '700' },
});
