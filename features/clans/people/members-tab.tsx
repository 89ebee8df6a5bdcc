/*
 * Shows the family's members in order of place, with the viewer's own options for the family below
 * them. Two pieces of state control what lies on top: the member whose card is open, and whether
 * leadership is being transferred. A row only gets a manage button if the viewer's role allows it,
 * and pressing it selects the member for MemberActions. Requests are left to that card, the
 * transfer dialog and useLeaving. Places are counted from the position in the list, so the members
 * must arrive already ranked.
 */
import { router } from 'expo-router';
import { memo, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useGrowingList } from '@/hooks/use-growing-list';
import { formatNumber } from '@/lib/formatters';
import type { FamilyMember, FamilyRole } from '@/shared/wire/family';
import { CurrencyIcon } from '@/ui/currency-icon';
import { Icon, type IconName } from '@/ui/icon';
import { Avatar } from '@/ui/identity/avatar';
import { LevelBadge } from '@/ui/identity/level-badges';
import { Pressable } from '@/ui/pressable';
import { type Load, Loaded } from '@/ui/primitives/loaded';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';
import { useLeaving } from '../settings/use-leaving';
import { MemberActions } from './member-actions';
import { mayManage, nameOf, ROLE_COLORS } from './roles';
import { TransferLeadershipModal } from './transfer-leadership-modal';

/**
 * Indexed by place minus one: place 1 takes the first medal. Place 4 finds nothing and falls back
 * to "#4".
 */
const MEDALS = ['🥇', '🥈', '🥉'];
/**
 * Background and border for the first three places, in the order of the medals. From place 4 on
 * the lookup gives undefined, which React Native ignores in a style list, so the card keeps its
 * plain colours.
 */
const TINTS = [
  { backgroundColor: 'rgba(255, 215, 0, 0.09)', borderColor: 'rgba(255, 215, 0, 0.36)' },
  { backgroundColor: 'rgba(148, 163, 184, 0.08)', borderColor: 'rgba(148, 163, 184, 0.3)' },
  { backgroundColor: 'rgba(217, 119, 6, 0.08)', borderColor: 'rgba(217, 119, 6, 0.3)' },
];
/**
 * One shared array for the time without data. An empty array written in the component would be a
 * new one at every render, and would look like a changed list to whatever compares it.
 */
const NOBODY: FamilyMember[] = [];

interface MembersTabProps {
  members: Load<FamilyMember[]>;
  role: FamilyRole;
  viewerId: string;
}

/**
 * The options at the bottom lie outside Loaded, so leaving or disbanding does not depend on the
 * list being there. Only the transfer waits for the data, as it needs members to choose from.
 */
export function MembersTab({ members, role, viewerId }: MembersTabProps) {
  const { t } = useTranslation('clans');
  // Holds the member as it was when the row was pressed. A newer list does not alter an open card.
  // The card is keyed by user id, so choosing someone else starts a fresh one.
  const [target, setTarget] = useState<FamilyMember | null>(null);
  // The transfer dialog stays mounted and is only shown or hidden by this flag, unlike the member
  // card, which exists only while there is a target.
  const [isTransferring, setTransferring] = useState(false);
  const shown = useGrowingList(members.data ?? NOBODY);
  const { askToLeave, askToDisband, isLeaving } = useLeaving();
  // A leader can transfer or disband, but gets no option to leave here; leaving is offered as part
  // of the transfer. Officers and plain members can only leave.
  return (
    <>
      <Loaded of={members}>
        {shown.map((member, index) => (
          <MemberRow
            key={member.userId}
            member={member}
            place={index + 1}
            onManage={mayManage(role, viewerId, member) ? setTarget : undefined}
          />
        ))}
      </Loaded>
      <View style={styles.actions}>
        {role === 'leader' ? (
          <>
            <Action
              icon="swap-horizontal"
              text={t('transferLeadership')}
              disabled={!members.data}
              onPress={() => setTransferring(true)}
            />
            <Action icon="trash-outline" text={t('disbandClan')} isDanger onPress={askToDisband} />
          </>
        ) : (
          <Action
            icon="log-out-outline"
            text={t('leaveClan')}
            isDanger
            disabled={isLeaving}
            onPress={askToLeave}
          />
        )}
      </View>
      {target && (
        <MemberActions
          key={target.userId}
          member={target}
          isViewerLeader={role === 'leader'}
          onClose={() => setTarget(null)}
        />
      )}
      <TransferLeadershipModal
        visible={isTransferring}
        onClose={() => setTransferring(false)}
        members={members.data ?? NOBODY}
        myUserId={viewerId}
      />
    </>
  );
}

interface MemberRowProps {
  member: FamilyMember;
  place: number;
  /** Only set if the viewer may manage the member. */
  onManage?: (member: FamilyMember) => void;
}

/**
 * memo works because the tab passes setTarget itself, which stays the same function between
 * renders. An arrow function in its place would be new each time, and opening a card would then
 * render every shown row again.
 */
