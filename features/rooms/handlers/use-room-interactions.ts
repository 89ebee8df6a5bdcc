// The room's buttons: what they open, send and toggle.
import type { RefObject } from 'react';
import type { RoomSnapshot, WireSeat } from '@/shared/wire/room';
import type { roomModalSetters } from '../room-modals.store';
import type { IdentityMap } from '../screen/derived/people';
import { createEmptySeatActions, type EmptySeatHandlers } from './empty-seat-actions';
import { createOpeners, type OpenerHandlers } from './openers';
import { createPersonActions, type PersonHandlers } from './person-actions';
import { createReactionActions, type ReactionHandlers } from './reaction-actions';
import { useHandlers } from './use-handlers';

type ModalSetters = Pick<
  typeof roomModalSetters,
  | 'setRoomInfoSheetVisible'
  | 'setContributionPodiumVisible'
  | 'setMusicModalVisible'
  | 'setLuckyPocketGrabModalVisible'
  | 'setMembersModalVisible'
  | 'setSettingsModalVisible'
  | 'setExitOrMinimizeModalVisible'
  | 'setRocketModalVisible'
  | 'setSuperRocketModalVisible'
  | 'setSeatQueueModalVisible'
  | 'setEmojiPickerVisible'
  | 'setGiftDrawerVisible'
  | 'setMoreMenuVisible'
  | 'setInRoomMessagesModalVisible'
  | 'setLudoModalVisible'
  | 'setViruModalVisible'
  | 'setCarromModalVisible'
  | 'setPoolModalVisible'
  | 'setEmptySeatModalIndex'
  | 'setLuckyWinModalResult'
  | 'setPreselectedRecipientId'
  | 'setSelectedLudoMatchId'
  | 'setSelectedViruMatchId'
  | 'setSelectedCarromMatchId'
  | 'setSelectedPoolMatchId'
  | 'setSelectedSeatIndex'
  | 'setSelectedUser'
>;

export interface RoomInteractionsParams extends ModalSetters {
  isModerator: boolean;
  canSitOnLockedSeat: boolean;
  room: RoomSnapshot | null;
  mySeat?: WireSeat | null;
  isMicMuted: boolean;
  myUserId: string | null;
  identityByUserId: IdentityMap;
  /** The seat of the open sheet. */
  emptySeatModalIndex: number | null;
  setHeaderHeight: (update: (height: number) => number) => void;
  handleToggleSubscribe: () => unknown;
  setSpeakerMuted: (isMuted: boolean) => void;
  /** A text for the chat bar to take in. */
  setMentionDraft: (draft: string | null) => void;
  /** The empty text takes the reaction away. */
  setSeatReaction: (userId: string, key: string) => void;
  /** The screen ends a waiting timer when it closes. */
  ownEmojiReactionTimerRef: RefObject<ReturnType<typeof setTimeout> | null>;
  /** True when the message went out at once. */
  send: (message: object) => boolean;
}

export type LatestInteractions = Readonly<RefObject<RoomInteractionsParams>>;

export type RoomInteractionHandlers = OpenerHandlers & PersonHandlers & ReactionHandlers & EmptySeatHandlers;

export const useRoomInteractions = (params: RoomInteractionsParams): RoomInteractionHandlers =>
  useHandlers(createRoomInteractions, params);

export const createRoomInteractions = (latest: LatestInteractions): RoomInteractionHandlers => ({
  ...createOpeners(latest),
  ...createPersonActions(latest),
  ...createReactionActions(latest),
  ...createEmptySeatActions(latest),
});
