// Full rooms must stay fast, so a new chat line may render only its own row.
import { act, render } from '@testing-library/react-native';
import { useRoomStore } from '@/store/room.store';
import { RoomChatStream } from '../../chat/room-chat-stream';

/**
 * Ids of the rows in the order they render. The mocked row reads this array only when it renders,
 * so the array exists by then.
 */
const drawn: string[] = [];
jest.mock('../../chat/message-row', () => ({
  MessageRow: ({ line }: { line: { id: string } }) => {
    drawn.push(line.id);
    return null;
  },
}));

const say = (id: string) =>
  useRoomStore.getState().appendChatMessage({ id, userId: `user-${id}`, userName: id, text: id });
const nothing = () => {};
const nobody = {};

test('renders only the new row when a line is added', async () => {
  for (const id of ['a', 'b', 'c']) say(id);
  const { unmount } = await render(
    <RoomChatStream identityByUserId={nobody} height={400} onPressAvatar={nothing} onJoinTable={nothing} />,
  );
  // Compared as sets, because a row may render more than once here.
  expect(new Set(drawn)).toEqual(new Set(['a', 'b', 'c']));
  // Emptied in place: the mock keeps writing to this same array.
  drawn.length = 0;
  await act(async () => say('d'));
  expect(new Set(drawn)).toEqual(new Set(['d']));
  await unmount();
  useRoomStore.getState().leaveRoom();
});
