// Requests whose response is lost, at a backend that may ignore idempotency keys. Each must take effect once
// and show no error, and the screen must show the new state before the user could press again.
import { callAs, goldOf } from './support/rooms';
import { elementCalled, runSteps, withIds } from './support/steps';
import { expect, openAs, test } from './support/test';

/** A change that the user makes. */
type Deed = [
  /** The steps that lead to the button, in the form of `runSteps`. */
  way: string,
  /** The button, and those of the dialogs that follow. */
  deed: string,
  /** The request whose response is lost. */
  call: string,
  /** A text that shows that the change is done. Without one, the button must have disappeared. */
  proof?: string | RegExp,
];

/**
 * Describes one test: who acts, what they do, and what must hold afterwards. A missing `price`
 * counts as 0, so the gold must then be unchanged.
 */
interface Journey {
  who: string;
  /** A request that another user has sent before: name, path and body. */
  before?: [string, string, string];
  /**
   * They run in order on one page, so a later deed can start where the earlier one ended. An empty
   * way means exactly that.
   */
  deeds: Deed[];
  /** The price of all deeds together, in gold. Negative if they pay the user. */
  price?: number;
  /** A list in which the new entry must appear exactly once. */
  list?: [path: string, words: string];
}

const ROOM = '/room/{Sunset Lounge}';

/**
 * The key becomes the start of the test's title. In a call, `*` stands for a part such as an id,
 * which is not known beforehand. A negative price such as -5,000 means that the user must end up
 * with 5,000 more.
 */
const JOURNEYS: Record<string, Journey> = {
  'a couple comes together, and parts': {
    who: 'asha',
    before: ['ravi', '/cp/requests', '{"targetId":"{asha}"}'],
    deeds: [
      ['/messages/dm/{ravi}', 'Accept 💖', 'POST /social/cp/confirm', /CP Bonded/],
      [
        '/user/{asha}',
        '💔  End CP Partnership > Pay 10,00,000 Gold',
        'POST /cp/unbind/pay',
        'No Active CP Formed',
      ],
    ],
    price: 1_000_000,
  },
  'a closest friend is accepted': {
    who: 'ravi',
    before: ['asha', '/social/cp/friends/request', '{"targetId":"{ravi}"}'],
    deeds: [
      [
        '/messages/dm/{asha}',
        'Accept 💜 > Accept Invitation',
        'POST /social/cp/friends/confirm',
        /Bond Formed/,
      ],
    ],
  },
  'a task is paid, a partner chosen, and somebody kept quiet': {
    who: 'asha',
    deeds: [
      [`${ROOM} > Newbie Tasks Shortcut`, 'Claim: Name your room', 'POST /rooms/*/derized-tasks/*'],
      [
        `Back > Weekly Target Shortcut > Add Partner`,
        'Add Meera',
        'POST /rooms/*/genies-bounty/partners',
        '1 / 2 slots filled',
      ],
      [`${ROOM} > Arjun Reddy > Chat ban`, 'Apply Ban', 'POST /rooms/*/chat-bans', 'Got it'],
    ],
    price: -5_000,
  },
  'somebody is blocked, and unblocked': {
    who: 'asha',
    deeds: [
      ['/messages/dm/{ravi} > Chat info > Block user', 'Block', 'POST /me/blocked/*', /^You blocked/],
      ['', 'Unblock', 'DELETE /me/blocked/*', 'Record voice message'],
    ],
  },
  'a friend is unfollowed': {
    who: 'asha',
    deeds: [
      [
        '/friends?requests=true > Search friends...=ravi',
        'Unfollow > Unfollow',
        'DELETE /follows/*',
        'No Friends Found',
      ],
    ],
  },
  'a group is founded': {
    who: 'asha',
    deeds: [
      [
        '/messages/new-group > Group Name=Night Owls > Ravi',
        'Create Group (2 members)',
        'POST /groups',
        'Night Owls',
      ],
    ],
    list: ['/groups', 'Night Owls'],
  },
  'somebody applies to a family': {
    who: 'dhruv_p',
    deeds: [['/user/{asha} > Family SUN', 'Send Application', 'POST /clans/*/apply', 'Withdraw Application']],
  },
  'a family gets another leader': {
    who: 'asha',
    deeds: [
      ['/family > Members', 'Transfer leadership > Ravi > Transfer', 'POST /clans/transfer', 'Leave Family'],
    ],
  },
  'somebody applies to an agency': {
    who: 'asha',
    deeds: [
      ['/profile > Host Center > Agency Leaderboard > Apply', 'Join', 'POST /agencies/*/join', 'Applied'],
    ],
  },
  'a host is let go': {
    who: 'ravi',
    deeds: [['/agency', 'Remove Kavya Iyer > Remove', 'DELETE /agencies/*/members/*', 'Members (44)']],
  },
  'a moment is liked, and deleted': {
    who: 'ravi',
    deeds: [
      ['/user/{ravi} > Moments (1)', 'Like post', 'POST /moments/*/like', '153'],
      ['Post options', 'Delete Post', 'DELETE /moments/*', 'Moments (0)'],
    ],
  },
  'an event is announced, and ended': {
    who: 'asha',
    deeds: [
      [
        '/ > Events Tab > Create Event > Event Title=Ghazal night',
        'Create Event',
        'POST /room-events',
        'Ghazal night',
      ],
      ['Ghazal night', 'End Event', 'POST /room-events/*/end'],
    ],
    list: ['/room-events/mine', 'Ghazal night'],
  },
  'a last visit is hidden': {
    who: 'meera',
    deeds: [['/svip-center', 'Toggle Hide Last Seen', 'PUT /users/me/privacy', '4/9']],
  },
  'a frame is put on': {
    who: 'asha',
    deeds: [['/profile > Backpack', 'Equip Fire Wings', 'POST /store/inventory/*', 'Unequip Fire Wings']],
  },
  'sounds are rented': {
    who: 'asha',
    deeds: [
      [
        `${ROOM} > More Room Tools > More > Soundboard > Applause`,
        'Get with Gold (20,00,000) > Confirm',
        'POST /store/items/*/purchase',
      ],
    ],
    price: 2_000_000,
  },
};

