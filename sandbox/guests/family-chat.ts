// Simulated members who answer in a family's chat.
import { sendMessage } from '../world/chat-delivery';
import type { Chat } from '../world/chats';
import { realPeople } from '../world/real-people';
import type { Person } from '../world/records';
import type { World } from '../world/world';
import { areGuestsOn } from '.';
import { firstName } from './scene';
import { REPLIES } from './talk';

const MAX_ANSWERS = 2;

export function answerInFamily(world: World, chat: Chat, writer: Person, words: string): void {
  if (!chat.group?.clanId || !areGuestsOn(world)) return;
  const real = realPeople(world);
  const random = world.random(`${chat.key} ${chat.messages.length}`);
  const others = [...chat.members].flatMap((id) => world.people.get(id) ?? []);
  const awake = others.filter(({ id, seemsOnline }) => seemsOnline && !real.has(id));
  const lines = random.shuffled(REPLIES.find(([kind]) => kind.test(words))?.[1] ?? []);
  for (const [index, speaker] of random.shuffled(awake).slice(0, MAX_ANSWERS).entries()) {
    const content = lines[index]?.replace('{you}', firstName(writer));
    if (!content) return;
    world.clock.after((index + 1) * random.int(2_500, 6_000), () => {
      if (chat.members.has(speaker.id)) sendMessage(world, chat, speaker, { type: 'text', content });
    });
  }
}
