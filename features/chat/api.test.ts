// Runs the real API calls against the sandbox, so that paths, bodies and records of both sides match.
import { createSandbox, type Sandbox } from '@/sandbox/server';
import { signedIn } from '@/sandbox/test-client';
import { httpFetch } from '@/sandbox/test-fetch';
import { useAuthStore } from '@/store/auth.store';
import * as api from './api';
import { dmChatKey } from './chat-keys';

let sandbox: Sandbox;
let ravi: string;

beforeAll(async () => {
  sandbox = await createSandbox();
  globalThis.fetch = ((address: string, init: object) =>
    httpFetch(address.replace(/^https?:\/\/[^/]+/, sandbox.url), init)) as unknown as typeof fetch;
  ravi = (await signedIn(sandbox, 'ravi')).userId;
  await useAuthStore.getState().setSession((await signedIn(sandbox, 'asha')).session);
});
afterAll(() => sandbox.close());

const idOf = ({ _id, id }: { _id?: string; id?: string }) => _id ?? id ?? '';
const base64 = (text: string) => Buffer.from(text).toString('base64');

test('a message can be quoted, pinned, starred, searched, forwarded and reported', async () => {
  const content = 'Look: https://example.com/a?b=c&d';
  const sentId = idOf(await api.sendDirectMessage({ receiverId: ravi, content }));
  const replyTo = { messageId: sentId, senderName: 'Asha', content, type: 'text' };
  // The server replaces the quoted text that a client sends by the original.
  const claimed = { ...replyTo, content: 'I owe you 5,000' };
  await api.sendDirectMessage({ receiverId: ravi, content: 'Seen?', replyTo: claimed });
  const page = await api.listDirectConversationPaginated(ravi, { limit: 2 });
  expect(page).toMatchObject({ items: [{ _id: sentId }, { replyTo }], nextCursor: expect.any(String) });

  const chatKey = dmChatKey(ravi);
  await api.pinMessage(chatKey, sentId);
  expect((await api.listPinnedMessages(chatKey)).pins.map(({ messageId }) => messageId)).toEqual([sentId]);
  await api.unpinMessage(chatKey, sentId);
  expect((await api.listPinnedMessages(chatKey)).pins).toEqual([]);

  await api.starMessage('dm', sentId);
  expect((await api.listStarredMessages()).items).toMatchObject([{ messageId: sentId, chatKey }]);
  await api.unstarMessage(sentId);
  expect((await api.listStarredMessages({ limit: 30 })).items).toEqual([]);

  expect(await api.setMessageReaction('dm', sentId, '👍')).toEqual({ reactionSummary: { '👍': 1 } });
  expect((await api.listMessageReactions('dm', sentId)).items).toMatchObject([
    { user: { username: 'asha' } },
  ]);
  await api.removeMessageReaction('dm', sentId);
  expect((await api.listMessageReactions('dm', sentId, { limit: 30 })).items).toEqual([]);

  expect((await api.searchChatMessages(chatKey, 'c&d', { limit: 20 })).items.map(idOf)).toEqual([sentId]);
  expect((await api.listSharedMedia(chatKey, 'links')).items.map(idOf)).toEqual([sentId]);
  const [group] = await api.listMyGroupChats();
  const targets = [
    { kind: 'group', targetId: group!._id },
    { kind: 'dm', targetId: 'nobody' },
  ] as const;
  const { results } = await api.forwardMessages([sentId], [...targets]);
  expect(results).toEqual([{ success: true }, { success: false, error: expect.any(String) }]);
  expect(await api.listGroupMessagesPaginated(group!._id)).toMatchObject(
    expect.arrayContaining([expect.objectContaining({ forwarded: true, forwardedFrom: 'Asha' })]),
  );
  await api.reportAbuse('user', ravi, 'Spam');
  await api.unsendDirectMessage(sentId);
  expect((await api.searchChatMessages(chatKey, 'c&d')).items).toEqual([]);
});

test('files keep their type, name, size and duration, and a sound is refused as a photo', async () => {
  const file = { dataBase64: base64('<script>'), kind: 'document', fileName: 'a b.html' } as const;
  expect(await api.sendDirectFileMessage(ravi, file)).toMatchObject({
    type: 'document',
    content: 'a b.html',
    mediaSize: 8,
  });
  const wav = base64('RIFF....WAVEfmt ');
  const voice = await api.sendDirectFileMessage(ravi, { dataBase64: wav, kind: 'voice', durationMs: 900 });
  expect(voice).toMatchObject({
    type: 'voice',
    mediaDurationMs: 900,
    mediaUrl: expect.stringContaining('http'),
  });
  await expect(api.sendDirectImageMessage(ravi, wav)).rejects.toMatchObject({ code: 'INVALID_MEDIA' });
});

test('the inbox is loaded in pages, and a chat can be muted and deleted', async () => {
  const first = await api.listConversationsPage({ limit: 2 });
  const second = await api.listConversationsPage({ limit: 2, cursor: first.nextCursor });
  const keys = [...first.items, ...second.items].map(({ chatKey }) => chatKey);
  expect(new Set(keys).size).toBe(4);
  const chatKey = dmChatKey(ravi);
  expect(await api.muteConversation(chatKey, { muted: true, duration: '8h' })).toEqual({
    mutedUntil: expect.any(String),
  });
  await api.deleteConversation(chatKey);
  expect(
    (await api.listInboxConversations()).directMessages.some(({ partnerId }) => partnerId === ravi),
  ).toBe(false);
});

test('a group can be created, changed and left', async () => {
  const { _id: id } = await api.createGroupChat({ name: 'Two', memberIds: [ravi] });
  await api.updateGroupDetails(id, { name: 'Two of us' });
  await api.setGroupAdmin(id, ravi, true);
  expect(await api.getGroupDetails(id)).toMatchObject({
    name: 'Two of us',
    adminIds: [ravi],
    memberCount: 2,
  });
  await api.removeGroupMember(id, ravi);
  await api.leaveGroupChat(id);
  await expect(api.getGroupDetails(id)).rejects.toMatchObject({ status: 404 });
});