/**
 * Twice the second after which the application may retry, so that a late error or a second effect
 * still shows up in the checks.
 */
const RETRY_MS = 2_000;
/**
 * Accepts both kinds of apostrophe, and makes an exception for "find out": "Could not save" counts
 * as a failure, while "Could not find out" does not.
 */
const FAILURE_TEXT = /failed|unable|error|could(n['’]t| not)(?! find out)/i;

for (const [what, { who, before, deeds, price = 0, list }] of Object.entries(JOURNEYS))
  test(`${what}: done once although the response is lost`, async ({ page, world }) => {
    if (before) {
      const [other, path, body] = before;
      // The names in braces are replaced while the body is still text, and the result is parsed
      // afterwards.
      await callAs(world, other, 'POST', path, JSON.parse(await withIds(world, body)));
    }
    // Read after the other user's request and before the first deed, so the difference at the end
    // belongs to the deeds.
    const gold = await goldOf(world, who);
    await openAs(page, who, '/favicon.ico');
    // From here on the backend ignores idempotency keys, so a blind repetition of a request could
    // take effect twice.
    await world.post('/keys', { honoured: false });
    const failures: string[] = [];
    const collectFailures = async () => {
      const lines = (await page.locator('body').innerText()).split('\n');
      failures.push(...lines.filter((line) => FAILURE_TEXT.test(line)));
    };
    // Messages about the outcome are checked for errors, and closed when they cover the next button.
    const ok = page.getByRole('button', { name: 'OK', exact: true });
    // Playwright runs this when the button shows up before an action. The text has to be read
    // before the click, which closes the message.
    await page.addLocatorHandler(ok, async () => {
      await collectFailures();
      await ok.click();
    });
    for (const [way, deed, call, proof] of deeds) {
      await runSteps(page, world, way);
      const [method, path] = call.split(' ');
      // Set after the way has been walked, so that no request on the way uses up the lost
      // response.
      await world.post('/answers', { method, path, lost: true });
      // Waiting starts before the button is pressed, or the event could pass unseen. Just the
      // method is compared, not the path.
      const lost = page.waitForEvent('requestfailed', (request) => request.method() === method);
      await runSteps(page, world, deed);
      await lost;
      // Without a proof, the first button of the deed is watched. For `Get with Gold (20,00,000) >
      // Confirm` that is the one before the arrow, not the one in the dialog.
      const result = proof ? elementCalled(page, proof) : elementCalled(page, deed.split(' > ')[0]!);
      // With a proof the element must become visible, and without one it must disappear.
      await expect.poll(() => result.isVisible()).toBe(!!proof);
      // The application may retry a second later, and that result counts, too.
      await page.waitForTimeout(RETRY_MS);
      await collectFailures();
    }
    expect(failures).toEqual([]);
    // A price of 1,000,000 leaves that much less, and one of -5,000 leaves 5,000 more. A deed that
    // was charged or paid twice would miss the sum.
    expect(await goldOf(world, who)).toBe(gold - price);
    if (list) {
      const answer = JSON.stringify(await callAs(world, who, 'GET', list[0]));
      // Splitting at a text that occurs n times gives n + 1 parts. Two parts mean one entry, three
      // would mean a duplicate, and one that the entry is missing.
      expect(answer.split(list[1])).toHaveLength(2);
    }
  });

/**
 * `whoseGold` need not be the user who acts: Mitali sells the pack, but Asha's gold is measured.
 * `goldChange` is the effect of a single payment, and the test expects it twice.
 */
const PAYMENTS: [
  what: string,
  who: string,
  way: string,
  deed: string,
  call: string,
  whoseGold: string,
  goldChange: number,
][] = [
  [
    'a pack is sold',
    'mitali',
    '/profile > Merchant Dashboard > P2P Transfer > Recipient=asha > Find User',
    '₹30 > Confirm Transfer',
    '/merchant/transfer-package',
    'asha',
    500_000,
  ],
  ['a rose is given', 'ravi', ROOM, 'Send Gifts > Red Rose > Send gift', '/gifts/send', 'ravi', -99],
  [
    'a pocket is dropped',
    'asha',
    `${ROOM} > More Room Tools > Lucky Pocket`,
    '🧧 Drop Pocket (10,000 Gold)',
    '/lucky-pocket',
    'asha',
    -10_000,
  ],
  [
    'stock is credited',
    'meera',
    '/admin > Merchants > Merchant to credit=mitali > Gold Coins=1000000',
    'Credit Stock > Credit Stock',
    '/admin/merchant/stock-credit',
    'mitali',
    1_000_000,
  ],
];

for (const [what, who, way, deed, call, whoseGold, goldChange] of PAYMENTS)
  test(`${what}: paid once although the connection is lost, and once more when the user repeats it`, {
    tag: '@any-backend',
  }, async ({ page, world }) => {
    const before = await goldOf(world, whoseGold);
    await openAs(page, who, '/favicon.ico');
    await world.post('/keys', { honoured: false });
    await runSteps(page, world, way);
    await world.post('/answers', { method: 'POST', path: `*${call}`, lost: true });
    const lost = page.waitForEvent('requestfailed', (request) => request.url().endsWith(call));
    await runSteps(page, world, deed);
    await lost;
    // The connection is cut after the response is lost, because the first payment must have
    // reached the server. Now the application cannot ask what became of it, and has to say so.
    await page.context().setOffline(true);
    await expect(elementCalled(page, 'No answer yet')).toBeVisible();
    await page.context().setOffline(false);
    await elementCalled(page, 'OK').click();
    await expect(elementCalled(page, 'It went through.')).toBeVisible();
    // The way is not walked again, so the screen must still be ready for the same deed. This time
    // it is a new payment, not a repetition of the lost one.
    await runSteps(page, world, deed);
    // Both payments count: a rose for 99 takes 198 in all.
    await expect.poll(() => goldOf(world, whoseGold)).toBe(before + 2 * goldChange);
  });
