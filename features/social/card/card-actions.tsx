import { useTranslation } from 'react-i18next';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { openChat } from '@/lib/navigation';
import { isAnonymousId } from '@/shared/anonymous-id';
import type { WireSeat } from '@/shared/wire/room';
import { colors, hues } from '@/ui/theme';
import { ActionTile, type ActionTileProps } from './action-tile';
import { canShowRoleAction, computePopoutModerationPermissions } from './card-permissions';
import type { Relation } from './use-relation';

/** Data and permissions from the place where the card was opened. All of it is missing outside of rooms. */
export interface CardSurroundings {
  roomId?: string;
  seat?: WireSeat | null;
  isHost?: boolean;
  isModerator?: boolean;
  isAppAdmin?: boolean;
  isTargetModerator?: boolean;
  isMicMuted?: boolean;
  viewerCanModerate?: Record<string, string[]> | boolean | null;
  onSendGift?: (userId: string) => unknown;
  onMention?: (name: string) => unknown;
  /** Called before the card opens another screen, so that a sheet that would cover that screen can close. */
  onLeave?: () => void;
  onPrivateMessage?: (userId: string, name: string) => unknown;
  onMuteSeatToggle?: () => unknown;
  onKickSeat?: () => unknown;
  onKickFromRoom?: (userId: string) => unknown;
  onBanFromRoom?: (userId: string) => unknown;
  onPromoteToggle?: () => unknown;
  onLeaveSeat?: () => unknown;
  onMicToggle?: () => unknown;
}

export interface CardActionsProps extends CardSurroundings {
  userId: string;
  name: string;
  isSelf: boolean;
  isTargetOwner: boolean;
  /** Staff of the application, not of the room. */
  isTargetStaff: boolean;
  /** Null for anonymous users. */
  relation: Relation | null;
  /** One has blocked the other. */
  isBlockedEitherWay: boolean;
  onFollowToggle: () => unknown;
  /** Asks for confirmation first. */
  onAsk: (action: 'kick' | 'ban' | 'chat-ban' | 'block') => void;
  onClose: () => void;
}

/** In narrower windows, the tiles are closer together, so that six still fit in one row. */
const NARROW = 390;

type Tile = ActionTileProps | false | null | undefined;

/** Actions for everybody, then those for the seat, and those for moderators. */
export function CardActions(props: CardActionsProps) {
  const social = useSocialTiles(props).filter((tile) => !!tile);
  const seat = useSeatTiles(props).filter((tile) => !!tile);
  const moderation = useModerationTiles(props).filter((tile) => !!tile);
  const draw = (tile: ActionTileProps) => <ActionTile key={tile.label} {...tile} />;
  const { width } = useWindowDimensions();
  return (
    <>
      {social.length > 0 && <View style={[styles.bar, styles.social]}>{social.map(draw)}</View>}
      {seat.length + moderation.length > 0 && (
        <View style={[styles.bar, width < NARROW && styles.tight]}>
          {seat.map(draw)}
          {seat.length > 0 && moderation.length > 0 && <View style={styles.divider} />}
          {moderation.map(draw)}
        </View>
      )}
    </>
  );
}

const RELATIONS = {
  friends: { icon: 'people', color: colors.status.successText, text: 'action_friends' },
  following: { icon: 'checkmark', color: hues.purple[400], text: 'action_following' },
  none: { icon: 'person-add', color: hues.blue[400], text: 'action_follow' },
} as const;

function useSocialTiles(props: CardActionsProps): Tile[] {
  const { userId, name, seat, isSelf, relation, onClose, onSendGift, onMention, onPrivateMessage } = props;
  const { t } = useTranslation('rooms');
  const close = (action: () => unknown) => () => {
    onClose();
    action();
  };
  const look = relation && RELATIONS[relation];
  return [
    !isSelf &&
      !props.isBlockedEitherWay &&
      !!look && {
        icon: look.icon,
        color: look.color,
        label: t(look.text),
        active: relation !== 'none',
        onPress: props.onFollowToggle,
      },
    // Gifts for anonymous users can only be addressed to their seat.
    !!onSendGift &&
      (!!seat || !(isSelf || isAnonymousId(userId))) && {
        icon: 'gift',
        color: hues.gold.pure,
        label: t('gift'),
        displayLabel: t('action_gift'),
        primary: true,
        onPress: close(() => onSendGift(userId)),
      },
    !isSelf &&
      !!relation && {
        icon: 'chatbubble-ellipses',
        color: hues.sky[400],
        label: t('message'),
        displayLabel: t('action_message'),
        onPress: close(() => {
          if (onPrivateMessage) return onPrivateMessage(userId, name);
          props.onLeave?.();
          openChat(userId, 'dm');
        }),
      },
    !isSelf &&
      !!onMention && {
        icon: 'at',
        color: hues.slate[300],
        label: t('mention'),
        displayLabel: t('action_mention'),
        onPress: close(() => onMention(name)),
      },
    // Only for anonymous users: all others can be blocked in a private chat. Outside of rooms, anonymous users are shown
    // with another id, which can't be blocked.
    !isSelf &&
      !relation &&
      !props.isBlockedEitherWay &&
      !!props.roomId && {
        icon: 'hand-left-outline',
        color: colors.status.dangerText,
        label: t('chat:block'),
        onPress: () => props.onAsk('block'),
      },
  ];
}

