import { act, render, screen } from '@testing-library/react-native';
import { Profiler } from 'react';
import { View } from 'react-native';
import type { UserIdentity } from '@/shared/wire/identity';
import type { WireSeat } from '@/shared/wire/room';
import { useRoomStore } from '@/store/room.store';
import { RoomSeatItem } from './room-seat-item';

const people = ['asha', 'ravi', 'meera'].map((userId): UserIdentity => ({ userId, displayName: userId }));
const seats = people.map(
  ({ userId }, seatIndex): WireSeat => ({
    seatIndex,
    userId,
    isMuted: false,
    isLocked: false,
    micWave: null,
    micMuted: false,
  }),
);
const ignorePress = () => {};

const seatItem = (i: number, more: object = {}) => (
  <RoomSeatItem
    seat={seats[i]!}
    identity={people[i]}
    isHostSeat={i === 0}
    isMyMicMuted
    isMyAnonymous={false}
    onPress={ignorePress}
    {...more}
  />
);

const set = (changes: object) => act(() => useRoomStore.setState(changes));

beforeEach(() => useRoomStore.setState({ speakingUsers: {}, mutedUsers: {}, speakerMutedUsers: {} }));

it('renders only the seat of a user who speaks, reacts, is muted or gets a gift', async () => {
  let drawn: string[] = [];
  await render(
    <View>
      {people.map(({ userId }, i) => (
        <Profiler key={userId} id={userId} onRender={() => void drawn.push(userId)}>
          {seatItem(i)}
        </Profiler>
      ))}
    </View>,
  );
  for (const changes of [
    { speakingUsers: { ravi: true } },
    { mutedUsers: { ravi: true } },
    { seatReactions: { ravi: 'lucky-number:7' } },
    { seatGifts: { ravi: { id: 'g', giftName: 'Rose', iconUrl: '', quantity: 2 } } },
  ]) {
    drawn = [];
    await set(changes);
    expect(new Set(drawn)).toEqual(new Set(['ravi']));
  }
  drawn = [];
  await set({ chatMessages: [], speakingUsers: { ravi: true } });
  expect(drawn).toEqual([]);
});

it('shows whether the microphone or the speaker of a user is off', async () => {
  await render(seatItem(1));
  expect(screen.queryByLabelText('Mic off')).toBeNull();
  await set({ mutedUsers: { ravi: true }, speakingUsers: { ravi: true } });
  expect(screen.getByLabelText('Mic off')).toBeTruthy();
  await set({ speakerMutedUsers: { ravi: true } });
  expect(screen.getByLabelText('Speaker off')).toBeTruthy();
});

it('shows nothing that identifies an anonymous user', async () => {
  const known = {
    userId: 'ravi',
    displayName: 'Ravi',
    isAnonymous: true,
    avatarFrame: 'frame_pink_roses',
    identity: { avatarFrame: 'frame_pink_roses' },
  };
  await render(seatItem(1, { identity: known }));
  expect(screen.getByText('Anonymous')).toBeTruthy();
  expect(JSON.stringify(screen.toJSON())).not.toMatch(/Ravi|roses/);
});
