/*
 * Builds the handlers by which the room's buttons open and close its sheets, pickers and game
 * tables. They look up latest.current when they are called, so the same handlers keep working
 * after the screen is drawn again. Where a window needs a match or a recipient, that value is set
 * first and the window is made visible after it.
 */
import { roomModalSetters } from '../room-modals.store';
import type { LatestInteractions } from './interaction-params';

export type OpenerHandlers = ReturnType<typeof createOpeners>;

export function createOpeners(latest: LatestInteractions) {
  /** The match is chosen first: the table reads it when it opens. */
  const joinTableMatch = (gameType: string, matchId?: string | null): void => {
    const p = latest.current;
    // The setters of the last three tables are not part of the screen's parameters, so they come
    // from the store directly.
    const own = roomModalSetters;
    // Pairs the setter of the match with the one that opens the table, in this order, because they
    // are taken apart by position below.
    const tables = {
      viru: [p.setSelectedViruMatchId, p.setViruModalVisible],
      carrom: [p.setSelectedCarromMatchId, p.setCarromModalVisible],
      pool: [p.setSelectedPoolMatchId, p.setPoolModalVisible],
      'teen-patti': [own.setSelectedTeenPattiMatchId, own.setTeenPattiModalVisible],
      'who-is-the-spy': [own.setSelectedSpyMatchId, own.setSpyModalVisible],
      draw: [own.setSelectedDrawMatchId, own.setDrawModalVisible],
    } as const;
    // A game without an entry here does nothing. The check also makes the cast below true, and
    // keeps out inherited names such as "toString".
    if (!Object.hasOwn(tables, gameType)) return;
    const [choose, open] = tables[gameType as keyof typeof tables];
    // A missing or empty id becomes null, which also clears the match chosen for an earlier visit.
    choose(matchId || null);
    open(true);
  };

  const openLudo = (matchId: string | null): void => {
    latest.current.setSelectedLudoMatchId(matchId);
    latest.current.setLudoModalVisible(true);
  };

  // Null is set as well, so the drawer does not keep the recipient of the last time.
  const openGifts = (recipientId: string | null): void => {
    latest.current.setPreselectedRecipientId(recipientId);
    latest.current.setGiftDrawerVisible(true);
  };

  return {
    handleOpenRoomInfoSheet: () => latest.current.setRoomInfoSheetVisible(true),
    handleOpenContributionPodium: () => latest.current.setContributionPodiumVisible(true),
    handleOpenMusicModal() {
      // Does nothing for users who are not moderators. The handler after it opens the same window
      // without asking for that role.
      if (latest.current.isModerator) latest.current.setMusicModalVisible(true);
    },
    handleOpenMusicDiskDirect: () => latest.current.setMusicModalVisible(true),
    handleOpenLuckyPocketGrab: () => latest.current.setLuckyPocketGrabModalVisible(true),
    handleOpenMembersModal: () => latest.current.setMembersModalVisible(true),
    handleOpenSettingsModal: () => latest.current.setSettingsModalVisible(true),
    handleOpenExitModal: () => latest.current.setExitOrMinimizeModalVisible(true),
    handleOpenRoomRocket: () => latest.current.setRocketModalVisible(true),
    handleOpenSuperRocket: () => latest.current.setSuperRocketModalVisible(true),
    handleOpenSeatQueue: () => latest.current.setSeatQueueModalVisible(true),
    handleOpenEmoji: () => latest.current.setEmojiPickerVisible(true),
    handleCloseEmojiPicker: () => latest.current.setEmojiPickerVisible(false),
    handleCloseGiftDrawer: () => latest.current.setGiftDrawerVisible(false),
    handleCloseEmptySeatModal: () => latest.current.setEmptySeatModalIndex(null),
    handleCloseLuckyWinModal: () => latest.current.setLuckyWinModalResult(null),
    handleOpenMoreMenu: () => latest.current.setMoreMenuVisible(true),
    handleOpenInRoomMessages: () => latest.current.setInRoomMessagesModalVisible(true),
    handleOpenGiftDrawer: () => openGifts(null),
    handleOpenGiftForUser: (userId: string) => openGifts(userId),
    handleOpenLudo: () => openLudo(null),
    handleJoinLudoMatch: (matchId?: string | null) => openLudo(matchId || null),
    handleJoinTableMatch: joinTableMatch,
    // The setter expects a function of the old height. The new height replaces it whatever it was:
    // 120 is passed on as a function that returns 120.
    handleHeaderHeightChange: (height: number) => latest.current.setHeaderHeight(() => height),
    // Drops whatever the toggle returns, so the button neither gets a result nor waits for one.
    handleToggleSubscribeStable: () => void latest.current.handleToggleSubscribe(),
    handleOpenVoiceDebug() {},
  };
}
