import type { TriviaCategory } from '@/shared/wire/party-games';
import { number, text } from '../http/input';
import { refuse } from '../http/refusal';
import { get, post } from '../http/route';
import { requireRight } from '../world/room-roles';
import { roomById } from '../world/rooms';
import { activeTrivia, answerTrivia, startTrivia } from '../world/trivia';

const CATEGORIES: TriviaCategory[] = ['all', 'science', 'history', 'pop', 'sports', 'geo'];

const categoryOf = (value: unknown): TriviaCategory =>
  CATEGORIES.find((category) => category === value) ?? 'all';

export const routes = [
  post('/games/trivia/room/start', ({ world, user, body }) => {
    const room = roomById(world, text(body.roomId));
    requireRight(room, user, 'mayModerate');
    if (!room.occupants.has(user.id)) throw refuse(403, 'NOT_IN_ROOM', 'Join the room first.');
    return startTrivia(world, user, room, categoryOf(body.category));
  }),

  post('/games/trivia/solo/start', ({ world, user, body }) =>
    startTrivia(world, user, null, categoryOf(body.category)),
  ),

  get('/games/trivia/room/:roomId/active', ({ world, params }) =>
    activeTrivia(world, roomById(world, params.roomId)),
  ),

  post('/games/trivia/:roundId/answer', ({ world, user, params, body }) => {
    answerTrivia(
      world,
      user,
      params.roundId,
      number(body.questionIndex) ?? -1,
      number(body.chosenDisplayIndex) ?? -1,
    );
    return {};
  }),
];
