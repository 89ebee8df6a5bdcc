// Invented films to watch together in rooms, because the sandbox has no access to video sites.

export interface Film {
  videoId: string;
  title: string;
  channelTitle: string;
  thumbnail: string;
  durationSec: number;
}

const film = (
  videoId: string,
  title: string,
  channelTitle: string,
  picture: string,
  durationSec: number,
): Film => ({ videoId, title, channelTitle, thumbnail: `/m/themes/${picture}.webp`, durationSec });

export const FILMS = [
  film('rainragas01', 'Monsoon Ragas: one hour of rain', 'Barish Sessions', 'cp_sakura_pavilion', 3600),
  film('streetfood2', 'Street Food of Old Delhi', 'Chatpata Trails', 'elite_spenders_night_party', 1260),
  film('antakshari3', 'Antakshari Grand Finale', 'Sur Sangam', 'star_host_concert_stage', 2710),
  film('lastover_04', 'Last-Over Thrillers', 'Gully Cricket TV', 'star_host_neon_skyline', 940),
  film('standup_005', 'My Mother and the Wi-Fi', 'Haso Yaar', 'lucky_games_lounge', 1830),
  film('rajaforts_6', 'How the Great Forts Were Built', 'Itihas Live', 'family_glory_fortress', 2200),
];

export const filmOf = (videoId: string): Film | undefined => FILMS.find((one) => one.videoId === videoId);
