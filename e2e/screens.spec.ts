// Every screen, and the sheets in which a failed request would cost the user something.
import type { Page } from '@playwright/test';
import axe, { type AxeResults } from 'axe-core';
import { idsOf, openPageAs, push } from './support/rooms';
import { elementCalled, runSteps } from './support/steps';
import { expect, openAs, test } from './support/test';

type Screen = [
  /** The steps that open the screen, in the form of `runSteps`: '/profile > Edit Profile'. */
  steps: string,
  /** A text from the response. */
  loadedText: string | RegExp,
  /** The path of the request that fails at first. */
  failingPath?: string,
  /** A text that is shown although the request has failed. */
  permanentText?: string | RegExp,
  /** The user, by default asha. */
  who?: string,
];

const ROOM = '/room/{Sunset Lounge}';

const SCREENS: Screen[] = [
  ['/', 'Antakshari Adda', '/discovery/rooms', 'Top Gifter of the Week'],
  ['/friends', 'Priya Nair', '/moments/feed', 'Omar Al Farsi, in a room'],
  ['/friends/add', 'Type at least 2 characters to search'],
  ['/games', 'GAME ARENA'],
  ['/messages', 'Sunset Lounge Crew', '/conversations', 'New Group'],
  ['/messages/new-dm', 'Omar Al Farsi', '/me/friends', 'New Chat'],
  ['/messages/new-group', 'Omar Al Farsi', '/me/friends', 'Description (Optional)'],
  ['/messages/starred', 'No starred messages yet.', '/chat/stars', 'Starred messages'],
  ['/messages/dm/{ravi}', /^Five songs and antakshari/, '/messages/*', 'Chat info'],
  ['/profile', '25,00,000', '/me/wallet', 'ID: 10482913'],
  ['/profile > Edit Profile', '1998-06-19', '/me/onboarding', 'Display Name'],
  ['/profile > Backpack', 'Fire Wings', '/store/inventory', 'My Backpack'],
  ['/profile > Merchant Dashboard', 'Monthly Sent', '/merchant/dashboard', 'P2P Transfer', 'mitali'],
  ['/user/{ravi}', 'Sanjay Menon', '/social/kinship/*', /^Cricket by day/],
  ['/user/{ravi} > Details', 'Peacock ×1', '/users/*/gift-wall', 'Raagini Live'],
  ['/moments', /one ghazal too many/, '/moments/feed', 'Moments & Posts'],
  ['/notifications', 'Agency invite', '/me/notifications', 'Notifications'],
  ['/store', 'Cricket Champion', '/store/items', 'Rings'],
  ['/store', '✓ Owned', '/store/inventory', 'Cricket Champion'],
  ['/wallet', '25,00,000', '/me/wallet', 'Privilege Cards'],
  ['/cards', 'Weekly Privilege Card', '/cards', /Privilege/],
  ['/vip-center', 'Custom ID (Lease)', '/vouchers', /^Patent Active/],
  ['/svip-center', 'Custom ID (Lease)', '/vouchers', 'Monthly Recharge EXP'],
  ['/season', 'Premium Pass', '/season/me', 'Season Quests'],
  ['/events', 'VIP Prestige', '/events/quests', 'Host Popularity'],
  ['/event/halloween', 'Halloween Gifting Fest', '/events/halloween', 'How It Works'],
  ['/family', 'Antakshari Adda', '/clans/*/rooms', '👑 Leader'],
  ['/family > Wishing Tree', 'Ananya Banerjee', '/clans/*/tree/leaderboards', 'Water Tree'],
  ['/agency', 'Bombay Talkies', '/agencies/ranking', 'Create your own agency'],
  ['/invite', 'Recruiter Milestones', '/economy/invites', 'Friend Installs & Binds Code'],
  ['/level', '+5,100', '/me/progression', 'Level & Honors'],
  ['/daily-rewards', /salutes/],
  ['/settings', 'Trusted Devices'],
  ['/settings/blocked-users', "You haven't blocked anyone.", '/me/blocked', 'Blocked users'],
  ['/settings/trusted-devices', 'No trusted devices registered.', '/me/trusted-devices', 'Trusted Devices'],
  ['/support', 'Karthik Raj', '/support/contacts', 'Contact the team'],
  ['/room-create', 'Change Photo', '/rooms/mine', /Room/],
  ['/ludo', /ENTRY FEE/i],
  ['/blind-date', 'Mystery partner', '/blind-date/history', /Blind Date/i],
  ['/share-win', 'Submit Your Post', '/share-promo/status', 'Kavya Iyer'],
  [ROOM, 'Listening', '/media/rtc', 'Ananya Banerjee'],
  [`${ROOM} > Arjun Reddy`, 'Hyderabad', '/users/*', '@Mention'],
  [`${ROOM} > Send Emoji Reaction`, 'Cold Face', '/emojis', 'Lucky 🍀'],
  [`${ROOM} > Send Gifts`, 'Red Rose', '/gifts', '🎁 Virtual Gift Shop'],
  [`${ROOM} > Open Room Leaderboard`, 'Keerthana', '/rooms/*/contributions', 'This Week'],
  [`${ROOM} > Weekly Target Shortcut`, /^6,41,980 Coins/, '/rooms/*/genies-bounty', '20 Milestones'],
  [`${ROOM} > More Room Tools > Room Theme, Themes`, 'Velvet Rose', '/themes', '🎨 Room Themes'],
  ['/admin', /kabir@example.com/, '/admin/users', 'Financial', 'meera'],
  ['/moderation', 'Look up User', '', '', 'meera'],
  ['/power-console > Staff', /^@/, '/power-console/staff', 'Patrol', 'deepak.c'],
  ['/power-console > Patrol', 'Midnight Ghazals', '/power-console/rooms', 'Whales', 'deepak.c'],
  ['/power-console > Requests', 'Target: Akash Gupta', '/power-console/requests', 'Patrol', 'deepak.c'],
];

