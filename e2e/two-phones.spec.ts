import { connect, createServer, type Socket } from 'node:net';
import { pipeline } from 'node:stream';
import type { Page } from '@playwright/test';
import { idsOf } from './support/rooms';
import { expect, test, type World } from './support/test';
import { openPhone } from './support/voices';

const ASHA = 600;
/** The tones of Ravi's two phones, in hertz. */
const FIRST = 1500;
const SECOND = 900;

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });

test("a blind date opens on the phone that accepted, mutes the user's other phone, and can move to it", async ({
  world,
}) => {
  const phones = await Promise.all([
    openPhone(world, 'asha', ASHA),
    openPhone(world, 'ravi', FIRST),
    openPhone(world, 'ravi', SECOND),
  ]);
  const [asha, inHand, idle] = phones;
  const { rooms } = await idsOf(world);
  await idle.page.goto(`/room/${rooms['Sunset Lounge']}`);
  await button(idle.page, 'Seat 7').click();
  await button(idle.page, 'Mute Mic').waitFor();
  const dating = [asha.page, inHand.page];
  for (const page of dating) {
    await page.goto('/blind-date');
    await button(page, 'Find Blind Date').click();
  }
  await button(idle.page, 'Accept').waitFor();
  await Promise.all(dating.map((page) => button(page, 'Accept').click()));

  await expect.poll(asha.hears).toEqual([FIRST]);
  await expect.poll(inHand.hears).toEqual([ASHA]);
  await expect(button(idle.page, 'Accept')).toBeHidden();
  await expect(button(idle.page, 'Unmute Mic')).toBeVisible();

  await idle.page.goto('/blind-date');
  await button(idle.page, 'Return to your date').click();
  await button(inHand.page, 'Return to your date').waitFor();
  await expect.poll(asha.hears).toEqual([SECOND]);
  await button(idle.page, 'Skip date').click();
  await button(inHand.page, 'Find Blind Date').waitFor();
  await Promise.all(phones.map((phone) => phone.close()));
});

/** Opens another address for the same world, through a proxy whose connections can be cut. */
async function openWay(world: World) {
  const { hostname, port } = new URL(world.origin);
  const open = new Set<Socket>();
  let isCut = false;
  const server = createServer((near) => {
    if (isCut) {
      near.destroy();
      return;
    }
    open.add(near);
    pipeline(near, connect(Number(port), '127.0.0.1'), near, () => open.delete(near));
  });
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve));
  const { port: ownPort } = server.address() as { port: number };
  return {
    world: { ...world, origin: `http://${hostname}:${ownPort}` },
    setCut: (cut: boolean) => {
      isCut = cut;
      if (cut) for (const socket of open) socket.destroy();
    },
    close: () => server.close(),
  };
}

test('a phone that lost its connection gives way to the phone that was used since', async ({ world }) => {
  const way = await openWay(world);
  const [asha, lost] = await Promise.all([
    openPhone(world, 'asha', ASHA),
    openPhone(way.world, 'ravi', FIRST),
  ]);
  const { rooms } = await idsOf(world);
  const room = `/room/${rooms['Sunset Lounge']}`;
  await Promise.all([asha, lost].map(({ page }) => page.goto(room)));
  await button(lost.page, 'Seat 7').click();
  await expect.poll(asha.hears).toEqual([FIRST]);

  way.setCut(true);
  await lost.page.context().setOffline(true);
  await world.post('/tokens', { user: 'ravi', expire: true });
  const inHand = await openPhone(world, 'ravi', SECOND);
  await inHand.page.goto(room);
  await button(inHand.page, 'Unmute Mic').click();
  await expect.poll(asha.hears).toEqual([SECOND]);

  // The old phone must stay silent until the room has refused it, however long that takes.
  await world.post('/answers', { method: 'POST', path: '/auth/refresh', delayMs: 2500 });
  way.setCut(false);
  await lost.page.context().setOffline(false);
  await expect(lost.page.getByText('Room Switched')).toBeVisible();
  await expect.poll(asha.hears).toEqual([SECOND]);
  await expect(inHand.page.getByText('Listening', { exact: true })).toBeVisible();
  await Promise.all([asha, lost, inHand].map((phone) => phone.close()));
  way.close();
});
