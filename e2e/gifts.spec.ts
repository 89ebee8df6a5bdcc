// Gifts: who receives them, what they cost, and the balance afterwards.
import type { Page } from '@playwright/test';
import { goldOf, idsOf, openPageAs } from './support/rooms';
import { expect, openAs, test, type World } from './support/test';

test.use({ hasAnimations: true });

const START_GOLD = 1_000_000;
/**
 * Costs are checked as exact differences: 51 roses cost 5,049 and leave 994,951 of the starting
 * gold.
 */
const ROSE_PRICE = 99;

const drawerButton = (page: Page) => page.getByRole('button', { name: 'Send Gifts' });
/**
 * Without `exact`, the name would also match "Send Gifts", because Playwright then looks for a
 * part of the name and ignores case.
 */
const sendButton = (page: Page) =>
  page.getByRole('dialog').getByRole('button', { name: 'Send gift', exact: true });
const comboButton = (page: Page) => page.getByRole('button', { name: /^Combo times/ });

/**
 * Taps from within the page, because a combo ends two seconds after its last tap, however busy the machine
 * is.
 */
const tapCombo = (page: Page, taps: number) =>
  page.evaluate(
    (count) =>
      new Promise<void>((resolve) => {
        const labelled = (start: string) => document.querySelector<HTMLElement>(`[aria-label^="${start}"]`);
        // Makes the taps happen in one go, in the first frame that has the button. Later frames
        // only watch the count.
        let isTapped = false;
        const tapWhenShown = () => {
          const button = labelled('Combo times');
          for (let tap = 0; button && !isTapped && tap < count; tap++) button.click();
          isTapped ||= button !== null;
          // The first gift counts too, so 50 taps end at "Combo times 51." The full stop keeps 51
          // from matching 510. If the count is never reached, the promise stays open until the
          // test times out.
          if (labelled(`Combo times ${1 + count}.`)) resolve();
          else requestAnimationFrame(tapWhenShown);
        };
        tapWhenShown();
      }),
    taps,
  );

const lounge = async (world: World) => `/room/${(await idsOf(world)).rooms['Sunset Lounge']}`;

/** Lets Ravi enter Asha's lounge with this much gold. */
async function enterLounge(page: Page, world: World, goldCoins = START_GOLD) {
  // Set before the page opens, so that the room loads with this balance.
  await world.post('/balances', { user: 'ravi', goldCoins });
  await openAs(page, 'ravi', await lounge(world));
}

async function choose(page: Page, gift: string) {
  await drawerButton(page).click();
  await page.getByRole('radio', { name: gift }).click();
}

test('a gift to one person, a combo of fifty and a gift to everybody cost exactly their price', async ({
  page,
  browser,
  world,
}) => {
  const asha = await openPageAs(browser, world, 'asha', await lounge(world));
  // Asha has to be in the room before the gift is sent, as the announcements are checked on her
  // page.
  await expect(drawerButton(asha)).toBeVisible();
  await enterLounge(page, world);

  await choose(page, 'Red Rose');
  await page.getByRole('checkbox', { name: 'Asha', exact: true }).check();
  await expect(page.getByRole('checkbox', { name: 'Me (Self)' })).not.toBeChecked();
  // Started before the gift is sent and awaited afterwards, because the combo button appears only
  // after sending and does not stay for long.
  const tapped = tapCombo(page, 50);
  await sendButton(page).click();
  await tapped;
  await expect(asha.getByText('sent Single Red Rose to Asha')).toBeVisible();
  await expect(comboButton(page)).toBeHidden();
  // One gift and fifty taps make 51 roses. The balance is polled because the server may still be
  // booking the combo when the button disappears.
  await expect.poll(() => goldOf(world, 'ravi')).toBe(START_GOLD - 51 * ROSE_PRICE);

  await choose(page, 'Red Rose');
  await page.getByText('👑 Select All').click();
  // Counted before sending, while the drawer still shows the selection. Each person selected
  // receives a rose of their own, so the number multiplies the price.
  const people = await page.getByRole('checkbox', { checked: true }).count();
  expect(people).toBeGreaterThan(2);
  await sendButton(page).click();
  await expect(asha.getByText(/Single Red Rose to .+ \+\d/)).toBeVisible();
  // With four people, for example, 55 roses cost 5,445 and leave 994,555.
  const left = START_GOLD - (51 + people) * ROSE_PRICE;
  expect(await goldOf(world, 'ravi')).toBe(left);
  // The drawer shows the balance as the client knows it, which has to agree with the server's.
  await drawerButton(page).click();
  await expect(page.getByText(left.toLocaleString('en-IN'), { exact: true })).toBeVisible();
});

