// Pairs of similar words, with clues that simulated players give.

export interface SpyWord {
  word: string;
  clues: string[];
}

const pair = (first: string, firstClues: string[], second: string, secondClues: string[]): SpyWord[] => [
  { word: first, clues: firstClues },
  { word: second, clues: secondClues },
];

export const SPY_WORDS = [
  pair(
    'Chai',
    [
      'Subah iske bina nahi hoti 😄',
      'Better with rain outside',
      'Everybody makes it their own way',
      'Small glass, big talks',
    ],
    'Coffee',
    [
      'Keeps me awake at work',
      'Some like it cold',
      'The smell alone is enough',
      'Best with a friend and time',
    ],
  ),
  pair(
    'Cricket',
    [
      'Gully mein sabse zyada',
      'The whole street goes quiet for it',
      'You need patience for the long form',
      'Somebody always breaks a window',
    ],
    'Football',
    ['Needs good shoes', 'Ninety minutes of shouting', 'Mud makes it better', 'My cousin never passes'],
  ),
  pair(
    'Diwali',
    [
      'The house has never been so clean',
      'Too many sweets',
      'Everybody comes home for it',
      'The sky gets loud',
    ],
    'Holi',
    [
      'Wear old clothes',
      'Nobody is safe that morning',
      'My hair needed three washes',
      'Songs on full volume',
    ],
  ),
  pair(
    'Samosa',
    [
      'Perfect at four in the evening',
      'Careful, the inside is hot',
      'One is never enough',
      'Needs the green chutney',
    ],
    'Pakora',
    ['First rain, first plate', 'Mum makes them in minutes', 'Crisp or not at all', 'Anything can go inside'],
  ),
  pair(
    'Train',
    ['Window seat, always', 'You meet everybody there', 'It is late again', 'The sound puts me to sleep'],
    'Metro',
    ['Faster than the road', 'Stand behind the line', 'No place to sit at nine', 'Every city wants one'],
  ),
  pair(
    'Mango',
    [
      'Summer has one good side',
      'Everybody says theirs is the best',
      'It ends up on the shirt',
      'We waited a year for it',
    ],
    'Banana',
    ['Good before sport', 'Comes in its own packet', 'Monkeys agree with me', 'Cheap all year round'],
  ),
  pair(
    'Wedding',
    ['Food first, photos later', 'An uncle will dance', 'Costs more than a car', 'Three days without sleep'],
    'Birthday',
    [
      'Somebody forgets it every year',
      'Sing, even if you cannot',
      'Candles are involved',
      'You get older, sorry',
    ],
  ),
  pair(
    'Umbrella',
    ['I forget it everywhere', 'Useless in strong wind', 'Two can share it in films', 'July needs it'],
    'Raincoat',
    [
      'Bikers keep it under the seat',
      'Looks funny, works well',
      'You still get wet shoes',
      'Bright colours, mostly',
    ],
  ),
  pair(
    'Elephant',
    ['It never forgets, they say', 'Walks like a king', 'Loves water', 'You hear it before you see it'],
    'Camel',
    [
      'Better than a jeep over there',
      'Drinks once, walks all week',
      'The ride hurts',
      'Winter tourists love it',
    ],
  ),
  pair(
    'Instagram',
    [
      'One minute becomes one hour',
      'Everybody looks happy there',
      'My aunt has more followers',
      'Food gets cold for it',
    ],
    'YouTube',
    ['I learned cooking there', 'Skip, skip, skip', 'It plays all night', 'Kids know it before they talk'],
  ),
  pair(
    'Taj Mahal',
    [
      'Go early, before the crowd',
      'White and very old',
      'A love story, they say',
      'Everybody takes the same photo',
    ],
    'Red Fort',
    ['A flag goes up there every year', 'Long walls', 'The school trip of my life', 'Busy in August'],
  ),
  pair(
    'Guitar',
    [
      'Everybody learns three songs on it',
      'My fingers hurt for weeks',
      'Comes to every picnic',
      'Looks good on the wall',
    ],
    'Tabla',
    [
      'It takes years to sound right',
      'You sit down for it',
      'My teacher had fast hands',
      'The rhythm stays in your head',
    ],
  ),
  pair(
    'Doctor',
    [
      'Nobody can read that handwriting',
      'Parents dream of it',
      'You wait an hour for five minutes',
      'Works at night as well',
    ],
    'Teacher',
    [
      'Knows who is talking without looking',
      'We still say good morning together',
      'Remembers us for years',
      'Always gives more than we want',
    ],
  ),
  pair(
    'Auto rickshaw',
    [
      'Talk about the price first',
      'Small, but it fits five',
      'Takes turns no car would take',
      'Fresh air included',
    ],
    'Taxi',
    ['It waits at the airport', 'Somebody else drives, I sleep', 'More at night', 'Check the number first'],
  ),
  pair(
    'Moon',
    ['Children call it uncle', 'We have landed there', 'Poets cannot stop', 'It changes all month'],
    'Sun',
    [
      'Too much of it in May',
      'Everybody gets up with it',
      'Do not look at it',
      'Dries the clothes in an hour',
    ],
  ),
  pair(
    'Pani puri',
    ['Open wide', 'Always ask for one more free', 'Too spicy, next one please', 'You eat it standing'],
    'Bhel puri',
    [
      'The beach is the right place',
      'Eat it quickly or it gets soft',
      'In a paper cone',
      'A bit of everything',
    ],
  ),
];

/** Clues of simulated spies without a word. */
export const VAGUE_CLUES = [
  'Everybody here knows it',
  'I had to think of my childhood',
  'Depends on the day, honestly',
  'My family cannot agree about it',
  'Some love it, some do not',
  'I would miss it if it were gone',
];
