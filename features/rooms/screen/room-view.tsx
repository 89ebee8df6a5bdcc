// The room itself, layer over layer: background, header, seats, chat, bar, sheets, effects.

import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { View } from 'react-native';
import { listInboxConversations } from '@/features/chat/api';
import { EffectsLayer } from '@/features/effects/effects-layer';
import { useIsAhead } from '@/hooks/use-is-ahead';
import { useLowCinema } from '@/hooks/use-low-cinema';
import { CHAT_QUERY_KEYS } from '@/lib/query-keys';
import { useRoomStore } from '@/store/room.store';
import { useBottomInset, useTopInset } from '@/ui/safe-insets';
import { useScale } from '@/ui/scale';
import { RoomChatBottomBar } from '../chat/room-chat-bottom-bar';
import { RoomChatStream } from '../chat/room-chat-stream';
import { RoomBackground } from '../header/room-background';
import { RoomEventBanner } from '../header/room-event-banner';
import { RoomTopHeader } from '../header/room-top-header';
import { SafeComponentErrorBoundary } from '../modals/safe-component-error-boundary';
import { splitSuperSeat } from '../seats/seat-layouts';
import { roomChildren } from './children';
import { FloatingLayer } from './layers/floating-layer';
import { WatchLayer } from './layers/watch-layer';
import { getRoomStyles } from './room-styles';
import { QuickTasks } from './stage/quick-tasks';
import { SeatStage } from './stage/seat-stage';
import { useStageHeights } from './stage/use-stage-heights';
import type { RoomModel } from './use-room-model';

const LAMP_HEIGHT = 36;
const INBOX_FRESH_MS = 30_000;

function useUnreadCount(): number {
  const { data } = useQuery({
    queryKey: CHAT_QUERY_KEYS.inboxBadgeCount,
    queryFn: listInboxConversations,
    staleTime: INBOX_FRESH_MS,
  });
  const threads = [...(data?.directMessages ?? []), ...(data?.messageRequests ?? [])];
  return threads.reduce((sum, { unreadCount }) => sum + (unreadCount ?? 0), 0);
}

interface RoomViewProps {
  model: RoomModel;
  /** Only what a room card knew is there yet. */
  isOutline: boolean;
  isFocused: boolean;
  keyboardHeight: number;
  onExpandChat: (isExpanded: boolean) => void;
}

