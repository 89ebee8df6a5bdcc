// Decides which buttons a user's card ("popout") shows to moderators and owners. The server checks every action again.

type ModerationAction = 'mute' | 'unseat' | 'kick' | 'ban';

interface PopoutViewer {
  isSelf?: boolean;
  isTargetOwner?: boolean;
  /** The viewer owns the room. */
  isHost?: boolean;
  isAppAdmin?: boolean;
  isModerator?: boolean;
  targetId?: string;
  /** The actions that the server allows, by target user. Some servers send a boolean, which is ignored. */
  viewerCanModerate?: Record<string, string[]> | boolean | null;
}

export function computePopoutModerationPermissions(viewer: PopoutViewer) {
  const { isSelf, isTargetOwner, isHost, isAppAdmin, isModerator, targetId, viewerCanModerate } = viewer;
  const allowedActions =
    typeof viewerCanModerate === 'object' && targetId && Object.hasOwn(viewerCanModerate ?? {}, targetId)
      ? (viewerCanModerate?.[targetId] ?? [])
      : null;
  const canModerateTargetInRoom =
    !isSelf && !isTargetOwner && Boolean(isHost || isAppAdmin || isModerator) && allowedActions?.length !== 0;
  const can = (action: ModerationAction) => allowedActions?.includes(action) ?? canModerateTargetInRoom;
  return {
    allowedActions,
    canModerateTargetInRoom,
    canMute: can('mute'),
    canUnseat: can('unseat'),
    canKick: can('kick'),
    canBan: can('ban'),
  };
}

interface RoleViewer {
  isSelf: boolean;
  targetIsOwner: boolean;
  /** The viewer owns the room. */
  viewerIsHost: boolean;
  /** The card was opened where admins can be appointed. */
  hasPromoteToggle?: boolean;
}

/** Whether the card shows "Make admin" or "Remove admin". Only the owner of a room can do that. */
export const canShowRoleAction = ({
  isSelf,
  targetIsOwner,
  viewerIsHost,
  hasPromoteToggle = true,
}: RoleViewer): boolean => !isSelf && !targetIsOwner && viewerIsHost && hasPromoteToggle;
