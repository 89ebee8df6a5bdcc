// The room itself, from bottom to top: background, header, seats, chat, bar, sheets, effects.

import { useQuery } from '@tanstack/react-query';
import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { inboxQuery, unreadInInbox } from '@/features/chat/lists';
import { EffectsLayer } from '@/features/effects/effects-layer';
import { useIsCrampedByVideo } from '@/hooks/use-is-cramped-by-video';
import { useIsInFuture } from '@/hooks/use-is-in-future';
import { textOf } from '@/lib/api/json';
import { letGoOfFocus } from '@/lib/platform/let-go-of-focus';
import { TapShield } from '@/lib/platform/tap-shield';
import { roomServices } from '@/lib/room-services';
import { shortId } from '@/lib/short-id';
import { useRoomStore } from '@/store/room.store';
import { useBottomInset, useTopInset } from '@/ui/safe-insets';
import { useScale } from '@/ui/scale';
import { forgetWantedDraft, useWantedDraft } from '../chat/mention';
import { BarOutline, RoomChatBottomBar } from '../chat/room-chat-bottom-bar';
import { RoomChatStream } from '../chat/room-chat-stream';
import { toggleFollow } from '../handlers/follow-room';
import { toggleMic, toggleSpeaker } from '../handlers/sound-buttons';
import { openUserCard } from '../handlers/user-card';
import { RoomBackground } from '../header/room-background';
import { RoomEventBanner } from '../header/room-event-banner';
import { RoomTopHeader } from '../header/room-top-header';
import { openGame } from '../modals/games';
import { SafeComponentErrorBoundary } from '../modals/safe-component-error-boundary';
import { useRoomModalsStore } from '../room-modals.store';
import { splitSuperSeat } from '../seats/seat-layouts';
import { roomChildren } from './children';
import { FloatingLayer } from './layers/floating-layer';
import { WatchLayer } from './layers/watch-layer';
import { getRoomStyles } from './room-styles';
import { useSending } from './sending/use-sending';
import { QuickTasks } from './stage/quick-tasks';
import { SeatStage } from './stage/seat-stage';
import { useSeatPress } from './stage/use-seat-press';
import { useStageHeights } from './stage/use-stage-heights';
import type { RoomModel } from './use-room-model';

/**
 * Before scaling. Subtracted from the header's height to place the lamp: if the header is 120 high
 * and `s(36)` is 36, the lamp starts at 84 and ends level with the header.
 */
const LAMP_HEIGHT = 36;

/** A room appears in three frames: 0 has its name and colours, 1 adds seats and bar, and 2 everything else. */
export const FRAME_WITH_SEATS = 1;
/**
 * The frames must stay in ascending order: the seats are compared with `>=`, so that they remain
 * in frame 2.
 */
export const FRAME_WITH_ALL = 2;

/** The number of unread direct messages, including those of strangers. */
function useUnreadCount(): number {
  // Both parts count as 0 until the inbox has loaded. With 3 unread in `main` and 2 in `unknown`,
  // the result is 5.
  const { data: inbox } = useQuery({ ...inboxQuery, select: unreadInInbox });
  return (inbox?.main ?? 0) + (inbox?.unknown ?? 0);
}

// These functions are created once, so that the chat does not render again because of them.
const pressAvatar = (userId: string, displayName: string) => {
  letGoOfFocus();
  openUserCard(userId, { displayName });
};
/**
 * Without a `matchId`, the game is opened with that field undefined.
 */
const joinTable = (gameType: string, matchId?: string) => openGame({ gameType, matchId });

interface RoomViewProps {
  model: RoomModel;
  /** Only the data of a room card is available so far. */
  isOutline: boolean;
  /** See `FRAME_WITH_SEATS`. */
  frame: number;
  /**
   * Goes to the seat presses as it is, but the stage counts as focused only once the room is
   * whole, too.
   */
  isFocused: boolean;
  /**
   * Here it matters only whether this is above 0, which means that the keyboard is open.
   */
  keyboardHeight: number;
  /**
   * Called by the bottom bar, which does not exist in frame 0.
   */
  onExpandChat: (isExpanded: boolean) => void;
}

