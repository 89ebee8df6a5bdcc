// The route of a live room. Decides who may enter, and what they see until then.
import { useLocalSearchParams, useNavigation, useRouter } from 'expo-router';
import { useEffect, useState } from 'react';
import { isBlockCode } from '@/features/friends/block-texts';
import { useHasOnboarded } from '@/features/onboarding/use-has-onboarded';
import { turnBack, typedPinFor } from '@/features/room-session/open-room';
import { useFramesDrawn } from '@/hooks/use-frames-drawn';
import { usePostJoinReady } from '@/hooks/use-post-join-ready';
import { ApiError } from '@/lib/api/client';
import { onTableGameEvent } from '@/lib/event-buses';
import { recordRender } from '@/lib/perf-counters';
import { mayInvite } from '@/lib/rate-limit';
import { isPinWanted } from '@/lib/room-pin';
import { useEvent } from '@/lib/use-event';
import type { RoomSnapshot } from '@/shared/wire/room';
import { useRoomStore } from '@/store/room.store';
import { AppBackground } from '@/ui/app-background';
import { RoomBlockedModal } from './header/room-blocked-notice';
import { useRoomModalsStore } from './room-modals.store';
import { RoomBanned, RoomFailure, RoomLoading } from './screen/entry/closed-door';
import { PinCard } from './screen/entry/pin-card';
import { useGameOnArrival } from './screen/entry/use-game-on-arrival';
import { useRoomEntry } from './screen/entry/use-room-entry';
import { handleRoomBackPress } from './screen/leaving/leave-room';
import { LeavingState } from './screen/leaving/leaving-state';
import { useLeaving } from './screen/leaving/use-leaving';
import { useActivityLoads } from './screen/loads/use-room-loads';
import { useSheetPrefetch } from './screen/loads/use-sheet-prefetch';
import { RoomScreenErrorBoundary } from './screen/room-screen-error-boundary';
import { RoomSheets } from './screen/room-sheets';
import { FRAME_WITH_ALL, FRAME_WITH_SEATS, RoomView } from './screen/room-view';
import { runRoomAhead } from './screen/run-ahead';
import { useHappenings } from './screen/use-happenings';
import { useKeyboardHeight } from './screen/use-keyboard-height';
import { type RoomModel, useRoomModel } from './screen/use-room-model';
import { useRoomScreenLifecycle } from './screen/use-room-screen-lifecycle';

/**
 * `insteadOf` is the room whose screen this one has replaced. `autoGame` and `matchId` name a game to open, and `asked`
 * is the time of that request.
 */
type Parameters = Partial<Record<'id' | 'password' | 'insteadOf' | 'autoGame' | 'matchId' | 'asked', string>>;

const isRoomId = (id: unknown): id is string =>
  typeof id === 'string' && id.trim() !== '' && id !== 'undefined';

export function RoomDetailScreenWrapper() {
  const router = useRouter();
  const { id } = useLocalSearchParams<Parameters>();
  const roomId = typeof id === 'string' ? id : undefined;
  return (
    <RoomScreenErrorBoundary router={router} roomId={roomId}>
      {/* The key makes sure that no state of one room is left in the next. */}
      <RoomScreen key={roomId} />
    </RoomScreenErrorBoundary>
  );
}

// In the browser, `code-loading.web.ts` calls this while the page is idle.
RoomDetailScreenWrapper.runAhead = runRoomAhead;

export function RoomScreen() {
  const router = useRouter();
  const { id } = useLocalSearchParams<Parameters>();
  const isValid = isRoomId(id);
  useEffect(() => {
    if (!isValid) router.replace('/(tabs)');
  }, [isValid, router]);
  const hasOnboarded = useHasOnboarded();
  if (!isValid) return null;
  return hasOnboarded ? <Visit roomId={id} /> : <RoomLoading />;
}

function useGameInvitations(): void {
  useEffect(
    () =>
      onTableGameEvent(({ type, payload }) => {
        if (type !== 'GAME_INVITE_RECEIVED' || !payload) return;
        // `mayInvite` limits how often invitations appear. Replacing the one on screen is always allowed.
        if (useRoomModalsStore.getState().gameInvite || mayInvite(`${payload.hostName}`))
          useRoomModalsStore.setState({ gameInvite: payload });
      }),
    [],
  );
}