const permissionsOf = (props: CardActionsProps) =>
  computePopoutModerationPermissions({ ...props, targetId: props.userId });

function useSeatTiles(props: CardActionsProps): Tile[] {
  const { t } = useTranslation('rooms');
  const { seat, isSelf, isMicMuted = false, onClose, onLeaveSeat } = props;
  const { onMicToggle, onMuteSeatToggle, onKickSeat } = props;
  if (!seat) return [];
  const { canMute, canUnseat } = permissionsOf(props);
  const isInCharge = props.isHost || props.isAppAdmin || props.isModerator;
  const muteSeat: Tile = !!onMuteSeatToggle && {
    icon: seat.isMuted ? 'volume-high' : 'volume-mute',
    color: hues.sky[400],
    label: seat.isMuted ? 'Unmute seat' : 'Mute seat',
    displayLabel: seat.isMuted ? t('action_unmute') : t('action_mute'),
    active: seat.isMuted,
    onPress: onMuteSeatToggle,
  };
  if (isSelf) {
    return [
      isInCharge && seat.isMuted && muteSeat,
      !!onMicToggle && {
        icon: isMicMuted ? 'mic-off' : 'mic',
        color: isMicMuted ? colors.status.dangerText : colors.status.successText,
        label: isMicMuted ? 'Unmute mic' : 'Mute mic',
        displayLabel: isMicMuted ? t('action_unmute') : t('action_mute'),
        active: !isMicMuted,
        onPress: onMicToggle,
      },
      !!onLeaveSeat && {
        icon: 'log-out-outline',
        color: hues.red[300],
        label: t('leave1'),
        displayLabel: t('action_leave'),
        onPress() {
          onClose();
          onLeaveSeat();
        },
      },
    ];
  }
  return [
    canMute && muteSeat,
    canUnseat &&
      !!onKickSeat && {
        icon: 'person-remove-outline',
        color: colors.status.dangerFill,
        label: t('removeSeat'),
        displayLabel: t('action_remove'),
        onPress: onKickSeat,
      },
  ];
}

function useModerationTiles(props: CardActionsProps): Tile[] {
  const { t } = useTranslation('rooms');
  const { roomId, isSelf, isHost = false, isTargetOwner, isTargetModerator = false } = props;
  const { onAsk, onKickFromRoom, onBanFromRoom, onPromoteToggle } = props;
  const { canKick, canBan } = permissionsOf(props);
  const canChangeRole = canShowRoleAction({
    isSelf,
    targetIsOwner: isTargetOwner,
    viewerIsHost: isHost,
    hasPromoteToggle: !!onPromoteToggle,
  });
  return [
    canKick &&
      !!onKickFromRoom &&
      !isTargetModerator &&
      !props.isTargetStaff && {
        icon: 'exit-outline',
        color: hues.red[300],
        // The text begins with an emoji, which a screen reader would read out.
        label: t('KickFromRoom').replace(/^\P{L}+/u, ''),
        displayLabel: t('action_kick'),
        onPress: () => onAsk('kick'),
      },
    !!roomId &&
      canBan &&
      !!onBanFromRoom && {
        icon: 'ban-outline',
        color: colors.status.dangerFill,
        label: 'Ban from room',
        displayLabel: t('action_ban'),
        onPress: () => onAsk('ban'),
      },
    !!roomId &&
      canBan && {
        icon: 'chatbubble-ellipses-outline',
        color: colors.status.dangerText,
        label: 'Chat ban',
        displayLabel: t('action_mute'),
        onPress: () => onAsk('chat-ban'),
      },
    // Admins of a room are known by name, so an anonymous user can't become one.
    canChangeRole &&
      !!props.relation &&
      !!onPromoteToggle && {
        icon: isTargetModerator ? 'shield-outline' : 'shield-checkmark',
        color: '#d8b4fe',
        label: isTargetModerator ? 'Remove admin' : 'Make admin',
        displayLabel: isTargetModerator ? t('action_demote') : t('action_admin'),
        active: isTargetModerator,
        onPress: onPromoteToggle,
      },
  ];
}

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'center',
    columnGap: 9,
    rowGap: 12,
    paddingVertical: 8,
  },
  social: { columnGap: 16 },
  tight: { columnGap: 4 },
  divider: { width: 1, height: 40, backgroundColor: 'rgba(255, 255, 255, 0.14)' },
});
