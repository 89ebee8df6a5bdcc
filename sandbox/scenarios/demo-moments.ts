// Posts and comments of the demo world.
import { comments, moments, type StoredComment, type StoredMoment } from '../world/moments';
import { stableId } from '../world/random';
import type { Person } from '../world/records';
import type { World } from '../world/world';

type Find = (username: string) => Person;

/**
 * Turns the minutes of a post into the milliseconds that the world's clock and the stored times
 * use.
 */
const MINUTE_MS = 60_000;
// In minutes, for `minutesAgo`.
const HOUR = 60;
const DAY = 24 * HOUR;

/**
 * One comment with its replies. Replies are plain pairs without a list of their own, so threads
 * are one level deep. `from` is a username, which `addTalk` looks up with `find`.
 */
type Talk = [from: string, text: string, replies?: [from: string, text: string][]];

/**
 * A post as it is written down here, with usernames, picture names and relative times.
 * `addMoments` turns it into a stored moment with ids, paths and absolute times.
 */
interface Post {
  from: string;
  /**
   * Counted back from the world's clock at the time of seeding, so the posts keep their age
   * whenever the world is built. 2 * HOUR + 12 is 132 minutes.
   */
  minutesAgo: number;
  text: string;
  /**
   * Bare names without folder or extension, which `photo` adds. Their order is the order of the
   * images in the post.
   */
  photos?: string[];
  /**
   * Bare name shared by the video and its poster: 'sunset-ferry' needs both sunset-ferry.mp4 and
   * sunset-ferry.poster.webp. Without it the post has no video.
   */
  film?: string;
  /**
   * Length of the film, read only if there is one. It has to be given along with `film`, or the
   * duration is stored as 0.
   */
  seconds?: number;
  /**
   * Changes three things: the privacy of the post, who can like it (the author's friends instead
   * of the crowd), and that the crowd adds no comments of its own.
   */
  friendsOnly?: boolean;
  /** At most this share of the crowd likes the post, from 0 to 1. */
  liked: number;
  /**
   * Written comments in the order in which they are said. Their times follow from that order, so
   * an answer must stand after the line it answers.
   */
  talk?: Talk[];
}

/**
 * The place in this list is part of a moment's id, and the posts draw from one random generator in
 * turn. Append new posts at the end: one put in the middle gives the later posts other ids and
 * other likes. The list need not be sorted by time; the third post, from 48 minutes ago, is newer
 * than the second, from 95.
 */