export function RoomView({ model, isOutline, isFocused, keyboardHeight, onExpandChat }: RoomViewProps) {
  const { room, roomId, interactions, sending } = model;
  const { scale, s } = useScale();
  const styles = getRoomStyles(scale);
  const isLowCinema = useLowCinema();
  const topInset = useTopInset();
  const insetsBottom = useBottomInset();
  const unreadCount = useUnreadCount();
  const own = room.customTheme;
  const pocket = model.activeLuckyPocket;
  const isPocketOpen = useIsAhead(pocket?.expiresAt);
  const [barHeight, setBarHeight] = useState(100);
  const prank = useRoomStore((s) => s.activePrank);
  const seatCount = room.seatsArray
    ? splitSuperSeat(room.seatsArray).layoutSeats.length
    : (room.maxSeats ?? 0);
  const { onBodyLayout, chatHeight, seatArea } = useStageHeights(seatCount, keyboardHeight > 0);

  return (
    <View style={styles.container}>
      <RoomBackground
        backgroundUrl={room.backgroundUrl}
        themeKey={(room.theme || room.decoration?.themePackId || 'default').toLowerCase()}
        themeVersion={room.themeVersion}
        videoUrl={own?.kind === 'video' ? own.url : null}
        videoAssetId={room.decoration?.videoAssetId ?? null}
        posterUrl={own?.posterUrl ?? (own?.kind === 'image' ? own.url : null)}
      />
      <roomChildren.RoomMusicPlayer room={room} myUserId={model.myUserId} />
      <RoomTopHeader
        isOutline={isOutline}
        roomName={room.roomName}
        displayId={room.displayId || room._id.slice(-6).toUpperCase()}
        coverUri={room.photoUrl || room.backgroundUrl || null}
        pagePinnedUntil={room.pagePinnedUntil}
        eliteTagUntil={room.eliteTagUntil}
        lifetimeGiftedValue={room.lifetimeGiftedValue}
        level={room.level}
        pinnedAvatar={room.pinnedAvatar}
        isOwner={model.isOwner}
        isModerator={model.isModerator}
        canAccessSettings={model.canAccessRoomSettings}
        isSubscribed={model.isSubscribed}
        luckyPocketSharesLeft={(isPocketOpen && pocket?.remainingShares) || null}
        totalOccupantsCount={model.totalOccupantsCount}
        topInset={topInset}
        onHeightChange={interactions.handleHeaderHeightChange}
        onOpenRoomInfo={interactions.handleOpenRoomInfoSheet}
        onToggleSubscribe={interactions.handleToggleSubscribeStable}
        onOpenContributionPodium={interactions.handleOpenContributionPodium}
        onOpenLuckyPocketGrab={interactions.handleOpenLuckyPocketGrab}
        onOpenMembers={interactions.handleOpenMembersModal}
        onOpenSettings={interactions.handleOpenSettingsModal}
        onOpenExit={interactions.handleOpenExitModal}
      />
      <RoomEventBanner activeEvent={room.activeEvent} />
      <FloatingLayer model={model} isKeyboardOpen={keyboardHeight > 0} barHeight={barHeight} />
      {model.isOwner && (
        // Beside the figures of the header, where it covers neither seats nor battles nor films.
        <View style={[styles.floatingLampWrapper, { top: model.headerHeight - s(LAMP_HEIGHT) }]}>
          <roomChildren.RoomLamp roomId={roomId} isOwner />
        </View>
      )}
      <roomChildren.PkScoreboard roomId={roomId} canControl={model.isModerator} />
      <WatchLayer
        roomId={roomId}
        myUserId={model.myUserId}
        isOwner={model.isOwner}
        isModerator={model.isModerator}
      />
      <View onLayout={onBodyLayout} style={{ flex: 1 }}>
        <View style={[styles.seatAreaWrapper, { zIndex: 10, pointerEvents: 'box-none' }]}>
          <View style={[styles.seatAreaScroll, { pointerEvents: 'box-none' }]}>
            <SeatStage
              room={room}
              roomId={roomId}
              myUserId={model.myUserId}
              me={model.myIdentities?.[0]}
              identityByUserId={model.identityByUserId}
              isMyAnonymous={model.isMyAnonymous}
              isModerator={model.isModerator}
              isFocused={isFocused}
              width={seatArea.width}
              height={seatArea.height}
              onPressSeat={model.seatActions.handleSeatPress}
            />
            {!isLowCinema && <QuickTasks roomId={roomId} isOwner={model.isOwner} />}
          </View>
        </View>
        <RoomChatStream
          height={chatHeight}
          identityByUserId={model.identityByUserId}
          onPressAvatar={interactions.handlePressAvatar}
          onOpenLudo={interactions.handleOpenLudo}
          onJoinLudoMatch={interactions.handleJoinLudoMatch}
          onJoinTableMatch={interactions.handleJoinTableMatch}
        />
      </View>
      <RoomChatBottomBar
        onSendMessage={sending.onSendMessage}
        onSendImage={sending.onSendImage}
        isSendingImage={sending.isSendingImage}
        insetsBottom={insetsBottom}
        isMicMuted={model.isMicMuted}
        isSpeakerMuted={model.isSpeakerMuted}
        onToggleMic={model.toggleMic}
        onToggleSpeaker={interactions.handleToggleSpeaker}
        onOpenEmoji={interactions.handleOpenEmoji}
        onOpenGiftDrawer={interactions.handleOpenGiftDrawer}
        onOpenMoreMenu={interactions.handleOpenMoreMenu}
        onOpenInRoomMessages={interactions.handleOpenInRoomMessages}
        unreadMessagesCount={unreadCount}
        externalDraft={model.mentionDraft}
        onClearExternalDraft={interactions.handleClearMentionDraft}
        isChatBanned={Boolean(room.chatBanned)}
        chatBanUntil={room.chatBanned?.until ?? null}
        onHeight={setBarHeight}
        onExpandChange={onExpandChat}
      />
      {prank && (
        <roomChildren.PrankEmoteOverlay
          activePrank={prank}
          onFinished={() => useRoomStore.getState().setActivePrank(null)}
        />
      )}
      <SafeComponentErrorBoundary name="EffectsLayer">
        <EffectsLayer bottomInset={barHeight} />
      </SafeComponentErrorBoundary>
    </View>
  );
}
