import { request } from '@playwright/test';
import { expect, test, type World } from './support/test';
import { hasDeveloperPages, openPhone, type Phone } from './support/voices';

const ASHA = 600;
const RAVI = 1500;

interface Named {
  people: Record<string, string>;
  rooms: Record<string, string>;
}

/** The administrator, who does to a guest's seat what a host may do. */
async function openHost(world: World, room: string, guestId: string) {
  const api = await request.newContext({
    baseURL: world.origin.replace(/\/\/[^:]+/, '//127.0.0.1'),
    extraHTTPHeaders: { 'x-sandbox-world': world.name, 'x-device-id': 'host' },
  });
  const login = await api.post('/auth/login', { data: { identifier: 'meera', password: 'tavrio-demo' } });
  const headers = { authorization: `Bearer ${(await login.json()).accessToken}` };
  return async (deed: 'mute' | 'kick', data = {}) => {
    const { seatsArray } = await (await api.get(`/rooms/${room}`, { headers })).json();
    const seat = seatsArray.find(({ userId }: { userId: string }) => userId === guestId);
    const answer = await api.post(`/rooms/${room}/seats/${seat.seatIndex}/${deed}`, { data, headers });
    expect(answer.ok(), await answer.text()).toBe(true);
  };
}

const press = ({ page }: Phone, name: string) => page.getByRole('button', { name, exact: true }).click();

async function enter(phone: Phone, room: string) {
  await expect(phone.page).not.toHaveURL(/login/);
  await phone.page.goto(`/dev/voice?room=${room}`);
  await expect(phone.page.getByText('Listening')).toBeVisible();
}

test('people hear who sits and has the microphone on, also after the link was cut', async ({ world }) => {
  test.skip(!hasDeveloperPages, 'The page that it presses is only there for developers.');
  test.setTimeout(180_000);
  const { people, rooms } = (await world.get('/world')) as Named;
  const room = rooms['Sunset Lounge']!;
  const host = await openHost(world, room, people.ravi!);
  const [asha, ravi] = await Promise.all([openPhone(world, 'asha', ASHA), openPhone(world, 'ravi', RAVI)]);
  const heard = async (byAsha: number[], byRavi: number[]) => {
    await expect.poll(ravi.hears, { timeout: 20_000 }).toEqual(byRavi);
    await expect.poll(asha.hears, { timeout: 20_000 }).toEqual(byAsha);
  };
  await Promise.all([enter(asha, room), enter(ravi, room)]);
  await heard([], []);

  await press(asha, 'Take seat');
  await heard([], [ASHA]);
  await press(ravi, 'Take seat');
  await heard([RAVI], [ASHA]);

  await press(ravi, 'Mute microphone');
  await heard([], [ASHA]);
  await press(ravi, 'Unmute microphone');
  await heard([RAVI], [ASHA]);

  await host('mute', { muted: true });
  await heard([], [ASHA]);
  await host('mute', { muted: false });
  await heard([RAVI], [ASHA]);

  await press(ravi, 'Mute speaker');
  await heard([], []);
  await press(ravi, 'Unmute speaker');
  await heard([RAVI], [ASHA]);

  await world.post('/voice', { user: 'asha', cutMs: 5000 });
  await heard([], []);
  await heard([RAVI], [ASHA]);

  await host('kick');
  await heard([], [ASHA]);
  await press(asha, 'Leave seat');
  await heard([], []);
  await press(ravi, 'Take seat');
  await heard([RAVI], []);
  await press(ravi, 'Leave');
  await heard([], []);
  await Promise.all([asha.close(), ravi.close()]);
});
