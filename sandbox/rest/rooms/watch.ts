// Choosing a video to watch together. The sandbox reaches no video site, so its lists are a few titles of its own.
import { requiredText, text } from '../../http/input';
import { refuse } from '../../http/refusal';
import { get, post } from '../../http/route';
import { requireRight } from '../../world/room-roles';
import { startWatch, stopWatch, watchedBefore, watchOf } from '../../world/room-watch';
import { roomById } from '../../world/rooms';

interface Video {
  videoId: string;
  title: string;
  channelTitle: string;
  thumbnail: string;
  durationSec: number;
}

const video = (
  videoId: string,
  title: string,
  channelTitle: string,
  picture: string,
  durationSec: number,
): Video => ({ videoId, title, channelTitle, thumbnail: `/m/themes/${picture}.webp`, durationSec });

const VIDEOS = [
  video('rainragas01', 'Monsoon Ragas: one hour of rain', 'Barish Sessions', 'cp_sakura_pavilion', 3600),
  video('streetfood2', 'Street Food of Old Delhi', 'Chatpata Trails', 'elite_spenders_night_party', 1260),
  video('antakshari3', 'Antakshari Grand Finale', 'Sur Sangam', 'star_host_concert_stage', 2710),
  video('lastover_04', 'Last-Over Thrillers', 'Gully Cricket TV', 'star_host_neon_skyline', 940),
  video('standup_005', 'My Mother and the Wi-Fi', 'Haso Yaar', 'lucky_games_lounge', 1830),
  video('rajaforts_6', 'How the Great Forts Were Built', 'Itihas Live', 'family_glory_fortress', 2200),
];

/** The id in an address, or the text itself when it is one. */
const videoIdIn = (address: string) =>
  /^[\w-]{11}$/.exec(address)?.[0] ?? /(?:[?&]v=|\/)([\w-]{11})(?:[?&#/]|$)/.exec(address)?.[1];

export const routes = [
  get('/rooms/:id/watch/state', ({ world, params }) => ({
    state: watchOf(world, roomById(world, params.id)),
  })),

  get('/rooms/:id/watch/trending', () => ({ results: VIDEOS })),

  get('/rooms/:id/watch/recent', ({ world, params }) => {
    const ids = watchedBefore(world, roomById(world, params.id));
    return { results: ids.flatMap((id) => VIDEOS.filter(({ videoId }) => videoId === id)) };
  }),

  get('/rooms/:id/watch/search', ({ query }) => {
    const wanted = text(query.q).toLowerCase();
    return {
      results: VIDEOS.filter(({ title, channelTitle }) =>
        `${title} ${channelTitle}`.toLowerCase().includes(wanted),
      ),
    };
  }),

  post('/rooms/:id/watch/start', ({ world, user, params, body }) => {
    const room = roomById(world, params.id);
    requireRight(room, user, 'mayManage');
    const videoId = videoIdIn(requiredText(body.urlOrId, 'The video'));
    if (!videoId) throw refuse(400, 'INVALID_VIDEO', 'This is no address of a video.');
    const known = VIDEOS.find((candidate) => candidate.videoId === videoId);
    const { title, channelTitle, durationSec } = known ?? { title: 'Shared video' };
    return { state: startWatch(world, room, { videoId, title, channelTitle, durationSec }) };
  }),

  post('/rooms/:id/watch/stop', ({ world, user, params }) => {
    const room = roomById(world, params.id);
    requireRight(room, user, 'mayModerate');
    stopWatch(world, room);
    return {};
  }),
];
