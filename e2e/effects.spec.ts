import type { Page } from '@playwright/test';
import { idsOf, push } from './support/rooms';
import { expect, openAs, test, type World } from './support/test';

const ROOM = 'Sunset Lounge';

const happen = (world: World, type: string, payload: object) => push(world, { room: ROOM }, type, payload);

/** Somebody rides in: the banner with the name stands as long as the ride plays. */
async function rideIn(world: World, userName: string, ride: string) {
  const id = `rides/animations/${ride}`;
  const { assets } = (await (
    await fetch(`http://127.0.0.1:${new URL(world.origin).port}/assets/manifest?v=2`, {
      headers: { 'x-sandbox-world': world.name },
    })
  ).json()) as { assets: Record<string, object> };
  await happen(world, 'ROOM_ENTRANCE', { userId: `rider-${userName}`, userName, rideAsset: assets[id] });
}

const launchRocket = (world: World, tierName: string) =>
  happen(world, 'ROCKET_LAUNCH_TRIGGERED', { tier: 1, tierName, launchId: tierName });

async function enterRoom(page: Page, world: World) {
  // Effects are heard through video elements that are never part of the page.
  await page.addInitScript(() => {
    const heard: boolean[] = [];
    Object.assign(window, { heard });
    const play = HTMLMediaElement.prototype.play;
    HTMLMediaElement.prototype.play = function (...args) {
      if (this instanceof HTMLVideoElement) heard.push(!this.muted);
      return play.apply(this, args);
    };
  });
  const { rooms } = await idsOf(world);
  await openAs(page, 'ravi', `/room/${rooms[ROOM]}`);
  await page.getByRole('button', { name: 'Write a message' }).waitFor();
}

const heard = (page: Page) => page.evaluate(() => (window as unknown as { heard: boolean[] }).heard);

test('a ride, a gift and a rocket play one after another, silently in a muted room', async ({
  page,
  world,
}) => {
  await enterRoom(page, world);
  await page
    .getByRole('button', { name: /speaker/i })
    .first()
    .click();

  await rideIn(world, 'Nazia', 'ride_royal_elephant');
  await happen(world, 'GIFT_SENT', {
    effectSeq: 7,
    senderId: 'x',
    senderName: 'Gauri',
    receiverName: 'Asha',
    giftName: 'Royal Crown',
    animationFormat: 'vap',
    assetKey: 'gifts/animations/gift_royal_crown',
  });
  await launchRocket(world, 'Sundown');

  const rider = page.getByText('Nazia', { exact: true });
  await expect(rider).toBeVisible();
  await expect.poll(() => heard(page)).toEqual([false]);
  await expect(rider).toBeHidden();
  await expect.poll(() => heard(page)).toEqual([false, false]);
  await expect.poll(() => heard(page), { timeout: 20_000 }).toEqual([false, false, false]);
});

test('an effect whose file never arrives blocks nothing', async ({ page, world }) => {
  await enterRoom(page, world);
  await world.post('/answers', { method: 'GET', path: '/cdn/*ride_swan_queen*', delayMs: 600_000, times: 9 });
  await rideIn(world, 'Nazia', 'ride_swan_queen');
  await launchRocket(world, 'Sundown');
  await expect.poll(() => heard(page), { timeout: 30_000 }).toEqual([true]);
});
