import { QueryClientProvider } from '@tanstack/react-query';
import { fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { queryClient } from '@/lib/query-client';
import { fakeBackend, type Routes } from '@/scripts/jest/backend';
import type { RoomEvent } from '@/shared/wire/room-event';
import { useAuthStore } from '@/store/auth.store';
import { RoomEventCard } from './card/room-event-card';
import { RoomEventsTab } from './room-events-tab';
import { rowsOf } from './tab/event-rows';

// Tests have no layout, so the list is replaced by one that renders all rows without it.
jest.mock('@shopify/flash-list', () => ({ FlashList: require('react-native').FlatList }));

const NOW = new Date(2026, 5, 15, 12).getTime();

/** An event of Ravi's. `start` is in seconds from `NOW`. */
const event = (extras: Partial<RoomEvent> & { start?: number } = {}): RoomEvent => {
  const { start = 3600, ...fields } = extras;
  return {
    id: 'e1',
    roomId: 'r1',
    hostId: 'ravi',
    hostName: 'Ravi',
    type: 'quiz_night',
    title: 'Big Quiz',
    status: 'scheduled',
    startsAt: new Date(NOW + start * 1000).toISOString(),
    endsAt: new Date(NOW + (start + 7200) * 1000).toISOString(),
    isSubscribed: false,
    subscriberCount: 3,
    ...fields,
  };
};

afterEach(() => {
  queryClient.clear();
  useAuthStore.setState({ userId: null });
});

describe('a card', () => {
  const open = jest.fn();
  const card = (shown: RoomEvent, now = NOW) => (
    <RoomEventCard event={shown} now={now} onPress={open} onJoin={jest.fn()} onToggleSubscribe={jest.fn()} />
  );

  it.each([
    [event({ start: 3599 }), 'Starts in 59:59'],
    [event({ start: 3600 }), 'Starts in 60:00'],
    [event({ start: 3601 }), /^Today, 1:00/],
    [event({ start: 0, status: 'live' }), 'Live now • 120:00'],
    [event({ start: -9000, status: 'live' }), 'Live now • 00:00'],
    [event({ start: -60 }), /^Today, 11:59/],
    [event({ start: 600, status: 'cancelled' }), 'Cancelled'],
  ])('shows when its event takes place: %#', async (shown, text) => {
    await render(card(shown));
    expect(screen.getByText(text)).toBeVisible();
  });

  it('updates when the host moves the event, and opens the updated one', async () => {
    await render(card(event({ start: 8 * 3600 })));
    const moved = event({ start: 7 * 3600 });
    await screen.rerender(card(moved));
    expect(screen.getByText(/^Today, 7:00/)).toBeVisible();
    await fireEvent.press(screen.getByLabelText('Big Quiz'));
    expect(open).toHaveBeenLastCalledWith(moved);
  });

  it('shows the date after its countdown has ended', async () => {
    const soon = event({ start: 1 });
    await render(card(soon));
    await screen.rerender(card(soon, NOW + 1000));
    expect(screen.getByText(/^Today, 12:00/)).toBeVisible();
  });

  it.each([
    ['a cancelled event', 'cancelled', 'asha'],
    ['a past event', 'ended', 'asha'],
    ["the user's own event", 'scheduled', 'ravi'],
  ])('offers no reminder for %s', async (_, status, userId) => {
    useAuthStore.setState({ userId });
    await render(card(event({ status })));
    expect(screen.queryByText('Remind me')).toBeNull();
  });
});

it('lists live events first, and omits their heading if there are none', () => {
  const kinds = (live: RoomEvent[], upcoming: RoomEvent[]) =>
    rowsOf('explore', { live, upcoming, mine: [] }).map((row) =>
      'count' in row ? `${row.section} ${row.count}` : row.kind,
    );
  expect(kinds([], [event()])).toEqual(['upcoming 1', 'type_filters', 'event']);
  expect(kinds([event()], [])).toEqual(['live 1', 'event', 'upcoming 0', 'type_filters']);
});

describe('the tab', () => {
  const show = (routes: Routes) => {
    const backend = fakeBackend(routes);
    const tab = <RoomEventsTab onJoinRoom={jest.fn()} ownedRooms={[{ id: 'r9', roomName: 'My Room' }]} />;
    return render(<QueryClientProvider client={queryClient}>{tab}</QueryClientProvider>).then(() => backend);
  };
  const nothing = () => ({ body: {} });

  it('keeps the filters on screen when a type has no events', async () => {
    await show({
      'GET /room-events/live?limit=50': nothing,
      'GET /room-events/upcoming?limit=50': () => ({ body: { items: [event()] } }),
      'GET /room-events/upcoming?type=wedding&limit=50': nothing,
    });
    await fireEvent.press(await screen.findByText('Wedding Celebration'));
    expect(await screen.findByText('No upcoming events scheduled')).toBeVisible();
    await fireEvent.press(screen.getByText('All'));
    expect(await screen.findByText('Big Quiz')).toBeVisible();
  });

  it('shows an error, and reloads all lists with one press', async () => {
    let isBroken = true;
    const answer = () => (isBroken ? { status: 403 } : { body: { items: [event()] } });
    await show({
      'GET /room-events/live?limit=50': () => (isBroken ? { status: 403 } : nothing()),
      'GET /room-events/upcoming?limit=50': answer,
    });
    const retry = await screen.findByText('Try Again');
    isBroken = false;
    await fireEvent.press(retry);
    expect(await screen.findByText('Big Quiz')).toBeVisible();
  });

  it('offers no cancellation for a cancelled event that an older list shows as scheduled', async () => {
    useAuthStore.setState({ userId: 'ravi' });
    await show({
      'GET /room-events/live?limit=50': nothing,
      'GET /room-events/upcoming?limit=50': () => ({ body: { items: [event()] } }),
      'GET /room-events/mine?tab=hosting&limit=50': () => ({
        body: { items: [event({ status: 'cancelled' })] },
      }),
    });
    await screen.findByText('Big Quiz');
    await fireEvent.press(screen.getByText('Mine'));
    await fireEvent.press(await screen.findByText('Cancelled'));
    expect(screen.getByLabelText('Share')).toBeVisible();
    expect(screen.queryByText('Cancel Event')).toBeNull();
  });

  it('offers a new reminder after the user has ended the old one in the details', async () => {
    let isSubscribed = true;
    await show({
      'GET /room-events/live?limit=50': nothing,
      'GET /room-events/upcoming?limit=50': () => ({ body: { items: [event()] } }),
      'GET /room-events/mine?tab=hosting&limit=50': nothing,
      'GET /room-events/mine?tab=subscribed&limit=50': () => ({
        body: { items: isSubscribed ? [event({ isSubscribed })] : [] },
      }),
      'DELETE /room-events/e1/subscribe': () => {
        isSubscribed = false;
        return nothing();
      },
    });
    await fireEvent.press(await screen.findByText('Mine'));
    await fireEvent.press(screen.getByText('Subscribed'));
    await fireEvent.press(await screen.findByLabelText('Big Quiz'));
    await fireEvent.press(screen.getAllByText('Subscribed').at(-1)!);
    expect(await screen.findByText('Remind me')).toBeVisible();
  });

  it('explains refusals by the form and by the server, and then creates the event', async () => {
    const refusal = { status: 409, body: { code: 'OVERLAP', message: 'No.' } };
    const answers = [refusal, { body: event({ title: 'Tea' }) }];
    const backend = await show({
      'GET /room-events/live?limit=50': nothing,
      'GET /room-events/upcoming?limit=50': nothing,
      'POST /room-events': () => answers.shift()!,
    });
    await fireEvent.press(await screen.findByText('+ Create Event'));
    const submit = () => fireEvent.press(screen.getByLabelText('Create Event'));
    await fireEvent.changeText(screen.getByLabelText('Event Title'), ' Te ');
    await submit();
    expect(screen.getByText('Event title must be between 3 and 60 characters.')).toBeVisible();
    await fireEvent.changeText(screen.getByLabelText('Event Title'), ' Tea ');
    await fireEvent.changeText(screen.getByLabelText('Description (optional)'), '  ');
    await submit();
    expect(
      await screen.findByText('You already have another event scheduled during this time.'),
    ).toBeVisible();
    await submit();
    await waitFor(() => expect(screen.queryByLabelText('Event Title')).toBeNull());
    const sent = backend.calls.filter(({ method }) => method === 'POST').map(({ body }) => body);
    const wanted = {
      roomId: 'r9',
      type: 'singing_competition',
      title: 'Tea',
      startNow: true,
      durationMinutes: 60,
    };
    expect(sent).toEqual([wanted, wanted]);
  });
});