export function RoomView({
  model,
  isOutline,
  frame,
  isFocused,
  keyboardHeight,
  onExpandChat,
}: RoomViewProps) {
  const isWhole = frame === FRAME_WITH_ALL;
  const { room, roomId, myUserId, me, identityByUserId, isMyAnonymous } = model;
  // False while the user's id is unknown or the room has no list of subscribers yet.
  const isSubscribed = myUserId !== null && (room.subscribers ?? []).includes(myUserId);
  const { scale, s } = useScale();
  const styles = getRoomStyles(scale);
  const isCrampedByVideo = useIsCrampedByVideo();
  const topInset = useTopInset();
  const insetsBottom = useBottomInset();
  const unreadCount = useUnreadCount();
  const { customTheme } = room;
  // Inside these selectors, `s` is the store's state and hides the scaling function `s` from
  // above.
  const pocket = useRoomStore((s) => s.activeLuckyPocket);
  // The header gets the number of shares only while this is true. An expired pocket and one with 0
  // shares left both become null there.
  const isPocketOpen = useIsInFuture(pocket?.expiresAt);
  // An estimate that is used until the bar reports its real height.
  const [barHeight, setBarHeight] = useState(100);
  // Stays 0 until the header has been measured. The lamp's `top` is negative until then.
  const [headerHeight, setHeaderHeight] = useState(0);
  const isSpeakerMuted = useRoomStore((s) => s.isSpeakerMuted);
  // Selects just the text, which is handed to the bar as a draft. The bar gets `forgetWantedDraft`
  // along with it to clear the draft.
  const wantedDraft = useWantedDraft(({ text }) => text);
  const pressSeat = useSeatPress(model, isFocused);
  // `known` is undefined if there is no user id, or if the room has no identity for it.
  const sending = useSending(roomId, {
    userId: myUserId,
    known: myUserId ? identityByUserId[myUserId] : undefined,
    me,
    isAnonymous: isMyAnonymous,
  });
  // `maxSeats` stands in while there is no `seatsArray`, and 0 if that is missing, too. With no
  // array and a `maxSeats` of 10, the stage is measured for 10 seats. An empty array is still an
  // array, so it gives the number of its layout seats and not `maxSeats`.
  const seatCount = room.seatsArray
    ? splitSuperSeat(room.seatsArray).layoutSeats.length
    : (room.maxSeats ?? 0);
  // `chatHeight` is also the height of the empty view that holds the chat's place before frame 2,
  // so that the layout does not jump when the chat appears.
  const { onBodyLayout, chatHeight, seatArea } = useStageHeights(seatCount, keyboardHeight > 0);
  // Nothing is switched locally: `isSubscribed` follows from `room.subscribers`, so the room has
  // to be synchronised before the button changes. If `toggleFollow` gives undefined, no resync is
  // requested.
  const toggleSubscribe = async () => {
    if ((await toggleFollow(roomId, isSubscribed)) !== undefined) roomServices.requestResync();
  };

  // Frame 0 already contains the background, the header as an outline, the event banner, the
  // scoreboard, the watch layer and an outline of the bar. Later siblings are drawn over earlier
  // ones unless a `zIndex` says otherwise, so the order matters.
  return (
    // The second tap of a double tap on a room would take a seat, with an open microphone.
    <TapShield style={styles.container}>
      <RoomBackground
        backgroundUrl={room.backgroundUrl}
        themeKey={(textOf(room.theme) || textOf(room.decoration?.themePackId) || 'default').toLowerCase()}
        themeVersion={room.themeVersion}
        videoUrl={customTheme?.kind === 'video' ? customTheme.url : null}
        videoAssetId={room.decoration?.videoAssetId ?? null}
        posterUrl={customTheme?.posterUrl ?? (customTheme?.kind === 'image' ? customTheme.url : null)}
      />
      <RoomTopHeader
        // Until the user has entered, the header would report that voice is unavailable.
        isOutline={isOutline || !isWhole}
        roomName={room.roomName}
        displayId={room.displayId || shortId(room._id)}
        coverUri={room.photoUrl || room.backgroundUrl || null}
        pagePinnedUntil={room.pagePinnedUntil}
        eliteTagUntil={room.eliteTagUntil}
        lifetimeGiftedValue={room.lifetimeGiftedValue}
        level={room.level}
        pinnedAvatar={room.pinnedAvatar}
        isOwner={model.isOwner}
        isModerator={model.isModerator}
        canAccessSettings={model.canAccessRoomSettings}
        isSubscribed={isSubscribed}
        luckyPocketSharesLeft={(isPocketOpen && pocket?.remainingShares) || null}
        totalOccupantsCount={model.occupantCount}
        topInset={topInset}
        onHeightChange={setHeaderHeight}
        onToggleSubscribe={() => void toggleSubscribe()}
      />
      <RoomEventBanner activeEvent={room.activeEvent} />
      {isWhole && <FloatingLayer model={model} isKeyboardOpen={keyboardHeight > 0} barHeight={barHeight} />}
      {isWhole && model.isOwner && (
        // Placed beside the header's statistics, where it covers no seats, battles or videos.
        <View style={[styles.floatingLampWrapper, { top: headerHeight - s(LAMP_HEIGHT) }]}>
          <roomChildren.RoomLamp roomId={roomId} isOwner />
        </View>
      )}
      <roomChildren.PkScoreboard roomId={roomId} canControl={model.isModerator} />
      <WatchLayer
        roomId={roomId}
        myUserId={myUserId}
        isOwner={model.isOwner}
        isModerator={model.isModerator}
      />
      <View onLayout={onBodyLayout} style={{ flex: 1 }}>
        <View style={[styles.seatAreaWrapper, { zIndex: 10, pointerEvents: 'box-none' }]}>
          <View style={[styles.seatAreaScroll, { pointerEvents: 'box-none' }]}>
            {frame >= FRAME_WITH_SEATS && (
              <SeatStage
                room={room}
                roomId={roomId}
                myUserId={myUserId}
                me={me}
                identityByUserId={identityByUserId}
                isMyAnonymous={isMyAnonymous}
                isModerator={model.isModerator}
                isFocused={isFocused && isWhole}
                width={seatArea.width}
                height={seatArea.height}
                onPressSeat={pressSeat}
              />
            )}
            {isWhole && !isCrampedByVideo && <QuickTasks roomId={roomId} isOwner={model.isOwner} />}
          </View>
        </View>
        {isWhole ? (
          <RoomChatStream
            height={chatHeight}
            identityByUserId={identityByUserId}
            onPressAvatar={pressAvatar}
            onJoinTable={joinTable}
          />
        ) : (
          <View style={{ height: chatHeight }} />
        )}
      </View>
      {frame < FRAME_WITH_SEATS ? (
        <BarOutline insetsBottom={insetsBottom} />
      ) : (
        <RoomChatBottomBar
          onSendMessage={sending.onSendMessage}
          onSendImage={sending.onSendImage}
          isSendingImage={sending.isSendingImage}
          insetsBottom={insetsBottom}
          isMicMuted={model.isMicClosed}
          isSpeakerMuted={isSpeakerMuted}
          onToggleMic={toggleMic}
          onToggleSpeaker={toggleSpeaker}
          unreadMessagesCount={unreadCount}
          externalDraft={wantedDraft}
          onClearExternalDraft={forgetWantedDraft}
          isChatBanned={Boolean(room.chatBanned)}
          chatBanUntil={room.chatBanned?.until ?? null}
          onHeight={setBarHeight}
          onExpandChange={onExpandChat}
        />
      )}
      {isWhole && (
        <>
          <Pranks />
          <SafeComponentErrorBoundary name="EffectsLayer">
            <EffectsLayer bottomInset={barHeight} />
          </SafeComponentErrorBoundary>
        </>
      )}
    </TapShield>
  );
}

/**
 * Needs no props or state, so it is created once. The effect below can use it without listing it
 * as a dependency.
 */
const endPrank = () => useRoomStore.getState().setActivePrank(null);

/** During a game, pranks are shown between its players instead of here. */
function Pranks() {
  const prank = useRoomStore((s) => s.activePrank);
  const isPlaying = useRoomModalsStore((s) => s.activeSheet === 'game');
  // Removes the prank from the store instead of just hiding it. Otherwise it would appear here,
  // late, as soon as the game is closed.
  useEffect(() => {
    if (prank && isPlaying) endPrank();
  }, [prank, isPlaying]);
  // Effects run after rendering, so `isPlaying` is checked here as well. Without that, the prank
  // could flash up before the effect has removed it.
  return prank && !isPlaying && <roomChildren.PrankEmoteOverlay activePrank={prank} onFinished={endPrank} />;
}