const POSTS: Post[] = [
  {
    from: 'gurleen',
    minutesAgo: 26,
    text: 'Garba practice turned into a full party 💃 Tell me you were there without telling me you were there. #Garba #SunsetLounge',
    photos: ['garba-night', 'string-lights', 'rangoli'],
    liked: 0.9,
    talk: [
      [
        'harpreet',
        'Who taught Asha that spin?? 😂',
        [
          ['asha', 'You did. Badly.'],
          ['harpreet', 'I deny everything'],
          ['gurleen', 'I have it on video'],
          ['asha', 'Delete it 🙈'],
          ['gurleen', 'Never'],
          ['ravi', 'I will pay for that video'],
          ['asha', '@ravi no you will not'],
          ['kavya', 'Somebody send it to the group'],
          ['harpreet', 'Friday, big screen, popcorn 🍿'],
          ['gurleen', 'Done. Tickets at the door.'],
          ['asha', 'I am moving to another country'],
          ['ravi', 'We will miss your spins'],
        ],
      ],
      ['mitali', 'Nine nights is not enough. It never is.'],
      ['ananya_b', 'The rangoli though 😍'],
    ],
  },
  {
    from: 'asha',
    minutesAgo: 95,
    text: 'Sunset, chai, and one ghazal too many 🌇',
    photos: ['chai-at-sunset'],
    liked: 0.7,
    talk: [
      ['ravi', 'There is no such thing as one ghazal too many.'],
      ['fatima_z', 'Wah! Which one was playing?', [['asha', 'Ranjish hi sahi, what else ❤️']]],
    ],
  },
  {
    from: 'priya_nair',
    minutesAgo: 48,
    text: 'Ten seconds of the evening ferry. The rest you have to come and see. #Kochi',
    film: 'sunset-ferry',
    seconds: 10,
    liked: 0.75,
    talk: [
      ['sanjay.m', 'I can smell the sea from here'],
      ['radhika', 'Home ❤️'],
    ],
  },
  {
    from: 'ravi',
    minutesAgo: 3 * HOUR,
    text: 'New strings, old songs. Taking requests in the comments 🎸',
    photos: ['new-strings'],
    liked: 0.5,
    talk: [
      ['asha', 'Iktara. Tonight. No excuses.'],
      ['kavya', 'Anything by Rahman!'],
      ['rohan.d', 'Wonderwall 😂'],
    ],
  },
  {
    from: 'fatima_z',
    minutesAgo: 2 * HOUR + 12,
    text: 'Snow on my dupatta, and a whole notebook of new shayari. Ten o’clock, my room, bring a blanket ❄️',
    photos: ['selfie-snow', 'reading-lamp'],
    liked: 0.66,
    talk: [
      ['yusuf', 'Irshaad!'],
      ['zoya', 'Welcome to my weather 😄'],
    ],
  },
  {
    from: 'kavya',
    minutesAgo: 4 * HOUR,
    text: 'First take, no edits, shaking hands. Thank you to everybody who stayed until two 🎙️ #OpenMic',
    photos: ['studio-night'],
    liked: 0.62,
    talk: [
      ['asha', 'You were the best of the night!'],
      ['arjun.reddy', 'Encore encore encore'],
    ],
  },
  {
    from: 'vikram_s',
    minutesAgo: 5 * HOUR,
    text: 'The fort at the hour when the stones turn gold. My grandfather says they remember every song.',
    photos: ['desert-fort', 'royal-elephant'],
    liked: 0.7,
    talk: [['jhanvi', 'Rajasthan does not need a filter.']],
  },
  {
    from: 'arjun.reddy',
    minutesAgo: 6 * HOUR,
    text: 'Rating today’s thali: 11/10. The papad alone deserves its own room. #Foodie',
    photos: ['thali'],
    liked: 0.58,
    talk: [['imran_k', 'No biryani? Who are you?', [['arjun.reddy', 'Biryani is for dinner, obviously']]]],
  },
  {
    from: 'asha',
    minutesAgo: DAY + 2 * HOUR,
    text: 'He said “one photo, then we go”. This is photo forty-six. @ravi',
    photos: ['selfie-palace', 'palace-at-dawn'],
    liked: 0.8,
    talk: [
      ['ravi', 'Forty-seven. You deleted one.'],
      ['gurleen', 'You two 😍'],
    ],
  },
  {
    from: 'manoj.y',
    minutesAgo: 7 * HOUR,
    text: 'One for the river, one for the house, one for you 🪔',
    photos: ['diya-row'],
    liked: 0.6,
  },
  {
    from: 'aditya',
    minutesAgo: 8 * HOUR,
    text: 'The whole city went off at once. Sound on! 🎆',
    film: 'diwali-sky',
    seconds: 9,
    liked: 0.72,
    talk: [['pooja_v', 'My dog has not forgiven anybody yet 🐶']],
  },
  {
    from: 'tenzin',
    minutesAgo: 9 * HOUR,
    text: 'Eighteen hours on the road, and then this. The bike says hello.',
    photos: ['ladakh', 'road-trip', 'camp-night'],
    liked: 0.68,
    talk: [
      ['lalremi', 'Take me with you next time'],
      ['bikash', 'That sky!!'],
    ],
  },
  {
    from: 'ishita',
    minutesAgo: 10 * HOUR,
    text: 'Good morning from 1,800 metres. Second flush smells like rain and flowers 🍃',
    photos: ['tea-garden'],
    liked: 0.52,
  },
  {
    from: 'harpreet',
    minutesAgo: 12 * HOUR,
    text: 'Mustard fields, full speaker, empty road. Bhangra needs nothing else.',
    photos: ['mustard-fields'],
    liked: 0.48,
    talk: [['jagdeep', 'Bhaji, I miss this so much from Brampton 😢']],
  },
  {
    from: 'nandini',
    minutesAgo: 11 * HOUR,
    text: 'Two hours for six kilometres. But look at the lights 🌧️ #Bengaluru',
    film: 'monsoon-street',
    seconds: 8,
    liked: 0.4,
    talk: [['karthik_r', 'Only six? Lucky.']],
  },
  {
    from: 'zoya',
    minutesAgo: 13 * HOUR,
    text: 'The lake kept one lotus for me.',
    photos: ['lotus', 'swan-lake'],
    liked: 0.61,
  },
  {
    from: 'mitali',
    minutesAgo: 14 * HOUR,
    text: 'Four hours on the floor, worth every colour.',
    photos: ['rangoli'],
    liked: 0.57,
  },
  {
    from: 'maria_dsouza',
    minutesAgo: 15 * HOUR,
    text: 'Susegad, part 412 🌴',
    photos: ['goa-evening'],
    liked: 0.55,
  },
  {
    from: 'rohan.d',
    minutesAgo: 16 * HOUR,
    text: 'Last over. Last ball. Last of my voice. 💙💙💙',
    photos: ['selfie-stadium'],
    liked: 0.64,
    talk: [['ravi', 'That six is still in the air']],
  },
  {
    from: 'simran',
    minutesAgo: 17 * HOUR,
    text: 'From somebody who said he does not do flowers 🌹',
    photos: ['one-rose', 'first-teddy'],
    liked: 0.69,
    talk: [['akash_g', 'I do not. The florist does.']],
  },
  {
    from: 'parth',
    minutesAgo: 18 * HOUR,
    text: 'KAI PO CHE! Fourteen cut, three lost, fingers gone 🪁',
    photos: ['kite-sky'],
    liked: 0.53,
  },
  {
    from: 'meera',
    minutesAgo: 20 * HOUR,
    text: 'A small reminder: be the reason somebody stays for one more song. Report what hurts, cheer for what does not. 💜',
    liked: 0.5,
  },
  {
    from: 'sanjay.m',
    minutesAgo: 22 * HOUR,
    text: 'Practice begins at six. The neighbours begin at five past six.',
    photos: ['tabla-practice'],
    liked: 0.38,
  },
  {
    from: 'swati',
    minutesAgo: 21 * HOUR,
    text: 'She is not waiting for the rain to stop. She is judging it.',
    photos: ['window-cat'],
    liked: 0.71,
    talk: [
      ['hina', 'Queen.'],
      ['emily', 'Give her a room of her own!'],
    ],
  },
  {
    from: 'ananya_b',
    minutesAgo: DAY,
    text: 'Mahalaya morning, flowers up to the elbows 🌼',
    photos: ['marigolds', 'diya-row'],
    liked: 0.56,
  },
  {
    from: 'karthik_r',
    minutesAgo: DAY + HOUR,
    text: 'Lanterns over the Marina. I stopped counting at two hundred.',
    photos: ['lantern-night', 'lake-fireworks'],
    liked: 0.6,
  },
  {
    from: 'imran_k',
    minutesAgo: DAY + 3 * HOUR,
    text: 'Street 1, Ludo 4. Rematch tomorrow, bring your tears 🎲',
    liked: 0.3,
  },
  {
    from: 'keerthi',
    minutesAgo: DAY + 4 * HOUR,
    text: 'Kulfi before lunch, because I am an adult now.',
    photos: ['kulfi'],
    liked: 0.49,
  },
  {
    from: 'lalita',
    minutesAgo: DAY + 5 * HOUR,
    text: 'Night train to Patna. The best window of the year.',
    photos: ['night-train'],
    liked: 0.42,
  },
  {
    from: 'farhan',
    minutesAgo: DAY + 6 * HOUR,
    text: 'Three languages, one auto, zero traffic rules. New verse tonight 🎤 #Mumbai',
    photos: ['rickshaw-night'],
    liked: 0.51,
  },
  {
    from: 'radhika',
    minutesAgo: DAY + 7 * HOUR,
    text: 'Backwaters have no hurry. Neither do I.',
    photos: ['backwaters'],
    liked: 0.54,
  },
  {
    from: 'jhanvi',
    minutesAgo: DAY + 8 * HOUR,
    text: 'He walked in like he owned the festival. He did.',
    photos: ['royal-elephant'],
    liked: 0.59,
  },
  {
    from: 'dhruv_p',
    minutesAgo: DAY + 9 * HOUR,
    text: 'Business tip no. 88: never argue with a peacock.',
    photos: ['peacock'],
    liked: 0.45,
  },
  {
    from: 'tanvi',
    minutesAgo: DAY + 10 * HOUR,
    text: 'Twenty-four candles is a fire hazard, they said 🎂',
    photos: ['birthday-cake', 'first-teddy'],
    liked: 0.63,
    talk: [['naveen', 'I carried the water bucket']],
  },
  {
    from: 'pooja_v',
    minutesAgo: DAY + 12 * HOUR,
    text: 'We are up there somewhere. Wave! 🎈',
    photos: ['balloon-morning'],
    liked: 0.58,
  },
  {
    from: 'lalremi',
    minutesAgo: DAY + 13 * HOUR,
    text: 'Choir, ukulele, and a fire that refused to go out.',
    photos: ['camp-night'],
    liked: 0.44,
  },
  {
    from: 'shreya',
    minutesAgo: DAY + 15 * HOUR,
    text: 'Does anybody else practise harmonies with the pressure cooker? Three whistles, B flat.',
    liked: 0.35,
  },
  {
    from: 'om_prakash',
    minutesAgo: DAY + 16 * HOUR,
    text: 'Five in the morning. The river was already singing.',
    photos: ['palace-at-dawn'],
    liked: 0.37,
  },
  {
    from: 'bikash',
    minutesAgo: 2 * DAY,
    text: 'Second cup. Third song. No plans.',
    photos: ['string-lights'],
    liked: 0.39,
  },
  { from: 'sunita.t', minutesAgo: 2 * DAY + HOUR, text: 'Match won, knees lost. Worth it 🏑', liked: 0.33 },
  {
    from: 'yusuf',
    minutesAgo: 2 * DAY + 2 * HOUR,
    text: 'Likhte rahe hum, padhta raha chaand 🌙',
    photos: ['swan-lake'],
    liked: 0.47,
  },
  {
    from: 'subrat',
    minutesAgo: 2 * DAY + 4 * HOUR,
    text: 'Rasgulla debate is closed. Odisha won. Comments are open, minds are not.',
    liked: 0.46,
    talk: [
      ['ananya_b', 'Excuse me??'],
      ['ishita', 'We need to talk.'],
    ],
  },
  {
    from: 'asha',
    minutesAgo: 2 * DAY + 5 * HOUR,
    text: 'Only for my people: thank you for last week. You know why. ❤️',
    photos: ['lantern-night'],
    friendsOnly: true,
    liked: 0.2,
  },
  {
    from: 'gurleen',
    minutesAgo: 2 * DAY + 7 * HOUR,
    text: 'Practice selfie, before the sweat. Friends only, or else.',
    photos: ['garba-night'],
    friendsOnly: true,
    liked: 0.2,
  },
  {
    from: 'naveen',
    minutesAgo: 2 * DAY + 9 * HOUR,
    text: 'Found the one road without a single horn.',
    photos: ['road-trip'],
    liked: 0.36,
  },
  {
    from: 'hina',
    minutesAgo: 5 * HOUR + 20,
    text: 'We forgot the umbrella. We did not forget the pakoras.',
    photos: ['selfie-rain'],
    liked: 0.6,
  },
  {
    from: 'layla',
    minutesAgo: 3 * HOUR + 30,
    text: 'Dubai at eleven, and the night has not even started ✨',
    photos: ['selfie-city', 'lake-fireworks'],
    liked: 0.7,
  },
  {
    from: 'omar',
    minutesAgo: 9 * HOUR + 30,
    text: 'Oud, dates, and a very patient camel.',
    photos: ['desert-fort'],
    liked: 0.4,
  },
  {
    from: 'noura',
    minutesAgo: 14 * HOUR + 40,
    text: 'Red Sea, golden hour.',
    photos: ['goa-evening'],
    liked: 0.42,
  },
  {
    from: 'wei_jie',
    minutesAgo: 7 * HOUR + 10,
    text: 'Karaoke, kopi, karaoke. In this order.',
    photos: ['studio-night'],
    liked: 0.38,
  },
  {
    from: 'sofia',
    minutesAgo: 8 * HOUR + 25,
    text: 'Learned my first whole Hindi song today. Pronunciation: brave. 🎶',
    photos: ['new-strings'],
    liked: 0.52,
    talk: [['asha', 'Proud teacher moment 🥹']],
  },
  {
    from: 'chloe',
    minutesAgo: 16 * HOUR + 10,
    text: 'Montréal sent snow. I sent a playlist back.',
    photos: ['string-lights'],
    liked: 0.35,
  },
];

