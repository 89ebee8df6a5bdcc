/*
 * Brings chat text, pictures and pranks into a room. Text and pictures are handed straight on; the
 * upload is passed as a function, so showPicture decides when it is stored. A prank is settled
 * here in a fixed order: refusals, then payment, then the broadcast, so a refused prank costs
 * nothing and a failed payment shows none.
 */
import { COMPACT_PRANKS } from '@/shared/pranks';
import { requiredText, text } from '../../http/input';
import { refuse } from '../../http/refusal';
import { post } from '../../http/route';
import { shownTo } from '../../world/anonymity';
import { hasBlocked } from '../../world/people';
import { say, showPicture } from '../../world/room-chat';
import { personById } from '../../world/room-roles';
import { roomById } from '../../world/rooms';
import { robotAt } from '../../world/table-matches';
import { keepUpload } from '../../world/uploads';
import { pay } from '../../world/wallets';

export const routes = [
  post('/rooms/:id/chat', ({ world, user, params, body }) =>
    say(world, roomById(world, params.id), user, text(body.text)),
  ),

  post('/rooms/:id/chat/image', ({ world, user, params, body }) =>
    showPicture(world, roomById(world, params.id), user, () => keepUpload(world, body.dataBase64, ['image'])),
  ),

  post('/rooms/:id/prank', ({ world, user, params, body }) => {
    const room = roomById(world, params.id);
    const targetId = text(body.targetUserId);
    // Pranks can also hit the robots at a game's table.
    const target = robotAt(world, text(body.matchId), targetId) ?? shownTo(personById(world, targetId));
    const emoteKey = requiredText(body.emoteKey, 'The prank');
    // The price comes from this shared list and not from the request.
    const prank = COMPACT_PRANKS.find(({ key }) => key === emoteKey);
    if (!prank) throw refuse(404, 'NOT_FOUND', 'There is no such prank.');
    if (!room.occupants.has(user.id)) throw refuse(403, 'NOT_IN_ROOM', 'Join the room first.');
    // Stays undefined for a robot that is not among the people, which skips the test for blocking.
    const person = world.people.get(targetId);
    // Refusing a prank on an anonymous user could reveal who it is.
    if (person && !person.isAnonymous && hasBlocked(person, user))
      throw refuse(403, 'TARGET_PROTECTED', 'This user is protected.');
    // The amount is negative because the coins leave the wallet. It must stay ahead of the
    // broadcast, which cannot be taken back.
    pay(world, user.id, 'goldCoins', -prank.price, 'prank_thrown', { title: emoteKey });
    world.broadcast(
      room.id,
      'PRANK_THROWN',
      {
        emoteKey,
        senderId: user.id,
        senderName: shownTo(user).displayName,
        targetUserId: targetId,
        targetName: target.displayName,
        targetSeatIndex: body.targetSeatIndex ?? null,
        matchId: body.matchId ?? null,
      },
      { numbered: false },
    );
    return {};
  }),
];