/** One visit to a room, from loading it to leaving it. */
function Visit({ roomId }: { roomId: string }) {
  const { password, insteadOf, autoGame, matchId, asked } = useLocalSearchParams<Parameters>();
  const [pin, setPin] = useState(() => {
    const { activeRoomId, roomPassword } = useRoomStore.getState();
    return password || (activeRoomId === roomId ? roomPassword : typedPinFor(roomId));
  });
  const [leavingState] = useState(() => new LeavingState());
  const frame = useFramesDrawn(FRAME_WITH_ALL);
  const [isChatExpanded, setIsChatExpanded] = useState(false);
  const keyboardHeight = useKeyboardHeight();
  const leaving = useLeaving(leavingState, useNavigation());
  const goBack = () => turnBack(insteadOf);
  const isFocused = useRoomScreenLifecycle(roomId, leavingState, () => {
    if (useRoomStore.getState().activeRoomId === roomId)
      return handleRoomBackPress({ isChatExpanded, keyboardHeight, setIsChatExpanded });
    goBack();
    return true;
  });
  useGameInvitations();
  const { room, isOutline, snapshot, error, isFetching, refetch } = useRoomEntry({
    roomId,
    pin,
    isFocused,
    hasDrawn: frame >= FRAME_WITH_SEATS,
    leavingState,
    hasGame: !!autoGame,
  });
  // Leaves this screen if the user has left the room through its bubble, on a screen above this one.
  const goBackIfRoomLeft = useEvent(() => {
    const { activeRoomId, exitedRoomId } = useRoomStore.getState();
    if (!activeRoomId && exitedRoomId === roomId && !leavingState.isLeaving) goBack();
  });
  useEffect(() => {
    if (isFocused) goBackIfRoomLeft();
  }, [isFocused]);
  const isInAnother = useRoomStore((s) => s.activeRoomId !== null && s.activeRoomId !== roomId);
  useGameOnArrival(isInAnother, { autoGame, matchId, asked });
  const isReady = usePostJoinReady(roomId);
  useActivityLoads(roomId, isReady);
  useSheetPrefetch();

  const code = error instanceof ApiError ? error.code : undefined;
  const isBarred = isBlockCode(code) || code === 'BANNED';
  useEffect(() => {
    const { activeRoomId, setMicMuted } = useRoomStore.getState();
    // A server may refuse a user who is still inside. The notice covers the microphone button.
    if (isBarred && activeRoomId === roomId) setMicMuted(true);
  }, [isBarred, roomId]);
  if (isBlockCode(code))
    return (
      <AppBackground>
        <RoomBlockedModal code={code} onClose={goBack} />
      </AppBackground>
    );
  if (code === 'BANNED') return <RoomBanned onBack={goBack} />;
  // Inside the room, the user has already passed the PIN.
  if (!room && isPinWanted(error)) return <PinCard roomId={roomId} onAccepted={setPin} onCancel={goBack} />;
  // The reason for the refusal may be gone by now, so the user can retry.
  if (error && !room && !isFetching) return <RoomFailure error={error} onBack={goBack} onRetry={refetch} />;
  // While another room is active, the buttons and the chat would still belong to that one.
  if (!room || isInAnother) return <RoomLoading />;
  return (
    <Room
      room={room}
      roomId={roomId}
      isOutline={isOutline}
      snapshot={snapshot}
      isReady={isReady}
      frame={frame}
      isFocused={isFocused}
      keyboardHeight={keyboardHeight}
      onExpandChat={setIsChatExpanded}
      onExit={leaving.handleExitRoom}
      onMinimize={leaving.handleMinimizeRoom}
    />
  );
}

interface RoomProps {
  /** The current state of the room, which events keep up to date. */
  room: RoomSnapshot;
  roomId: string;
  /** Only the data of a room card is available so far. */
  isOutline: boolean;
  /** The last response of the server. */
  snapshot?: RoomSnapshot;
  isReady: boolean;
  frame: number;
  isFocused: boolean;
  keyboardHeight: number;
  onExpandChat: (isExpanded: boolean) => void;
  onExit: () => void;
  onMinimize: () => void;
}

function Room({ room, roomId, snapshot, isReady, frame, onExit, onMinimize, ...view }: RoomProps) {
  useEffect(() => void recordRender('RoomScreen'));
  const model = useRoomModel(room, roomId, isReady, frame === FRAME_WITH_ALL);
  return (
    <>
      <RoomView model={model} frame={frame} {...view} />
      {frame === FRAME_WITH_ALL && (
        <>
          <Happenings model={model} pockets={snapshot?.luckyPockets} />
          <RoomSheets model={model} onExit={onExit} onMinimize={onMinimize} />
        </>
      )}
    </>
  );
}

function Happenings({ model, pockets }: { model: RoomModel; pockets: RoomSnapshot['luckyPockets'] }) {
  useHappenings(model, pockets);
  return null;
}
