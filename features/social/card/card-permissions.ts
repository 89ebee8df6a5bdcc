// What the card offers to moderators and owners. The server still decides.

type ModerationAction = 'mute' | 'unseat' | 'kick' | 'ban';

interface PopoutViewer {
  isSelf?: boolean;
  isTargetOwner?: boolean;
  isHost?: boolean;
  isAppAdmin?: boolean;
  isModerator?: boolean;
  targetId?: string;
  /** What the server allows, by target user. Some servers only send a boolean. */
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
  viewerIsHost: boolean;
  hasPromoteToggle?: boolean;
}

/** Only the owner of a room can appoint its admins. */
export const canShowRoleAction = ({
  isSelf,
  targetIsOwner,
  viewerIsHost,
  hasPromoteToggle = true,
}: RoleViewer): boolean => !isSelf && !targetIsOwner && viewerIsHost && hasPromoteToggle;