const MemberRow = memo(function MemberRow({ member, place, onManage }: MemberRowProps) {
  const { t } = useTranslation('clans');
  // The default covers contributionCoins only when it is undefined, not null. The levels further
  // down use ?? and so cover both.
  const { userId, clanRole, avatarUrl, avatarFrame, blueLevel, pinkLevel, contributionCoins = 0 } = member;
  const name = nameOf(member);
  // Colours both the ring and the role's badge. A role without an entry, should the data contain
  // one, is drawn like a plain member.
  const color = ROLE_COLORS[clanRole] ?? ROLE_COLORS.member;
  // The manage button lies beside the Pressable that opens the profile, so one tap can't do both.
  // Without that button the person's part gets 14 of padding at its end instead of 6.
  return (
    <View style={[styles.card, TINTS[place - 1]]}>
      <Pressable
        accessibilityLabel={name}
        onPress={() => router.push({ pathname: '/user/[id]', params: { id: userId } })}
        style={[styles.person, !onManage && styles.alone]}
      >
        <Text allowFontScaling={false} style={[styles.place, place > 3 && styles.number]}>
          {MEDALS[place - 1] ?? `#${place}`}
        </Text>
        <View style={[styles.ring, { borderColor: color }]}>
          <Avatar
            uri={avatarUrl}
            frame={avatarFrame ?? null}
            label={name}
            userId={userId}
            size={46}
            animated={false}
          />
          {clanRole === 'leader' && (
            <Text allowFontScaling={false} style={styles.crown}>
              👑
            </Text>
          )}
        </View>
        <View style={styles.texts}>
          <View style={styles.line}>
            <Text numberOfLines={1} style={styles.name}>
              {name}
            </Text>
            {(clanRole === 'leader' || clanRole === 'officer') && (
              <Text numberOfLines={1} style={[styles.role, { backgroundColor: color }]}>
                {t(clanRole === 'leader' ? 'leader' : 'coLeader')}
              </Text>
            )}
          </View>
          <View style={styles.line}>
            <LevelBadge variant="gifter" level={blueLevel ?? 1} size="xs" animated={false} />
            <LevelBadge variant="performer" level={pinkLevel ?? 1} size="xs" animated={false} />
          </View>
        </View>
        <View style={styles.share}>
          <View style={styles.line}>
            <CurrencyIcon type="gold" amount={contributionCoins} size={14} />
            <Text style={styles.coins}>{formatNumber(contributionCoins)}</Text>
          </View>
          <Text numberOfLines={1} style={styles.contributed}>
            {t('contributed')}
          </Text>
        </View>
      </Pressable>
      {onManage && (
        <Pressable
          accessibilityLabel={`Manage ${name}`}
          hitSlop={6}
          onPress={() => onManage(member)}
          style={styles.manage}
        >
          <Icon name="ellipsis-vertical" size={18} color="#cdbdf2" />
        </Pressable>
      )}
    </View>
  );
});

interface ActionProps {
  icon: IconName;
  text: string;
  isDanger?: boolean;
  disabled?: boolean;
  onPress: () => void;
}

/**
 * The suffixes are alpha values in hex: 66 is 102 of 255, or 40%, for the border, and 14 is 20 of
 * 255, or about 8%, for the background. Both colours must therefore be six-digit hex.
 */
function Action({ icon, text, isDanger, disabled, onPress }: ActionProps) {
  const color = isDanger ? hues.red[400] : colors.accent.gold;
  return (
    <Pressable
      disabled={disabled}
      onPress={onPress}
      style={[styles.action, { borderColor: `${color}66`, backgroundColor: `${color}14` }]}
    >
      <Icon name={icon} size={18} color={color} />
      <Text style={[styles.actionText, { color }]}>{text}</Text>
    </Pressable>
  );
}

/**
 * Some numbers depend on each other. The ring around the avatar of 46 adds 2 of padding and 2 of
 * border on each side, which makes 54, and its radius of 27 is half of that. Change one and the
 * others must follow. The fixed width of the place keeps the avatars in line, whether a medal or a
 * number stands before them.
 */
const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    borderRadius: 20,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.08)',
    backgroundColor: 'rgba(255, 255, 255, 0.05)',
  },
  person: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 8, padding: 10, paddingEnd: 6 },
  alone: { paddingEnd: 14 },
  place: { width: 26, fontSize: 21, lineHeight: 29, textAlign: 'center' },
  number: { color: colors.accent.gold, fontSize: 13, lineHeight: 19, fontWeight: '800' },
  ring: { padding: 2, marginHorizontal: 5, borderWidth: 2, borderRadius: 27 },
  crown: { position: 'absolute', top: -16, alignSelf: 'center', start: 15, fontSize: 16, lineHeight: 21 },
  texts: { flex: 1, gap: 4, alignItems: 'flex-start' },
  line: { flexDirection: 'row', alignItems: 'center', gap: 5, maxWidth: '100%' },
  name: { flexShrink: 1, color: hues.white, fontSize: 14.5, lineHeight: 21, fontWeight: '700' },
  role: {
    paddingHorizontal: 6,
    borderRadius: 7,
    overflow: 'hidden',
    color: '#180a29',
    fontSize: 9.5,
    lineHeight: 16,
    fontWeight: '800',
  },
  share: { alignItems: 'flex-end' },
  coins: { color: '#ffe3a0', fontSize: 12.5, lineHeight: 18, fontWeight: '800' },
  contributed: { color: '#9a8cc0', fontSize: 10, lineHeight: 14 },
  manage: { alignItems: 'center', justifyContent: 'center', width: 34, minHeight: 44, marginEnd: 4 },
  actions: { gap: 10, marginTop: 12 },
  action: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 9,
    minHeight: 48,
    paddingHorizontal: 16,
    borderRadius: 24,
    borderWidth: 1,
  },
  actionText: { fontSize: 14.5, lineHeight: 21, fontWeight: '800' },
});