/** Comments of the crowd that fit any post. */
const ASIDES = [
  '😍😍',
  'So beautiful!',
  'Wow 🔥',
  'Kya baat hai!',
  'Love this ❤️',
  'Where is this?',
  'Superb 👏',
  'Mood.',
  'Saved it!',
];

/**
 * Also builds the path of a film's poster, from a name such as 'sunset-ferry.poster', which gives
 * /cdn/moments/sunset-ferry.poster.webp.
 */
const photo = (name: string) => `/cdn/moments/${name}.webp`;

/**
 * Stores the comments of one post and spreads them evenly over the time since it was made. It
 * counts the lines first, because the time of each depends on the total, then says them in order:
 * a comment, its replies, the next comment. Every username in `talk` must be known to `find`.
 */
function addTalk(world: World, moment: StoredMoment, talk: Talk[], find: Find, crowd: Person[]): void {
  // Each post has a generator of its own for the likes of its comments, so a longer talk under one
  // post does not shift the draws for another.
  const random = world.random(`talk:${moment.id}`);
  const age = world.now() - moment.createdAt;
  // Comments and replies together. The first post has 3 comments and 12 replies, so 15 lines, plus
  // those that the crowd adds. A total that left out the replies would put late lines in the
  // future.
  const lines = talk.length + talk.reduce((sum, [, , replies = []]) => sum + replies.length, 0);
  // Number of the line being said, from 1, shared by comments and replies. It makes the ids unique
  // within the post and sets the times, so the order of the calls to `say` matters.
  let count = 0;
  // Line k of n is placed at k / (n + 1) of the post's age, so that none falls on the moment of
  // posting or on the present. A post 95 minutes old with 3 lines gets them 23.75, 47.5 and 71.25
  // minutes after it. The likes come from the start of a freshly shuffled crowd, so nobody likes a
  // comment twice, and a crowd smaller than the number drawn just gives fewer.
  const say = (from: string, text: string, parentId: string | null): StoredComment => {
    count += 1;
    const comment: StoredComment = {
      id: stableId(`${moment.id}:comment:${count}`),
      momentId: moment.id,
      userId: find(from).id,
      parentId,
      text,
      createdAt: moment.createdAt + Math.round((age * count) / (lines + 1)),
      likes: new Set(
        random
          .shuffled(crowd)
          .slice(0, random.int(0, 9))
          .map(({ id }) => id),
      ),
    };
    comments(world).set(comment.id, comment);
    return comment;
  };
  // Replies are said directly after their comment, so they are all older than the next comment of
  // the post.
  for (const [from, text, replies = []] of talk) {
    // The comment has to be made before its replies, which need its id as their parent. A null
    // parent marks a comment on the post itself.
    const { id } = say(from, text, null);
    for (const [who, words] of replies) say(who, words, id);
  }
}

