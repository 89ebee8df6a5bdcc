/*
 * Drives two browsers through the search for a partner, for Ludo and for blind dates. Both users
 * search and accept, and must then arrive in one shared state that their two screens show. The
 * `world` fixture controls the clock, the partners, the dice and the lost responses, while
 * `callAs` reads matches from the server. The last test also checks which tones each user hears
 * from the other.
 */
import type { Page } from '@playwright/test';
import type { LudoMatch } from '@/shared/wire/table-games';
import { callAs, idsOf, openPageAs, push, untilConnected } from './support/rooms';
import { expect, openAs, test } from './support/test';
import { openPhone } from './support/voices';

const PATIENCE = { timeout: 30_000 };

/** The tones that the two microphones pick up, in hertz. */
const ASHA = 600;
/**
 * The tones must differ, because `hears` reports tones, and they alone tell who is heard.
 */
const RAVI = 1500;

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true });

/**
 * Starts at the games screen and returns as soon as the last button is pressed. The search may not
 * have begun by then, so callers wait for `Cancel matching` where that matters.
 */
async function lookForLudo(page: Page) {
  await button(page, /Ludo/).first().click();
  await page.getByText('START MATCHING (LUDO)').click();
  await button(page, 'START MATCHING ⚡').click();
}

test('a found opponent who does not answer is dropped, and two users who both accept meet at one table', async ({
  page,
  browser,
  world,
}) => {
  test.setTimeout(180_000);
  await openAs(page, 'asha', '/games');
  const ravi = await openPageAs(browser, world, 'ravi', '/games');
  const found = (one: Page) => one.getByText('MATCH FOUND!');

  await lookForLudo(page);
  await button(page, 'Cancel matching').waitFor();
  // Provides an opponent who does not answer. The search has to be running by now, hence the wait
  // above.
  await world.post('/partners', { user: 'asha', mood: 'silent' });
  await button(page, 'ACCEPT').click();
  await expect(button(page, 'Waiting for opponent...')).toBeVisible();
  // Moves the world's clock past the time for an answer, instead of waiting 16 real seconds.
  await world.post('/clock', { advanceMs: 16_000 });
  await expect(found(page)).toBeHidden();
  await expect(button(page, 'Cancel matching')).toBeHidden();

  await lookForLudo(page);
  // Asha has to be searching before Ravi starts, so that he finds her waiting.
  await button(page, 'Cancel matching').waitFor();
  await lookForLudo(ravi);
  await Promise.all([page, ravi].map((one) => button(one, 'ACCEPT').click()));
  await Promise.all([page, ravi].map((one) => one.waitForURL(/\/room\//, PATIENCE)));
  expect(page.url()).toBe(ravi.url());
  const matchId = new URL(page.url()).searchParams.get('matchId');
  // When `players` is missing, the result is `undefined` and the poll goes on. The names must also
  // come in the expected order.
  const players = async () => {
    const match: LudoMatch = await callAs(world, 'asha', 'GET', `/games/ludo/${matchId}`);
    return match.players?.map(({ displayName }) => displayName);
  };
  await expect.poll(players, PATIENCE).toEqual(['Asha', 'Ravi']);
  for (const one of [page, ravi])
    await expect(one.getByRole('heading', { name: /^LUDO WAITING ROOM/ })).toBeVisible();
});

/** Sets the phone's clock ahead by `ms`, from the next page on. */
const setClockAhead = (page: Page, ms: number) =>
  page.addInitScript((ahead) => {
    // Keeps the real function, because calling `Date.now` after its replacement below would
    // recurse without end.
    const { now } = Date;
    // A proxy leaves static methods, the prototype and `instanceof` as they are, and changes just
    // the construction of dates.
    globalThis.Date = new Proxy(Date, {
      // `new Date(0)` stays in 1970, while `new Date()` with an `ahead` of 60,000 is one minute
      // ahead.
      construct: (Real, input) =>
        input.length > 0 ? Reflect.construct(Real, input) : new Real(now() + ahead),
    });
    Date.now = () => now() + ahead;
  }, ms);

test('two users whose clocks differ by two minutes can find each other, finish a game, and answer a quiz', async ({
  page,
  browser,
  world,
}) => {
  test.setTimeout(240_000);
  const { people, rooms } = await idsOf(world);
  const ravi = await openPageAs(browser, world, 'ravi');
  const both = (act: (one: Page) => Promise<unknown>) => Promise.all([page, ravi].map(act));
  // One minute ahead and one behind make the two minutes of the title. The scripts act on pages
  // loaded later, so both calls come before the pages are opened at the games screen.
  await setClockAhead(page, 60_000);
  await setClockAhead(ravi, -60_000);
  await openAs(page, 'asha', '/games');
  await ravi.goto('/games');
  await lookForLudo(page);
  await button(page, 'Cancel matching').waitFor();
  await lookForLudo(ravi);
  await both((one) => button(one, 'ACCEPT').click(PATIENCE));

  await button(page, 'START GAME').click({ timeout: 90_000 });
  // The number must start with 1 to 9, so a countdown that a wrong clock has brought to zero or
  // below does not pass.
  await both((one) => one.getByText(/^⏱ [1-9]/).waitFor(PATIENCE));
  const { activeMatch } = await callAs(world, 'asha', 'GET', '/games/ludo/active');
  // The test does not assume who begins: the user whose turn it is becomes the winner.
  const isAshasTurn = activeMatch.currentTurnUserId === people.asha;
  const [winnerName, loserName] = isAshasTurn ? ['asha', 'ravi'] : ['ravi', 'asha'];
  const [winner, loser] = isAshasTurn ? [page, ravi] : [ravi, page];
  // Three of the winner's pawns are at the end, 200, and the fourth stands at 103, two steps
  // before it, so the single roll of 2 wins.
  const tokens = { [people[winnerName!]!]: [200, 200, 200, 103], [people[loserName!]!]: [10, -1, -1, -1] };
  await world.post('/ludo', { match: activeMatch._id, dice: [2], tokens });
  await button(winner, 'Roll dice').click();
  await button(winner, 'Move token 4').click({ force: true });
  await expect(winner.getByText('🎉 YOU WON!')).toBeVisible();
  await expect(loser.getByText('Free match: no gold was staked')).toBeVisible();

  await both((one) => one.goto(`/room/${rooms['Sunset Lounge']}?autoGame=trivia`));
  // Ravi's page has to show the quiz before Asha starts the showdown that he is to join.
  await ravi.getByText('Solo Challenge').waitFor(PATIENCE);
  await button(page, 'Room Showdown').click(PATIENCE);
  await both(async (one) => {
    await expect(one.getByText('QUESTION 1 OF 10')).toBeVisible();
    const answered = one.waitForResponse(/\/answer$/);
    await one.getByRole('button', { name: /^A: / }).click();
    expect((await answered).ok()).toBe(true);
  });
});

test('leaving a blind date while offline ends it for both, and both can look for the next one', async ({
  page,
  browser,
  world,
}) => {
  test.setTimeout(120_000);
  await openAs(page, 'asha', '/blind-date');
  const ravi = await openPageAs(browser, world, 'ravi', '/blind-date');
  const findDate = (one: Page) => button(one, 'Find Blind Date').click(PATIENCE);
  const accept = (one: Page) => button(one, 'Accept').click(PATIENCE);
  // The start of a date is announced by an event, so both users must be connected before they
  // search.
  await untilConnected(world, 'asha', 'ravi');
  await findDate(page);
  await findDate(ravi);
  // Asha accepts first, so Ravi's acceptance is the one that starts the date, and its response is
  // the one that gets lost.
  await accept(page);
  // The server accepts, but the response is lost: the event about the start must open the date.
  await world.post('/answers', { method: 'POST', path: '/blind-date/*/accept', lost: true });
  await accept(ravi);
  await Promise.all(
    [page, ravi].map((one) => one.getByRole('heading', { name: 'Behind the Veil' }).waitFor(PATIENCE)),
  );

  // Offline, the request to leave cannot get through, yet Ravi's screen must return to the search.
  await ravi.context().setOffline(true);
  await button(ravi, 'Skip date').click();
  await expect(button(ravi, 'Find Blind Date')).toBeVisible(PATIENCE);
  await ravi.context().setOffline(false);
  // Asha's screen changes once Ravi is online again and the server learns that he left.
  await expect(button(page, 'Find Blind Date')).toBeVisible(PATIENCE);
  await findDate(ravi);
  await expect(ravi.getByText('Searching', { exact: false }).first()).toBeVisible(PATIENCE);

  // An old link or notification for a date that does not exist opens nothing.
  await page.goto('/blind-date-space?id=anything');
  await expect(button(page, 'Find Blind Date')).toBeVisible(PATIENCE);
});

test('two users on a blind date can talk, chat and reveal themselves, until one of them enters a room', async ({
  world,
}) => {
  test.setTimeout(180_000);
  const [asha, ravi] = await Promise.all([openPhone(world, 'asha', ASHA), openPhone(world, 'ravi', RAVI)]);
  const pages = [asha.page, ravi.page];
  const both = (act: (page: Page) => Promise<unknown>) => Promise.all(pages.map(act));
  for (const page of pages) page.setDefaultTimeout(PATIENCE.timeout);
  const { people, rooms } = await idsOf(world);
  // Asha begins in a room, so the date has to take over from a room that she is listening to.
  await asha.page.goto(`/room/${rooms['Quiet Corner']}`);
  await asha.page.getByText('Listening', { exact: true }).waitFor();

  await both((page) => page.goto('/blind-date'));
  await untilConnected(world, 'asha', 'ravi');
  await both((page) => button(page, 'Find Blind Date').click());
  await both((page) => button(page, 'Accept').click());
  await both((page) => page.getByRole('heading', { name: 'Behind the Veil' }).waitFor());
  await expect.poll(asha.hears, PATIENCE).toEqual([RAVI]);
  await expect.poll(ravi.hears, PATIENCE).toEqual([ASHA]);

  await ravi.page.getByPlaceholder('Send Ephemeral Chat').fill('Who are you?');
  await button(ravi.page, 'Send chat').click();
  await asha.page.getByText('Who are you?').waitFor();
  await both((page) => button(page, '✨ Reveal').click());
  await asha.page.getByRole('heading', { name: 'Ravi' }).waitFor();
  await ravi.page.getByRole('heading', { name: 'Asha' }).waitFor();
  // A reload discards the page's memory, so the date and the revealed name have to be restored.
  await ravi.page.reload();
  await ravi.page.getByRole('heading', { name: 'Asha' }).waitFor();

  const message = { id: 'psst', senderId: people.meera, receiverId: people.asha, content: 'How is he?' };
  await push(world, { user: 'asha' }, 'CHAT_MESSAGE', message);
  await asha.page.getByText('How is he?').click();
  // Opening the chat takes Asha off the date screen, and Ravi hears nothing until she goes back.
  await expect.poll(ravi.hears, PATIENCE).toEqual([]);
  await button(asha.page, 'Go back').click();
  await expect.poll(ravi.hears, PATIENCE).toEqual([ASHA]);

  const payload = { fromName: 'Meera', roomName: 'Sunset Lounge', roomId: rooms['Sunset Lounge'] };
  await push(world, { user: 'asha' }, 'NOTIFICATION_CREATED', {
    _id: 'party',
    category: 'room_invite',
    payload,
  });
  await asha.page.getByText(/invited you to join/).click();
  await asha.page.getByText('Listening', { exact: true }).waitFor();
  // Entering a room, unlike opening a chat, ends the date: Ravi is back at the search, with Asha
  // listed as a revealed match.
  await expect.poll(ravi.hears, PATIENCE).toEqual([]);
  await expect(button(ravi.page, 'Find Blind Date')).toBeVisible(PATIENCE);
  await expect(button(ravi.page, /^Asha Revealed match/)).toBeVisible();
  await Promise.all([asha.close(), ravi.close()]);
});
