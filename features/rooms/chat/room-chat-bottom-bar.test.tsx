import '@/lib/i18n/i18n';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { banTimeLeft } from './ban-text';
import { RoomChatBottomBar, type RoomChatBottomBarProps } from './room-chat-bottom-bar';

const MINUTE = 60_000;
const HOUR = 60 * MINUTE;

test('rounds the rest of a ban up to minutes, hours or days', () => {
  const now = Date.parse('2026-01-10T10:00:00Z');
  const cases: [number, string | null][] = [
    [0, null],
    [1, '1m left'],
    [90_000, '2m left'],
    [HOUR - 1000, '1h left'],
    [23 * HOUR, '23h left'],
    [23 * HOUR + MINUTE, '1d left'],
    [24 * HOUR + MINUTE, '2d left'],
  ];
  const left = (ms: number) => banTimeLeft(new Date(now + ms).toISOString(), now);
  expect(cases.map(([ms]) => left(ms))).toEqual(cases.map(([, text]) => text));
  expect([banTimeLeft(null, now), banTimeLeft('some day', now)]).toEqual([null, null]);
});

const sent: string[] = [];
const nothing = () => {};
const bar = (props: Partial<RoomChatBottomBarProps> = {}) => (
  <RoomChatBottomBar
    onSendMessage={async (text) => sent.push(text) > 0}
    onSendImage={nothing}
    insetsBottom={0}
    isMicMuted
    onToggleMic={nothing}
    isSpeakerMuted={false}
    onToggleSpeaker={nothing}
    unreadMessagesCount={0}
    externalDraft={null}
    onClearExternalDraft={nothing}
    onHeight={nothing}
    onExpandChange={nothing}
    {...props}
  />
);
const button = (name: string) => screen.queryByRole('button', { name });
const field = () => screen.getByPlaceholderText('Say hi');

test('keeps the draft when the field closes, inserts mentions, and sends the trimmed text', async () => {
  const { rerender } = await render(bar());
  await fireEvent.press(button('Write a message')!);
  await fireEvent.changeText(field(), '   ');
  await fireEvent(field(), 'submitEditing');
  expect(sent).toEqual([]);
  // While the field is empty, the photo button takes the place of the send button.
  expect(button('Send message')).toBeNull();
  expect(button('Send screenshot or photo')).toBeVisible();

  await fireEvent.changeText(field(), 'Hello');
  await fireEvent.press(button('Close the message field')!);
  expect(screen.queryByPlaceholderText('Say hi')).toBeNull();

  const cleared = jest.fn();
  await rerender(bar({ externalDraft: '@Meera ', onClearExternalDraft: cleared }));
  expect(field().props.value).toBe('Hello @Meera ');
  expect(cleared).toHaveBeenCalledTimes(1);
  await rerender(bar());
  await fireEvent.press(button('Send message')!);
  expect(sent).toEqual(['Hello @Meera']);
  expect(screen.queryByPlaceholderText('Say hi')).toBeNull();
});

test('sends all letters once if a busy phone reports the last ones and two presses of "Send" together', async () => {
  sent.length = 0;
  await render(bar());
  await fireEvent.press(button('Write a message')!);
  await fireEvent.changeText(field(), 'Hel');
  const { onChangeText, onSubmitEditing } = field().props;
  await act(async () => {
    onChangeText('Hello');
    onSubmitEditing();
    onSubmitEditing();
  });
  expect(sent).toEqual(['Hello']);
});

test('lets a user who is banned from the chat open the field, but not send anything', async () => {
  sent.length = 0;
  await render(bar({ isChatBanned: true, externalDraft: '@Meera ' }));
  const banned = screen.getByPlaceholderText('Chat banned');
  await act(async () => banned.props.onSubmitEditing?.());
  expect(banned.props.editable).toBe(false);
  expect([button('Send message'), button('Send screenshot or photo')]).toEqual([null, null]);
  expect(sent).toEqual([]);
});

test('the second press of a double press on "Mute Mic" does not turn the microphone on again', async () => {
  const toggle = jest.fn();
  const { rerender } = await render(bar({ isMicMuted: false, onToggleMic: toggle }));
  await fireEvent.press(button('Mute Mic')!);
  await rerender(bar({ isMicMuted: true, onToggleMic: toggle }));
  await fireEvent.press(button('Unmute Mic')!);
  expect(toggle).toHaveBeenCalledTimes(1);
});
