/*
 * Checks how a message's fields decide the content of its bubble and which reactions it lists.
 * Each case starts from one plain text message and changes only the fields that matter to it.
 */
import type { ChatMessage } from '@/shared/wire/chat';
import { bodyOf, reactionsOf } from './message-facts';

/**
 * The given fields are spread last, so they replace the defaults.
 */
const message = (fields: Partial<ChatMessage>): ChatMessage => ({
  id: 'm1',
  senderId: 'ravi',
  type: 'text',
  status: 'delivered',
  createdAt: '2026-03-01T10:00:00Z',
  ...fields,
});

// Spaces around the text don't count: two faces are 4 UTF-16 units and still a big emoji, three
// are 6 and become text. Some rows pin the order of the checks: the unsent photo has a usable
// address, yet 'unsent' wins.
test.each<[string, Partial<ChatMessage>, string]>([
  ['two faces', { content: ' 😂😂 ' }, 'emoji'],
  ['three faces', { content: '😂😂😂' }, 'text'],
  ['digits', { content: '12' }, 'text'],
  ['an unsent photo', { type: 'image', mediaUrl: 'https://x/1.jpg', unsentAt: 'now' }, 'unsent'],
  ['an opened view-once photo', { type: 'image', viewOnce: true, mediaUrl: null }, 'view-once'],
  ['a photo', { type: 'image', mediaUrl: 'https://x/1.jpg' }, 'photo'],
  ['an expired photo', { type: 'image', mediaUrl: 'https://x/1.jpg', mediaExpired: true }, 'text'],
  ['a voice note on its way', { type: 'voice', status: 'sending' }, 'text'],
  ['a voice note that is gone', { type: 'voice', mediaUrl: null }, 'file-gone'],
  ['a document', { type: 'document', mediaUrl: 'https://x/1.pdf' }, 'document'],
  ['a type of message from a later version', { type: 'poll', content: 'Tea?' }, 'text'],
])('shows the right content for %s', (_, fields, body) => expect(bodyOf(message(fields))).toBe(body));

test('reads reactions from records and from JSON text, and ignores invalid ones', () => {
  // The zero count must be missing from the result.
  const counts = { '❤️': 2, '👍': 0 };
  for (const reactionSummary of [counts, JSON.stringify(counts)])
    expect(reactionsOf(message({ reactionSummary }))).toEqual([['❤️', 2]]);
  expect(reactionsOf(message({ reactionSummary: '{' }))).toEqual([]);
});
