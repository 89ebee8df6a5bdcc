import { memo, useEffect, useId, useMemo, useRef, useState } from 'react';
import { StyleSheet, TextInput, View } from 'react-native';
import type { GiftRecipient } from '@/features/gifts/gift-drawer';
import { EmojiQuickPicker, reactWithEmoji, recipientOf, withoutBlocked } from '@/features/rooms';
import { showLuckyWin } from '@/features/rooms/room-modals.store';
import { useIdentityCacheStore } from '@/features/users/identity-cache.store';
import { useTypedText } from '@/hooks/use-typed-text';
import { useWallet } from '@/hooks/use-wallet';
import { useGrowingField } from '@/lib/platform/growing-field';
import { tapLightly, tick } from '@/lib/platform/haptics';
import { KeyboardStickyView, useKeyboardState } from '@/lib/platform/keyboard';
import { useAuthStore } from '@/store/auth.store';
import { useRoomStore } from '@/store/room.store';
import { useBackLayer } from '@/ui/back-layers';
import { Icon, type IconName } from '@/ui/icon';
import { onDemand } from '@/ui/on-demand';
import { Pressable } from '@/ui/pressable';
import { LARGEST_IN_FRAME, Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { GOLD } from '../looks/palette';
import { ChatPanel } from './chat-panel';
import { countNewLines } from './dock-lines';
import { sayToRoom } from './say-to-room';

/** The game's window reserves this height for the bar. */
export const GAME_CHAT_BAR_HEIGHT = 48;

const MAX_LETTERS = 300;
const MAX_UNREAD_SHOWN = 99;

const GiftDrawer = onDemand(() => import('@/features/gifts/gift-drawer').then((code) => code.GiftDrawer));

interface GameChatDockProps {
  /** Defaults to the active room. */
  roomId?: string;
  bottomInset?: number;
}

/** The room's chat inside a game: a bar that opens a panel. */
export const GameChatDock = memo(function GameChatDock({ roomId, bottomInset = 0 }: GameChatDockProps) {
  const userId = useAuthStore((s) => s.userId) ?? 'me';
  const activeId = useRoomStore((s) => s.room?._id);
  const shownRoomId = roomId ?? activeId;
  const isKeyboardShown = useKeyboardState((state) => state.isVisible);
  const [isOpen, setOpen] = useState(false);
  const [text, setText, newestText] = useTypedText();
  const field = useGrowingField();
  const [isFocused, setFocused] = useState(false);
  const [picker, setPicker] = useState<'emoji' | 'gift' | null>(null);

  useBackLayer({ id: useId(), isCard: true, active: isOpen, onDismiss: () => setOpen(false) });

  const toggle = () => {
    tick();
    setOpen(!isOpen);
  };
  const send = () => {
    const line = newestText().trim();
    if (!line) return;
    tapLightly();
    setText('');
    void sayToRoom(userId, shownRoomId, line).then((isSaid) => {
      if (!isSaid && !newestText()) setText(line);
    });
  };
  const closePicker = () => setPicker(null);

  return (
    <View style={styles.layer}>
      {isOpen && (
        <Pressable
          isPlain
          accessibilityLabel="Close chat"
          onPress={() => setOpen(false)}
          style={StyleSheet.absoluteFill}
        />
      )}
      <KeyboardStickyView style={styles.dock}>
        {isOpen && <ChatPanel myUserId={userId} onClose={() => setOpen(false)} />}
        <View
          style={[styles.bar, isOpen && styles.barOpen, { paddingBottom: isKeyboardShown ? 0 : bottomInset }]}
        >
          <View>
            <RoundButton
              icon={isOpen ? 'chevron-down' : 'chatbubble-ellipses'}
              label={isOpen ? 'Collapse chat' : 'Expand chat'}
              onPress={toggle}
            />
            <Unread isOpen={isOpen} myUserId={userId} />
          </View>
          <TextInput
            ref={field}
            autoComplete="off"
            value={text}
            onChangeText={setText}
            onFocus={() => setFocused(true)}
            onBlur={() => setFocused(false)}
            placeholder="Say something..."
            placeholderTextColor="rgba(255, 255, 255, 0.45)"
            multiline
            // With larger letters, the placeholder would take two lines, and the bar would cover the game.
            maxFontSizeMultiplier={LARGEST_IN_FRAME}
            maxLength={MAX_LETTERS}
            returnKeyType="send"
            submitBehavior="submit"
            // Only browsers need this: without it, Enter would insert a new line.
            blurOnSubmit
            onSubmitEditing={send}
            style={[styles.input, isFocused && styles.inputFocused]}
          />
          <Pressable
            accessibilityLabel="Send"
            hitSlop={6}
            onPress={send}
            // The button is only hidden, because a new one would take a quick press for the second tap of a double tap.
            style={[styles.round, styles.send, text.trim() === '' && styles.hidden]}
          >
            <Icon name="send" size={17} color="#2A1204" />
          </Pressable>
          <RoundButton icon="happy" label="Emoji" onPress={() => setPicker('emoji')} />
          <RoundButton icon="gift" label="Gift" color={GOLD} onPress={() => setPicker('gift')} />
        </View>
      </KeyboardStickyView>
      {picker === 'emoji' && (
        <EmojiQuickPicker visible onSelectEmoji={(key) => reactWithEmoji(key, true)} onClose={closePicker} />
      )}
      {picker === 'gift' && <Gifts userId={userId} roomId={shownRoomId} onClose={closePicker} />}
    </View>
  );
});

interface RoundButtonProps {
  icon: IconName;
  label: string;
  color?: string;
  onPress: () => void;
}

const RoundButton = ({ icon, label, color = hues.lilac[100], onPress }: RoundButtonProps) => (
  <Pressable accessibilityLabel={label} hitSlop={5} onPress={onPress} style={styles.round}>
    <Icon name={icon} size={19} color={color} />
  </Pressable>
);

/** Number of lines from others since the panel was closed. Starts with all existing ones. */
function Unread({ isOpen, myUserId }: { isOpen: boolean; myUserId: string }) {
  const held = useRoomStore((s) => s.chatMessages);
  const blockedIds = useRoomStore((s) => s.room?.blockedIds);
  const messages = useMemo(() => withoutBlocked(held, blockedIds), [held, blockedIds]);
  const seen = useRef<typeof messages>([]);
  const [unread, setUnread] = useState(0);
  useEffect(() => {
    const count = countNewLines(seen.current, messages, myUserId);
    seen.current = messages;
    setUnread((before) => (isOpen ? 0 : before + count));
  }, [messages, isOpen, myUserId]);
  if (isOpen || unread === 0) return null;
  return (
    <Text numberOfLines={1} style={styles.unread}>
      {Math.min(MAX_UNREAD_SHOWN, unread)}
    </Text>
  );
}

function Gifts({ userId, roomId, onClose }: { userId: string; roomId?: string; onClose: () => void }) {
  const { goldCoins, superCoins } = useWallet();
  const seats = useRoomStore((s) => s.room?.seatsArray);
  const people = useIdentityCacheStore((s) => s.usersById);
  const seated = (seats ?? []).flatMap(({ userId: id, seatIndex }): GiftRecipient[] => {
    if (!id) return [];
    const person = { ...people[id], userId: id };
    if (id !== userId) return [{ ...recipientOf(person, 'Guest'), seatIndex }];
    const { displayId, avatarUrl } = person;
    return [{ userId, displayId, displayName: 'Me (Self)', avatarUrl, seatIndex }];
  });
  const me = { userId, displayName: 'Me (Self)', avatarUrl: people[userId]?.avatarUrl };
  return (
    <GiftDrawer
      visible
      roomId={roomId}
      recipients={seated.some((one) => one.userId === userId) ? seated : [me, ...seated]}
      walletCoins={goldCoins}
      walletSuperCoins={superCoins}
      onClose={onClose}
      onLuckyResult={showLuckyWin}
    />
  );
}

const styles = StyleSheet.create({
  layer: { position: 'absolute', inset: 0, justifyContent: 'flex-end', pointerEvents: 'box-none' },
  dock: { pointerEvents: 'box-none' },
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 7,
    minHeight: GAME_CHAT_BAR_HEIGHT,
    paddingHorizontal: 10,
    backgroundColor: 'rgba(14, 6, 34, 0.82)',
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: 'rgba(255, 231, 176, 0.22)',
  },
  barOpen: { backgroundColor: '#170A34' },
  round: {
    width: 36,
    height: 36,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 18,
    backgroundColor: 'rgba(255, 255, 255, 0.1)',
  },
  send: { backgroundColor: GOLD },
  hidden: { display: 'none' },
  unread: {
    position: 'absolute',
    top: -5,
    end: -6,
    minWidth: 18,
    paddingHorizontal: 4,
    borderRadius: 9,
    overflow: 'hidden',
    backgroundColor: '#E0264E',
    fontSize: 10,
    lineHeight: 18,
    fontWeight: '900',
    color: hues.white,
    textAlign: 'center',
  },
  input: {
    flex: 1,
    minHeight: 36,
    maxHeight: 96,
    paddingHorizontal: 14,
    paddingVertical: 8,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.16)',
    backgroundColor: 'rgba(255, 255, 255, 0.08)',
    fontSize: 14,
    lineHeight: 19,
    color: hues.white,
    outlineWidth: 0,
  },
  inputFocused: { borderColor: GOLD },
});
