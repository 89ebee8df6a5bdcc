/** Types of room events, in the order in which they are offered. */
export const EVENT_TYPES = [
  'setting_baba_mata',
  'birthday_party',
  'anniversary',
  'wedding',
  'singing_competition',
  'shayari_competition',
  'open_mic',
  'comedy_night',
  'quiz_night',
  'story_night',
  'bhajan_jagran',
  'festival_party',
  'friends_hangout',
  'other',
] as const;

/** In minutes. */
export const EVENT_DURATIONS = [15, 30, 60, 120, 240] as const;
