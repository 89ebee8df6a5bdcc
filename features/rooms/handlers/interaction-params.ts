// What the room's buttons need of the screen, as it was drawn last.
import type { RefObject } from 'react';
import type { RoomSnapshot, WireSeat } from '@/shared/wire/room';
import type { roomModalSetters } from '../room-modals.store';
import type { IdentityMap } from '../screen/derived/people';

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
