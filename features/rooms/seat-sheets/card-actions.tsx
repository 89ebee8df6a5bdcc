import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { AppAlert } from '@/lib/alert';
import type { WireSeat } from '@/shared/wire/room';
import { ActionTile, type ActionTileProps } from './action-tile';
import { canShowRoleAction, computePopoutModerationPermissions } from './card-permissions';

export interface CardActionsProps {
  userId: string;
  name: string;
  seat?: WireSeat | null;
  isSelf: boolean;
  isHost: boolean;
  isModerator: boolean;
  isAppAdmin: boolean;
  isTargetOwner: boolean;
  isTargetModerator: boolean;
  /** Of the application, not of the room. */
  isTargetStaff: boolean;
  isMicMuted: boolean;
  viewerCanModerate?: Record<string, string[]> | boolean | null;
  onSendGift: (userId: string) => unknown;
  onMention: (name: string) => unknown;
  onPrivateMessage: (userId: string) => unknown;
  onMuteSeatToggle: () => unknown;
  onKickSeat: () => unknown;
  onKickFromRoom: (userId: string) => unknown;
  onBanFromRoom: (userId: string) => unknown;
  onPromoteToggle: () => unknown;
  onLeaveSeat: () => unknown;
  onMicToggle: () => unknown;
  onClose: () => void;
}

type Tile = ActionTileProps | false | null | undefined;

/** What everybody can do and what belongs to the seat; below it, what those who keep order can do. */
export function CardActions(props: CardActionsProps) {
  const social = useSocialTiles(props).filter((tile) => !!tile);
  const seat = useSeatTiles(props).filter((tile) => !!tile);
  const order = useOrderTiles(props).filter((tile) => !!tile);
  const draw = (tile: ActionTileProps) => <ActionTile key={tile.label} {...tile} />;
  return (
    <>
      {social.length + seat.length > 0 && (
        <View style={styles.bar}>
          {social.map(draw)}
          {social.length > 0 && seat.length > 0 && <View style={styles.divider} />}
          {seat.map(draw)}
        </View>
      )}
      {order.length > 0 && <View style={styles.bar}>{order.map(draw)}</View>}
    </>
  );
}

function useSocialTiles({ userId, name, seat, isSelf, onClose, ...on }: CardActionsProps): Tile[] {
  const { t } = useTranslation('rooms');
  const close = (action: () => unknown) => () => {
    onClose();
    action();
  };
  return [
    (!isSelf || !!seat) && {
      icon: 'gift',
      color: '#ffd700',
      label: t('gift'),
      displayLabel: t('action_gift'),
      primary: true,
      onPress: close(() => on.onSendGift(userId)),
    },
    !isSelf && {
      icon: 'chatbubble-ellipses',
      color: '#38bdf8',
      label: t('message'),
      displayLabel: t('action_message'),
      onPress: close(() => on.onPrivateMessage(userId)),
    },
    !isSelf && {
      icon: 'at',
      color: '#cbd5e1',
      label: t('mention'),
      displayLabel: t('action_mention'),
      onPress: close(() => on.onMention(name)),
    },
  ];
}

const permissionsOf = (props: CardActionsProps) =>
  computePopoutModerationPermissions({ ...props, targetId: props.userId });

function useSeatTiles(props: CardActionsProps): Tile[] {
  const { t } = useTranslation('rooms');
  const { seat, isSelf, isMicMuted, onClose, onLeaveSeat, onMicToggle, onMuteSeatToggle, onKickSeat } = props;
  if (!seat) return [];
  const { canMute, canUnseat } = permissionsOf(props);
  const isInCharge = props.isHost || props.isAppAdmin || props.isModerator;
  const muteSeat: Tile = {
    icon: seat.isMuted ? 'volume-high' : 'volume-mute',
    color: '#38bdf8',
    label: seat.isMuted ? 'Unmute seat' : 'Mute seat',
    displayLabel: seat.isMuted ? t('action_unmute') : t('action_mute'),
    active: seat.isMuted,
    onPress: onMuteSeatToggle,
  };
  if (isSelf) {
    return [
      isInCharge && seat.isMuted && muteSeat,
      {
        icon: isMicMuted ? 'mic-off' : 'mic',
        color: isMicMuted ? '#f87171' : '#4ade80',
        label: isMicMuted ? 'Unmute mic' : 'Mute mic',
        displayLabel: isMicMuted ? t('action_unmute') : t('action_mute'),
        active: !isMicMuted,
        onPress: onMicToggle,
      },
      {
        icon: 'log-out-outline',
        color: '#fca5a5',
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
    canUnseat && {
      icon: 'person-remove-outline',
      color: '#ef4444',
      label: t('removeSeat'),
      displayLabel: t('action_remove'),
      onPress: onKickSeat,
    },
  ];
}

function useOrderTiles(props: CardActionsProps): Tile[] {
  const { t } = useTranslation('rooms');
  const { userId, name, isSelf, isHost, isTargetOwner, isTargetModerator, isTargetStaff, onClose } = props;
  const { canKick, canBan } = permissionsOf(props);
  const ban = () => {
    props.onBanFromRoom(userId);
    onClose();
  };
  const askToBan = () =>
    AppAlert.alert(t('banFromRoomTitle', { name: name || t('thisUser') }), t('banFromRoomWarning'), [
      { text: t('common:cancel'), style: 'cancel' },
      { text: t('banFromRoomConfirm'), style: 'destructive', onPress: ban },
    ]);
  const hasRole = canShowRoleAction({ isSelf, targetIsOwner: isTargetOwner, viewerIsHost: isHost });
  return [
    canKick &&
      !isTargetModerator &&
      !isTargetStaff && {
        icon: 'exit-outline',
        color: '#fca5a5',
        label: t('KickFromRoom').replace(/^\P{L}+/u, ''),
        displayLabel: t('action_kick'),
        onPress() {
          props.onKickFromRoom(userId);
          onClose();
        },
      },
    canBan && {
      icon: 'ban-outline',
      color: '#ef4444',
      label: 'Ban from room',
      displayLabel: t('action_ban'),
      onPress: askToBan,
    },
    hasRole && {
      icon: isTargetModerator ? 'shield-outline' : 'shield-checkmark',
      color: '#d8b4fe',
      label: isTargetModerator ? 'Remove admin' : 'Make admin',
      displayLabel: isTargetModerator ? t('action_demote') : t('action_admin'),
      active: isTargetModerator,
      onPress: props.onPromoteToggle,
    },
  ];
}

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'center',
    columnGap: 8,
    rowGap: 12,
    paddingVertical: 8,
  },
  divider: { width: 1, height: 40, backgroundColor: 'rgba(255, 255, 255, 0.14)' },
});
