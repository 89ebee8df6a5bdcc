// Lines of simulated guests. A talk is a short conversation; "{A}" stands for the name of its first speaker.

export interface Talk {
  /** Only used in rooms with one of these tags; without tags, in all rooms. */
  tags?: string[];
  /**
   * The array order is the order of speaking: a running talk in a Scene keeps the index of its
   * next line, so moving a line changes the conversation. The letters are parts, not people, and
   * the cast of the running talk maps them to persons. One part may have two lines in a row, and
   * many talks do without C. A text may name a part as {A}, {B} or {C} even before that part has
   * spoken: in one talk B says "@{C} ki baari hai" ahead of C's first line, so the person for C
   * must be known by then.
   */
  lines: [speaker: 'A' | 'B' | 'C', text: string][];
}

/**
 * No entry here has tags, which is what makes it fit a room of any kind; its place in this list
 * has no effect of its own. In each talk A opens, B speaks second, and C, if there is one, joins
 * after both. The number of people needed follows from the letters alone: the talk about the cat
 * takes two, and one added line for C would make it three. A placeholder must name a part that has
 * a line in the same talk, as "@{B} address bhejo" does after B has told what is for dinner.
 */
const ANYWHERE: Talk[] = [
  {
    lines: [
      ['A', 'Aaj ka din kaisa gaya sabka?'],
      ['B', 'Office, traffic, office, traffic 😅'],
      ['C', 'Same story, different city'],
      ['A', 'Chalo ab sab relax karo, room hai na 💜'],
    ],
  },
  {
    lines: [
      ['A', 'Dinner mein kya bana?'],
      ['B', 'Rajma chawal 🤤'],
      ['C', '@{B} address bhejo, abhi nikalte hain'],
      ['B', 'Haha aa jao, extra plate ready hai'],
    ],
  },
  {
    lines: [
      ['A', 'Is it raining where you are?'],
      ['B', 'Non-stop since morning ☔'],
      ['A', 'Pakode weather then!'],
      ['B', 'Already on the second plate 🙈'],
    ],
  },
  {
    lines: [
      ['A', 'Koi achhi web series batao yaar'],
      ['B', 'Thriller ya comedy?'],
      ['A', 'Comedy, dimaag thak gaya hai aaj'],
      ['C', 'Purani wali dekh lo, hamesha kaam aati hai'],
      ['A', '@{C} sahi pakde hain 😂'],
    ],
  },
  {
    lines: [
      ['A', 'Who is on the mic right now? Lovely voice!'],
      ['B', 'Right? I came for two minutes, it has been an hour'],
      ['A', 'Same here 😄'],
    ],
  },
  {
    lines: [
      ['A', 'कल छुट्टी है, कौन कौन देर तक रुक रहा है?'],
      ['B', 'मैं तो सुबह तक 😎'],
      ['C', 'नींद से पहले एक गाना तो बनता है'],
    ],
  },
  {
    lines: [
      ['A', 'Guys my phone is at 4% 🔋'],
      ['B', 'Charger dhoondo, masti chhootni nahi chahiye'],
      ['A', 'Mil gaya! Saved 😮‍💨'],
    ],
  },
  {
    lines: [
      ['A', 'Kahan kahan se ho sab log?'],
      ['B', 'Pune here 🙋'],
      ['C', 'Lucknow se, tehzeeb ke saath'],
      ['A', 'Wah, poora India ek room mein 🇮🇳'],
    ],
  },
  {
    lines: [
      ['A', 'Ek joke sunau?'],
      ['B', 'Sunao, par hasna guaranteed nahi 😂'],
      ['A', 'Teacher: late kyun? Student: sir, board pe likha tha "School ahead, go slow"'],
      ['C', 'Okay that was good 🤣'],
      ['B', 'Classic hai bhai'],
    ],
  },
  {
    lines: [
      ['A', 'Anyone else studying with this room in the background?'],
      ['B', 'Me! Accounts exam on Friday 📚'],
      ['A', 'All the best @{B}, you got this 💪'],
      ['B', 'Thank youuu'],
    ],
  },
  {
    lines: [
      ['A', 'কেমন আছো সবাই?'],
      ['B', 'দারুণ! আজ ইলিশ রান্না হয়েছে 🐟'],
      ['A', 'আহা, একা একা খেও না'],
    ],
  },
  {
    lines: [
      ['A', 'Mic check, one two, aawaz aa rahi hai?'],
      ['B', 'Crystal clear 👌'],
      ['C', 'Loud and clear @{A}'],
    ],
  },
  {
    lines: [
      ['A', 'My mom just asked who I keep laughing with 🙈'],
      ['B', 'Tell her: the whole family is online'],
      ['C', 'Aunty ko bhi bulao room mein 😂'],
      ['A', 'She said only if there are old songs'],
    ],
  },
  {
    lines: [
      ['A', 'Monday se gym pakka'],
      ['B', 'Kaunsa Monday, saal bhi batao 😏'],
      ['A', 'Haha dil pe mat maaro yaar'],
    ],
  },
  {
    lines: [
      ['A', 'This room has the best vibe tonight ✨'],
      ['B', 'Host ko full credit 👏'],
      ['C', '+1'],
    ],
  },
  {
    lines: [
      ['A', 'Weekend plan kya hai?'],
      ['B', 'Sona. Bas sona 😴'],
      ['C', 'Trip ka plan tha, group mein hi reh gaya'],
      ['A', 'Har trip group ki kahani 😂'],
    ],
  },
  {
    lines: [
      ['A', 'Momos ya pani puri? Ek hi choose karna hai'],
      ['B', 'Pani puri, no debate'],
      ['C', 'Momos with that red chutney 🔥'],
      ['A', 'Room do hisson mein bat gaya 😂'],
    ],
  },
  {
    lines: [
      ['A', 'Does anyone know a good song for a long drive?'],
      ['B', 'Anything from the 90s, windows down'],
      ['A', 'Noted, adding to the list 🚗'],
    ],
  },
  {
    lines: [
      ['A', 'आज चाँद कितना सुंदर है, देखा किसी ने?'],
      ['B', 'बालकनी में ही खड़े हैं 🌙'],
      ['C', 'यहाँ तो बादल हैं, तुम लोग ही देख लो'],
    ],
  },
  {
    lines: [
      ['A', 'First salary aayi aaj! 🥳'],
      ['B', 'Party kab @{A}?'],
      ['C', 'Mubarak ho! Mithai idhar bhi 🍬'],
      ['A', 'Screen pe hi kha lo sab 😂'],
    ],
  },
  {
    lines: [
      ['A', 'My cat is sitting on the keyboard, if I type nonsense it is her'],
      ['B', 'Better conversation than most people 😹'],
    ],
  },
  {
    lines: [
      ['A', 'Neend nahi aa rahi yaar'],
      ['B', 'Club mein swagat hai, 2 a.m. team'],
      ['C', 'Haldi doodh try karo'],
      ['A', '@{C} ab to meri dadi jaisi baat kar di ❤️'],
    ],
  },
  {
    lines: [
      ['A', 'Birthday hai aaj kisi ka?'],
      ['B', 'Mera kal hai 👀'],
      ['A', 'Barah baje sab yahin milenge 🎂'],
      ['C', 'Done!'],
    ],
  },
  {
    lines: [
      ['A', 'Who taught you to sing like that? 😍'],
      ['B', 'Bathroom academy, batch of 2019'],
      ['C', '😂😂😂'],
    ],
  },
  {
    lines: [
      ['A', 'Metro mein seat mil gayi aaj, miracle'],
      ['B', 'Lottery bhi le lo haath ke haath'],
      ['A', 'Haha luck wahin khatam'],
    ],
  },
];