test('gifts whose answers are lost are given and paid once, without an error message', {
  tag: '@any-backend',
}, async ({ page, browser, world }) => {
  const asha = await openPageAs(browser, world, 'asha', await lounge(world));
  await enterLounge(page, world);
  // Loses the first response to each request, but not those to its retries.
  const seenKeys = new Set<string | undefined>();
  // Has to be in place before the first gift is sent, or its request would pass unnoticed.
  await page.route('**/gifts/send', async (route) => {
    const key = route.request().headers()['x-idempotency-key'];
    // A key not seen before marks a new request, and a retry repeats the key of its first attempt.
    // The order to lose the answer must reach the server before the request goes on, hence the
    // await.
    if (!seenKeys.has(key)) await world.post('/answers', { method: 'POST', path: '/gifts/send', lost: true });
    seenKeys.add(key);
    await route.continue();
  });
  await choose(page, 'Red Rose');
  await page.getByRole('checkbox', { name: 'Asha', exact: true }).check();
  const tapped = tapCombo(page, 10);
  // The second tap must not reach the room behind the drawer.
  await sendButton(page).dblclick();
  await tapped;
  // The first gift and ten taps make 11 roses, or 1,089 gold. A retry that was charged again would
  // leave less than 998,911.
  await expect.poll(() => goldOf(world, 'ravi')).toBe(START_GOLD - 11 * ROSE_PRICE);
  await expect(comboButton(page)).toBeHidden();
  // The eleven roses appear as exactly two messages, so no retry has added one of its own.
  await expect(asha.getByText(/sent .*Single Red Rose/)).toHaveCount(2);
  await drawerButton(page).click();
  const left = START_GOLD - 11 * ROSE_PRICE;
  await expect(page.getByText(left.toLocaleString('en-IN'), { exact: true })).toBeVisible();
  await page.keyboard.press('Escape');
  // Escape must close the drawer only, and leave the user in the room.
  await expect(page.getByRole('button', { name: 'Mute Speaker' })).toBeVisible();
});

test('a lucky gift pays its win', async ({ page, world }) => {
  await enterLounge(page, world);
  await drawerButton(page).click();
  await page.getByRole('tab', { name: 'Lucky gifts' }).click();
  await page.getByRole('radio', { name: 'x99' }).click();
  await sendButton(page).click();
  await expect(page.getByText('Congratulations!')).toBeVisible();
  // Read before collecting, which closes the message.
  const won = await page.getByText(/^\+[\d,]+$/).innerText();
  await page.getByRole('button', { name: 'Collect Gold' }).click();
  // 99 gifts at 100 each cost 9,900. The sign and the commas have to go before the conversion:
  // "+12,000" becomes 12000, and the balance would be 1,002,100.
  expect(await goldOf(world, 'ravi')).toBe(START_GOLD - 99 * 100 + Number(won.replace(/\D/g, '')));
});

test('a user with too little gold is led to the shop, and a refused gift costs nothing', async ({
  page,
  world,
}) => {
  await enterLounge(page, world, 500);
  await choose(page, 'Teddy Bear');
  // With 500 gold, 499 are missing for a gift that costs 999.
  await expect(page.getByText('You need 499 more gold')).toBeVisible();
  await page.getByRole('button', { name: 'Recharge balance' }).click();
  // The shop has selected a pack that is large enough for the gift, and no offer hides the shop.
  await expect(page.getByRole('button', { name: 'Pay ₹12', exact: true })).toBeVisible();
  await page.getByRole('button', { name: 'First Recharge Gift +500K' }).click();
  // The back button closes the offer first, and then the shop.
  await page.getByText('Bundle Contents').waitFor();
  await page.keyboard.press('Escape');
  await expect(page.getByText('Bundle Contents')).toBeHidden();
  // The shop must have survived the first press, or the second would close something else.
  await page.getByRole('button', { name: /^Pay ₹/ }).waitFor();
  await page.keyboard.press('Escape');

  // The drawer is still open behind the shop, so it is not opened again. A rose costs 99, which
  // 500 gold can pay, so this time the request reaches the server and is refused there.
  await page.getByRole('radio', { name: 'Red Rose' }).click();
  await world.post('/answers', {
    method: 'POST',
    path: '/gifts/send',
    status: 403,
    body: { code: 'FORBIDDEN', message: 'Not today.' },
  });
  await sendButton(page).click();
  await expect(page.getByText('Not today.')).toBeVisible();
  await page.getByRole('button', { name: 'OK' }).click();
  await drawerButton(page).click();
  // The client must show the full amount again, even if it had already deducted the price.
  await expect(page.getByText('500', { exact: true })).toBeVisible();
});

test('a gift in a chat arrives as a message', async ({ page, browser, world }) => {
  const { people } = await idsOf(world);
  await world.post('/balances', { user: 'ravi', goldCoins: START_GOLD });
  const asha = await openPageAs(browser, world, 'asha', `/messages/${people.ravi}`);
  await openAs(page, 'ravi', `/messages/${people.asha}`);
  await page.getByRole('button', { name: 'Send gift' }).first().click();
  await page.getByRole('radio', { name: 'Masala Chai' }).click();
  await page.getByRole('radio', { name: 'x5', exact: true }).click();
  await sendButton(page).click();
  await expect(asha.getByText('Masala Chai x5')).toBeVisible();
  // The sender must see the message once, not a local copy next to the one from the server.
  await expect(page.getByText('Masala Chai x5')).toHaveCount(1);
  // Five at 199 cost 995, which leaves 999,005.
  expect(await goldOf(world, 'ravi')).toBe(START_GOLD - 5 * 199);
  // The drawer remembers both the gift and the quantity that were sent last.
  await page.getByRole('button', { name: 'Send gift' }).first().click();
  await expect(page.getByRole('radio', { name: 'Masala Chai' })).toBeChecked();
  await expect(page.getByRole('radio', { name: 'x5', exact: true })).toBeChecked();
});
