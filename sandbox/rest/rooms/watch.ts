// Choosing a video that the room watches together.
import { requiredText, text } from '../../http/input';
import { refuse } from '../../http/refusal';
import { get, open, post } from '../../http/route';
import { FILMS, filmOf } from '../../world/films';
import { requireRight } from '../../world/room-roles';
import { startWatch, stopWatch, watchedBefore, watchOf } from '../../world/room-watch';
import { roomById } from '../../world/rooms';
import { filmPage } from './film-page';

/** Videos that aren't the sandbox's own are played from here. */
const VIDEO_SITE = 'https://www.youtube.com/embed';

/** The video id in a URL, or the text itself if it is an id. */
const videoIdIn = (address: string) =>
  /^[\w-]{11}$/.exec(address)?.[0] ?? /(?:[?&]v=|\/)([\w-]{11})(?:[?&#/]|$)/.exec(address)?.[1];

export const routes = [
  get('/rooms/:id/watch/state', ({ world, params }) => ({
    state: watchOf(world, roomById(world, params.id)),
  })),

  get('/rooms/:id/watch/trending', () => ({ results: FILMS })),

  get('/rooms/:id/watch/recent', ({ world, params }) => {
    const ids = watchedBefore(world, roomById(world, params.id));
    return { results: ids.flatMap((id) => filmOf(id) ?? []) };
  }),

  get('/rooms/:id/watch/search', ({ query }) => {
    const wanted = text(query.q).toLowerCase();
    return {
      results: FILMS.filter(({ title, channelTitle }) =>
        `${title} ${channelTitle}`.toLowerCase().includes(wanted),
      ),
    };
  }),

  post('/rooms/:id/watch/start', ({ world, user, params, body }) => {
    const room = roomById(world, params.id);
    requireRight(room, user, 'mayManage');
    const videoId = videoIdIn(requiredText(body.urlOrId, 'The video'));
    if (!videoId) throw refuse(400, 'INVALID_VIDEO', 'This is no address of a video.');
    const { title, channelTitle, durationSec } = filmOf(videoId) ?? { title: 'Shared video' };
    return { state: startWatch(world, room, { videoId, title, channelTitle, durationSec }) };
  }),

  post('/rooms/:id/watch/stop', ({ world, user, params }) => {
    const room = roomById(world, params.id);
    requireRight(room, user, 'mayModerate');
    stopWatch(world, room);
    return {};
  }),

  open.page('/embed/:videoId', ({ params, query, reply }) => {
    const film = filmOf(params.videoId);
    if (film) return reply.type('text/html; charset=utf-8').send(filmPage(film));
    const options = new URLSearchParams(query as Record<string, string>);
    return reply.redirect(`${VIDEO_SITE}/${encodeURIComponent(params.videoId)}?${options}`);
  }),
];