/**
 * Stores each post with its likes and comments. The authors and everybody in the talks must exist,
 * and friendships must be in place, because posts for friends take their likes from
 * `author.friends` as it is now. The crowd must not be empty, since its comments need somebody to
 * say them.
 */
export function addMoments(world: World, find: Find, crowd: Person[]): void {
  // One generator serves all posts, for their likes and for the comments of the crowd. An extra
  // draw for one post therefore changes what the posts after it get.
  const random = world.random('moments');
  for (const [index, post] of POSTS.entries()) {
    // Missing lists become empty ones, so the code below needs no checks for posts without photos
    // or talk.
    const { from, minutesAgo, text, photos = [], film, seconds = 0, friendsOnly, liked, talk = [] } = post;
    const author = find(from);
    // Ids in both cases. Posts for friends are liked by friends alone, as the crowd may hold
    // people who cannot see them.
    const likers = friendsOnly ? [...author.friends] : crowd.map(({ id }) => id);
    // The number of likes is `liked` times the possible likers, times a random factor from 0.5 to
    // 1, rounded. With 200 people and 0.9 that is 90 to 180; with 10 friends and 0.2 it is 1 or 2.
    // This makes `liked` an upper limit, and posts with equal values still differ. An author
    // without friends gets no likes on a post for friends.
    const moment: StoredMoment = {
      id: stableId(`demo:moment:${index}`),
      authorId: author.id,
      type: 'post',
      text,
      imageUrls: photos.map(photo),
      video: film
        ? {
            url: `/cdn/moments/${film}.mp4`,
            key: `moments/${film}.mp4`,
            posterUrl: photo(`${film}.poster`),
            durationMs: seconds * 1000,
          }
        : null,
      privacy: friendsOnly ? 'friends' : 'public',
      createdAt: world.now() - minutesAgo * MINUTE_MS,
      likes: new Set(
        random.shuffled(likers).slice(0, Math.round(likers.length * liked * (0.5 + random.next() / 2))),
      ),
    };
    moments(world).set(moment.id, moment);
    // A few lines from the crowd, drawn from a shuffled copy so that none appears twice under a
    // post. Posts for friends get none, because the speaker could be a stranger to the author.
    const asides = friendsOnly ? [] : random.shuffled(ASIDES).slice(0, random.int(0, 3));
    // Puts the lines into the form of written talk. The speaker is passed on as a username and
    // looked up again in `addTalk`, so `find` must know the whole crowd too. One person may be
    // picked for two lines.
    const said = asides.map((words): Talk => [random.pick(crowd).username, words]);
    // The crowd speaks first and the written talk follows unbroken. After two such lines, the
    // first written comment is number 3, so the crowd never cuts into a conversation, and the
    // newest lines are the written ones if there are any.
    addTalk(world, moment, [...said, ...talk], find, crowd);
  }
}
