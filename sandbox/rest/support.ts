// Support: the people of the team, and an assistant with fixed answers.
import type { SupportContacts, SupportMessage } from '@/shared/wire/support';
import { requiredText } from '../http/input';
import { refuse } from '../http/refusal';
import { get, post } from '../http/route';
import { findPerson } from '../world/people';

const OFFICIALS = ['gurleen', 'karthik_r', 'fatima_z', 'arjun.reddy', 'ishita'];

/** The first topic whose words appear in the question gives the answer. */
const TOPICS: [words: RegExp, answer: string][] = [
  [
    /password|log ?in|sign ?in/i,
    'Open "Forgot Password?" on the sign-in screen. You get a code by email, or, on a phone that your account trusts, confirm with its screen lock.',
  ],
  [
    /delete|remove.*account/i,
    'Open Me → Settings → Delete Account. Your profile, messages and personal data are removed for good.',
  ],
  [
    /block|harass|abuse|report/i,
    'Tap the person, then Message, and choose Block in the chat. For anonymous users, Block is right on their card. Whoever you blocked can no longer write to you or enter your rooms. You find them under Settings → Blocked users.',
  ],
  [
    /coin|recharge|top.?up|pay/i,
    'Open Me → Wallet to buy coins. If a payment went through and the coins are missing, send us the order number by email.',
  ],
  [
    /gift/i,
    'In a room, tap the gift box, choose who gets the gift and press Send. Your level grows with every gift.',
  ],
  [
    /room|mic|seat|voice/i,
    'Tap any room to enter it, then an empty seat to talk. With Explore → Mine you open your own room.',
  ],
  [/country/i, 'Your country is set when you join. Write to us by email if it has to be changed.'],
  [/language/i, 'Open Me → Settings → Language and tap the language you want.'],
  [/vip|anonymous|last seen/i, 'The VIP center shows every rank and what it opens. Find it under Me → VIP.'],
  [
    /^\W*(hi|hello|hey|namaste)\b/i,
    'Hello! What can I help you with: your account, coins, gifts, or finding a room?',
  ],
];
const NO_TOPIC =
  'I am not sure about that one. Tap somebody of the team above and write to them, or send us an email: people answer there.';

export const routes = [
  get('/support/contacts', ({ world }): SupportContacts => {
    const team = ['meera', ...OFFICIALS].flatMap(
      (username) => findPerson(world, (person) => person.username === username && !person.banned) ?? [],
    );
    return {
      email: 'help@tavrio.example',
      contacts: team.map(({ id, displayName, avatarUrl, isAdmin }) => ({
        userId: id,
        displayName,
        avatarUrl,
        role: isAdmin ? 'owner' : 'official',
      })),
    };
  }),

  post('/support/chat', ({ body }) => {
    const messages = Array.isArray(body.messages) ? (body.messages as Partial<SupportMessage>[]) : [];
    const last = messages.at(-1);
    if (last?.role !== 'user') throw refuse(400, 'INVALID_INPUT', 'Ask a question first.');
    const question = requiredText(last.content, 'A question', 1_000);
    return { reply: TOPICS.find(([words]) => words.test(question))?.[1] ?? NO_TOPIC };
  }),
];