/**
 * Each entry needs its tags, because one without them would count as fitting all rooms. A single
 * shared tag is enough: the talk tagged Music and Ghazal also suits a room that has only Ghazal.
 * More tags therefore widen the use of a talk and never narrow it. A room with Cricket as its only
 * tag has three talks to draw on here, besides the general ones, while Bhajan and Jyotish share a
 * single one. Tags are plain strings, so the type check does not notice a misspelt one. The parts
 * follow the same pattern as above, with A first and B second.
 */
const BY_TAG: Talk[] = [
  {
    tags: ['Music', 'Bollywood', 'Party'],
    lines: [
      ['A', 'Agla gaana kaun gaayega?'],
      ['B', '@{C} ki baari hai'],
      ['C', 'Gala kharab hai yaar, kal pakka 🙈'],
      ['A', 'Ye bahana purana ho gaya'],
    ],
  },
  {
    tags: ['Music', 'Bollywood'],
    lines: [
      ['A', 'Old songs or new songs tonight?'],
      ['B', 'Old. Always old.'],
      ['C', 'Remix nahi chalega bilkul 😤'],
    ],
  },
  {
    tags: ['Music', 'Ghazal'],
    lines: [
      ['A', 'Ek ghazal ho jaye?'],
      ['B', 'Light kam kar do pehle 🕯️'],
      ['A', 'Mahaul ban raha hai...'],
      ['C', 'Waah waah, kya baat hai'],
    ],
  },
  {
    tags: ['Music', 'Party'],
    lines: [
      ['A', 'Volume badhao DJ! 🔊'],
      ['B', 'Padosi aa jayenge'],
      ['A', 'Unhe bhi bula lo 🕺'],
    ],
  },
  {
    tags: ['Music', 'Bollywood', 'Party'],
    lines: [
      ['A', 'That high note! Goosebumps 🤌'],
      ['B', 'Once more please 🙏'],
      ['C', 'Once more! Once more!'],
    ],
  },
  {
    tags: ['Shayari', 'Ghazal', 'Dil Ki Baat'],
    lines: [
      ['A', 'Arz kiya hai...'],
      ['B', 'Irshaad irshaad 👏'],
      ['A', 'Shaam dhalti hai to yaadon ka safar milta hai'],
      ['A', 'Is mehfil mein har shakhs apna sa milta hai'],
      ['C', 'Wah! Dil le gaye @{A} ❤️'],
    ],
  },
  {
    tags: ['Shayari', 'Ghazal'],
    lines: [
      ['A', 'Kal raat ek sher likha tha, neend ud gayi'],
      ['B', 'To sunaiye na'],
      ['A', 'Himmat aa jaye pehle 😅'],
      ['C', 'Yahan sab apne hain, bejhijhak sunao'],
    ],
  },
  {
    tags: ['Cricket'],
    lines: [
      ['A', 'Last over, 11 chahiye 😬'],
      ['B', 'Ho jayega, bharosa rakho'],
      ['C', 'Mere nakhun khatam ho gaye'],
      ['A', 'CHHAKKA!!! 🏏🔥'],
      ['B', 'Aag laga di!!'],
    ],
  },
  {
    tags: ['Cricket'],
    lines: [
      ['A', 'Who is your all-time favourite captain?'],
      ['B', 'Dangerous question, friendships end here 😂'],
      ['C', 'The one who finished with a six, of course'],
    ],
  },
  {
    tags: ['Cricket', 'Yaari Dosti'],
    lines: [
      ['A', 'Gully cricket ka sabse bada rule?'],
      ['B', 'Jiska bat uski batting 😂'],
      ['C', 'Deewar ke paar = out'],
      ['A', 'Aur aunty ki window = match khatam'],
    ],
  },
  {
    tags: ['Gaming'],
    lines: [
      ['A', 'Ludo? Ek seat khali hai 🎲'],
      ['B', 'Count me in'],
      ['C', 'Pichli baar ka badla lena hai @{A}'],
      ['A', 'Aa jao, phir haroge 😎'],
    ],
  },
  {
    tags: ['Gaming'],
    lines: [
      ['A', 'Six nahi aa raha yaar, dice kharab hai'],
      ['B', 'Dice nahi, kismat 😂'],
      ['C', 'Phoonk maar ke phenko'],
    ],
  },
  {
    tags: ['Chat', 'Chai Pe Charcha'],
    lines: [
      ['A', 'Adrak wali chai ya elaichi wali?'],
      ['B', 'Adrak! Sardi ho ya garmi ☕'],
      ['C', 'Dono. Alag cup mein.'],
    ],
  },
  {
    tags: ['Chat', 'Chai Pe Charcha'],
    lines: [
      ['A', 'Third cup of chai since evening'],
      ['B', 'Rookie numbers 😌'],
      ['A', 'Chai is not a drink, it is a personality'],
    ],
  },
  {
    tags: ['Desi Comedy'],
    lines: [
      ['A', 'Indian parents ka GPS: "aadhe ghante mein ghar aa jao"'],
      ['B', 'Aur 15 minute baad call 😂'],
      ['C', '"Kahan pahunche?" every single time'],
    ],
  },
  {
    tags: ['Desi Comedy', 'Party'],
    lines: [
      ['A', 'Shaadi mein sabse important kya hota hai?'],
      ['B', 'Dulha dulhan?'],
      ['A', 'Paneer.'],
      ['C', '🤣🤣 dead'],
    ],
  },
  {
    tags: ['Dating', 'Dil Ki Baat'],
    lines: [
      ['A', 'Do you believe in love at first voice? 🎙️'],
      ['B', 'On this app? Absolutely 😄'],
      ['C', 'Careful, hearts are fragile here'],
    ],
  },
  {
    tags: ['Dating', 'Dil Ki Baat'],
    lines: [
      ['A', 'Kisi ko pehli baar kya gift dena chahiye?'],
      ['B', 'Time. Aur thoda sa chocolate 🍫'],
      ['C', '@{B} ye line note kar li maine'],
    ],
  },
  {
    tags: ['Bhajan', 'Jyotish'],
    lines: [
      ['A', 'Mann shaant ho gaya sun ke 🙏'],
      ['B', 'Din ki sabse achhi shuruaat'],
      ['C', 'जय हो 🪔'],
    ],
  },
  {
    tags: ['Yaari Dosti', 'Chat'],
    lines: [
      ['A', 'School ke dost se baat hui aaj, 8 saal baad'],
      ['B', 'Awww, kya bola?'],
      ['A', '"Notes wapas de" 😂'],
      ['C', 'True friendship hai ye'],
    ],
  },
  {
    tags: ['Yaari Dosti'],
    lines: [
      ['A', 'Dosti ka matlab: bina bulaye ghar aana'],
      ['B', 'Aur seedha fridge kholna 🧊'],
      ['C', 'Mummy se pehle'],
    ],
  },
];