/** How many screens each test visits. */
const SCREENS_PER_TEST = 7;

// A label says what a button does. It need not contain the count or badge that the button also shows.
const OPTIONS = { resultTypes: ['violations'], rules: { 'label-content-name-mismatch': { enabled: false } } };

async function accessibilityFaultsOn(page: Page): Promise<string[]> {
  await page.evaluate(axe.source);
  const { violations } = await page.evaluate<AxeResults>(`axe.run(${JSON.stringify(OPTIONS)})`);
  return violations
    .filter(({ impact }) => impact === 'serious' || impact === 'critical')
    .flatMap(({ id, nodes }) => nodes.map(({ html }) => `${id}: ${html}`));
}

for (let at = 0; at < SCREENS.length; at += SCREENS_PER_TEST)
  test(`screens from ${SCREENS[at]![0]} on survive a failed request, can retry it, and are accessible`, async ({
    page,
    world,
  }) => {
    page.setDefaultTimeout(20_000);
    /** Collects the faults, so that one screen's fault does not hide those of the next. */
    const faults: string[] = [];
    for (const [steps, loadedText, failingPath, permanentText = '', who = 'asha'] of SCREENS.slice(
      at,
      at + SCREENS_PER_TEST,
    ))
      try {
        await openAs(page, who, '/favicon.ico');
        // Not 403 or 404: screens take these for anonymous or deleted users, and offer no retry.
        if (failingPath) await world.post('/answers', { path: failingPath, status: 400, times: 99 });
        await runSteps(page, world, steps);
        if (failingPath) {
          const again = elementCalled(page, /^(Try Again|Retry)$/);
          await expect(again).toBeVisible();
          await expect(elementCalled(page, permanentText)).toBeVisible();
          await expect(elementCalled(page, loadedText)).toBeHidden();
          await world.delete('/answers');
          // Some screens retry by themselves, and then the button is gone.
          await again.click().catch(() => {});
        }
        await expect(elementCalled(page, loadedText)).toBeVisible();
        // Elements that are still fading in would fail the contrast check.
        await expect.poll(() => accessibilityFaultsOn(page)).toEqual([]);
      } catch (error) {
        faults.push(`${steps}: ${error}`);
        await world.delete('/answers');
      }
    expect(faults).toEqual([]);
  });

test('the keyboard cannot reach fields on a hidden tab', async ({ page }) => {
  await openAs(page, 'asha', '/messages');
  const field = page.getByPlaceholder('Search conversations...');
  await expect(field).toBeVisible();
  await page.getByRole('tab', { name: 'Explore' }).click();
  await expect(field).toBeHidden();
});

test('going back returns the keyboard focus to the button that was pressed', async ({ page }) => {
  await openAs(page, 'asha', '/profile');
  const settings = page.getByRole('button', { name: 'Settings' });
  await settings.waitFor();
  await page.keyboard.press('Tab');
  await settings.press('Enter');
  await page.getByRole('button', { name: 'Go back' }).press('Enter');
  await expect(settings).toBeFocused();
});

test('a screen leaves the keyboard focus to its field', async ({ page }) => {
  await openAs(page, 'asha', '/friends/add');
  await expect(page.getByLabel('Search by username or ID')).toBeFocused();
});

test('a list keeps its scroll position while a room is open', async ({ page }) => {
  await openAs(page, 'asha');
  const card = page.getByRole('button', { name: /Ludo Kings Club/ });
  await card.scrollIntoViewIfNeeded();
  await card.click();
  // The list is not rendered while a room covers it.
  await expect(page.getByText('Antakshari Adda')).toHaveCount(0);
  await page.getByRole('button', { name: 'Minimize or Exit Room' }).click();
  await page.getByRole('button', { name: 'Disconnect audio and exit room' }).click();
  await expect(card).toBeInViewport();
});

test('nothing moves without end for people who have turned animations off', async ({ browser, world }) => {
  const { people, rooms } = await idsOf(world);
  const page = await openPageAs(browser, world, 'asha');
  const expectRest = () =>
    expect
      .poll(() =>
        page.evaluate(() =>
          document
            .getAnimations()
            .filter(({ effect }) => effect?.getComputedTiming().iterations === Number.POSITIVE_INFINITY)
            .map(({ effect }) => ((effect as KeyframeEffect).target as Element).outerHTML.slice(0, 200)),
        ),
      )
      .toEqual([]);
  await expect(page.getByText('Antakshari Adda')).toBeVisible();
  await expectRest();

  await page.goto(`/room/${rooms['Sunset Lounge']}`);
  await expect(page.getByText('Listening')).toBeVisible();
  await push(world, { room: 'Sunset Lounge' }, 'SPEAKING_STATE', {
    userId: people.ananya_b,
    isSpeaking: true,
  });
  await expect(page.getByText('Speaking', { exact: true })).toBeVisible();
  await expectRest();
});
