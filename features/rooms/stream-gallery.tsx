// The header, chat and bar of a room with every kind of chat line, for developers. The parameters of the address choose
// what is shown.
import { useLocalSearchParams } from 'expo-router';
import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { useRoomStore } from '@/store/room.store';
import { personAt } from '@/ui/identity/gallery/people';
import { useBottomInset, useTopInset } from '@/ui/safe-insets';
import { EmojiQuickPicker } from './chat/emoji-quick-picker';
import { linesOfEveryKind } from './chat/every-kind';
import { RoomChatBottomBar } from './chat/room-chat-bottom-bar';
import { RoomChatStream } from './chat/room-chat-stream';
import { RoomBackground } from './header/room-background';
import { RoomBlockedModal } from './header/room-blocked-notice';
import { RoomEventBanner } from './header/room-event-banner';
import { RoomTopHeader } from './header/room-top-header';
import { closeRoomSheet, openRoomSheet, useRoomModalsStore } from './room-modals.store';

const nothing = () => {};
const HOUR = 3_600_000;

export default function StreamGallery() {
  const options = useLocalSearchParams<Record<string, string>>();
  const { theme = 'default', picture, height = '255', rate, voice = 'connected', level = '12' } = options;
  const count = Number(options.lines ?? 99);
  const has = (name: string) => options[name] !== undefined;
  const [soon] = useState(() => new Date(Date.now() + HOUR).toISOString());
  const isPicking = useRoomModalsStore((s) => s.activeSheet === 'emojis');
  const topInset = useTopInset();
  const insetsBottom = useBottomInset();

  const beginsPicking = has('emoji');
  useEffect(() => {
    if (beginsPicking) openRoomSheet('emojis');
  }, [beginsPicking]);
  useEffect(() => {
    const lines = linesOfEveryKind(personAt(9).photo).map((line, i) => ({
      ...line,
      avatarUrl: personAt(i).photo,
    }));
    useRoomStore.setState({
      room: { _id: 'gallery', ownerId: 'owner' } as never,
      chatMessages: lines.slice(0, count),
      voiceState: voice as never,
    });
    if (!rate) return;
    let next = 0;
    const timer = setInterval(() => {
      const line = lines[next % lines.length]!;
      next += 1;
      useRoomStore.getState().appendChatMessage({ ...line, id: `more-${next}` });
    }, 1000 / Number(rate));
    return () => clearInterval(timer);
  }, [rate, voice, count]);

  return (
    <View style={{ flex: 1 }}>
      <RoomBackground themeKey={theme} backgroundUrl={picture ?? null} themeVersion={1} />
      <RoomTopHeader
        roomName={options.name ?? 'Sunset Lounge'}
        displayId="482190"
        coverUri={personAt(3).photo}
        pagePinnedUntil={has('marks') ? soon : null}
        eliteTagUntil={has('marks') ? soon : null}
        lifetimeGiftedValue={1_234_567}
        level={Number(level)}
        pinnedAvatar={
          has('champion')
            ? {
                userId: 'u_4',
                userName: 'Meera',
                avatarUrl: personAt(4).photo,
                avatarFrame: null,
                expiresAt: soon,
              }
            : null
        }
        isOwner={has('owner')}
        isModerator={has('owner')}
        isSubscribed={has('subscribed')}
        luckyPocketSharesLeft={has('pocket') ? 3 : null}
        totalOccupantsCount={128}
        topInset={topInset}
        onHeightChange={nothing}
        onToggleSubscribe={nothing}
      />
      {has('event') && (
        <RoomEventBanner
          activeEvent={{
            type: 'open_mic',
            title: 'Friday Night Open Mic',
            status: 'live',
            endsAt: soon,
          }}
        />
      )}
      <View style={{ flex: 1 }} />
      <RoomChatStream height={Number(height)} onPressAvatar={nothing} onJoinTable={nothing} />
      <RoomChatBottomBar
        onSendMessage={async (text) => {
          useRoomStore
            .getState()
            .appendChatMessage({ id: `me-${text}`, userId: 'u_1', userName: 'Me', text });
          return true;
        }}
        onSendImage={nothing}
        insetsBottom={insetsBottom}
        isMicMuted={has('muted')}
        onToggleMic={nothing}
        isSpeakerMuted={false}
        onToggleSpeaker={nothing}
        unreadMessagesCount={120}
        externalDraft={null}
        onClearExternalDraft={nothing}
        isChatBanned={has('banned')}
        chatBanUntil={soon}
        onHeight={nothing}
        onExpandChange={nothing}
      />
      {isPicking && <EmojiQuickPicker visible onSelectEmoji={nothing} onClose={() => closeRoomSheet()} />}
      {options.blocked && <RoomBlockedModal code={options.blocked} onClose={nothing} />}
    </View>
  );
}