/**
 * The general talks come first, then the tagged ones, but once they are joined only the tags
 * property of an entry tells the two kinds apart. Whoever picks from this list has to check it, or
 * a cricket talk could turn up in a room for ghazals. The spread copies references, not talks, so
 * an entry here is the same object as in its source list, and a talk remembered in a scene can be
 * recognised by identity. For the same reason a talk must not be changed while it is played: its
 * lines are shared by all scenes in the process.
 */
export const TALKS: Talk[] = [...ANYWHERE, ...BY_TAG];

/** Greetings for a real newcomer; "{you}" is the name. */
export const WELCOMES = [
  'Welcome {you}! 🎉',
  'Hey {you}, good to see you here 👋',
  'Aao aao {you}, baitho 😄',
  'Swagat hai {you} ji 🙏',
  '{you} aa gaye, ab mazaa aayega 🔥',
  'Hi {you}! Take a seat, mic is free 🎤',
  'স্বাগতম {you}! 😊',
  'Namaste {you} 🌸',
];

/** Answers to messages of real people. The first pattern that fits gives one of its lines. */
export const REPLIES: [kind: RegExp, lines: string[]][] = [
  [
    /\b(?:hi+|hey+|hello+|hlo|namaste|salaam|hola|kem cho)\b|नमस्ते|হ্যালো/i,
    [
      'Hello {you} 👋 kahan se ho?',
      'Hey {you}! Kaise ho?',
      'Hi hi {you}, welcome to the party 🎈',
      'Namaste {you} ji 🙏',
    ],
  ],
  [
    /\b(?:thanks?|thank you|shukriya|dhanyavaad|thx)\b/i,
    ['Anytime {you} 😊', 'Arre koi baat nahi 🤗', 'Welcome ji, welcome!'],
  ],
  [
    /\b(?:bye|good ?night|gn|jaa? rah[ai]|chalta|chalti|alvida)\b/i,
    ['Itni jaldi {you}? 🥺', 'Good night {you}, kal phir milte hain 🌙', 'Bye bye {you}, take care 👋'],
  ],
  [
    /\b(?:song|sing|gaana|gana|gao|music|singer)\b/i,
    [
      '{you} ek gaana ho jaye phir? 🎶',
      'Mic lo {you}, sab sun rahe hain 🎤',
      'Farmaish aa gayi! Kaun gaayega?',
    ],
  ],
  [/(?:ha){2,}|lol|😂|🤣/i, ['😂😂', 'Haha {you}, same', 'Hansi nahi ruk rahi 🤣']],
  [
    /\?\s*$/,
    [
      'Good question {you} 🤔',
      'Iska jawab to host hi de sakte hain 😄',
      'Mere hisaab se haan!',
      '{you} tum batao pehle 😏',
    ],
  ],
  [/./, ['Sahi baat hai {you} 👌', 'Bilkul {you}!', 'Haan yaar, agree 💯', 'Wah {you} 👏', 'Same here 😄']],
];
