/** The portraits of the demo users, and the default faces of users without a picture. */
import { type CartoonFace, cartoonFaceShapes } from '@/ui/icons/cartoon-face';
import { type Chance, chance, linear, n, radial, save, svg, times } from './draw';

/**
 * Order matters here. Both face builders use `slice(1, 7)` for most people, which leaves out the
 * first and the last tone, so a tone added at either end changes which six they choose from.
 */
const SKIN = [
  '#F6D0B0',
  '#EBBB92',
  '#DDA678',
  '#D0966A',
  '#BF8356',
  '#A96F47',
  '#8F5A39',
  '#704329',
] as const;
const DARK_HAIR = ['#17111c', '#1f1518', '#2c1a16', '#3d241a'] as const;
/**
 * Women may get any of these, while men get only the first four through `slice(0, 4)`. A new
 * colour placed before the last two moves one of those into or out of the men's choice.
 */
const DYED_HAIR = ['#6b3420', '#8a4b2a', '#b9783c', '#d9b27a', '#7a2f55', '#3a3f78'] as const;
/**
 * Shirts use the whole list, hats only the first eight. The two neutrals and the two dark shades
 * at the end therefore never land on a drawn hat.
 */
const CLOTH = [
  '#E8476A',
  '#F5894A',
  '#F7B733',
  '#2BA884',
  '#2C9FC9',
  '#4C6FE8',
  '#7B57E0',
  '#C24BC9',
  '#F2F0FA',
  '#34304a',
  '#8C2F4A',
  '#0F7B6C',
] as const;
/**
 * Each pair is light first, deep second; `scenery` runs its gradient in that order, from near the
 * top left to the bottom right.
 */
const SKY = [
  ['#FFB199', '#FF4F81'],
  ['#FFD26F', '#F2784B'],
  ['#A18CFF', '#5B2BD9'],
  ['#7EE8D3', '#1E8FB8'],
  ['#FFC3E1', '#C455D6'],
  ['#8FD3FF', '#3D63E0'],
  ['#FFE29A', '#F0A431'],
  ['#C9B6FF', '#7246DD'],
  ['#9BE7A6', '#209B7C'],
  ['#FF9EC4', '#8E3BD1'],
  ['#5F6BD8', '#241a5c'],
  ['#F58CA0', '#7a2a8f'],
] as const;

/** What stands behind a portrait: two colours and one quiet pattern. */
function scenery(c: Chance): string {
  const [light, deep] = c.pick(SKY);
  // The patterns are functions so that only the picked one runs. The scattered dots take four
  // draws from `c` for each of 13 circles, and building every pattern up front would spend those
  // draws on portraits that never show them. The ray pattern fills every other slice: ray 0 covers
  // 0 to about 12.9 degrees and ray 1 starts at about 25.7.
  const patterns = [
    () =>
      `<circle cx="100" cy="96" r="72" fill="#fff" opacity=".2"/><circle cx="100" cy="96" r="54" fill="#fff" opacity=".16"/>`,
    () =>
      times(
        14,
        (i) =>
          `<path d="M100 100L${n(100 + 200 * Math.cos((i * Math.PI) / 7))} ${n(100 + 200 * Math.sin((i * Math.PI) / 7))}L${n(100 + 200 * Math.cos(((i + 0.5) * Math.PI) / 7))} ${n(100 + 200 * Math.sin(((i + 0.5) * Math.PI) / 7))}z" fill="#fff" opacity=".11"/>`,
      ).join(''),
    () =>
      times(
        13,
        () =>
          `<circle cx="${n(c.between(10, 190))}" cy="${n(c.between(5, 150))}" r="${n(c.between(4, 17))}" fill="#fff" opacity="${n(c.between(0.1, 0.26))}"/>`,
      ).join(''),
    () =>
      times(
        9,
        (i) =>
          `<path d="M${i * 34 - 60} 210L${i * 34 + 40} -10" stroke="#fff" stroke-width="9" opacity=".1"/>`,
      ).join(''),
    () =>
      `<path d="M0 128C40 96 70 150 112 118C150 92 176 118 200 100V200H0z" fill="#fff" opacity=".16"/><circle cx="152" cy="46" r="20" fill="#fff" opacity=".3"/>`,
    () =>
      times(
        15,
        (i) =>
          `<rect x="${12 + i * 12.6}" y="${n(92 - 62 * Math.abs(Math.sin(i * 0.8 + 1)))}" width="6" height="${n(124 * Math.abs(Math.sin(i * 0.8 + 1)))}" rx="3" fill="#fff" opacity=".17"/>`,
      ).join(''),
  ];
  // The ids `sky` and `halo` must match the `url(#...)` references. Later shapes paint over
  // earlier ones, so the halo comes last and lightens the pattern behind the head as well as the
  // sky.
  return `<defs>${linear('sky', [light, deep], [0.1, 0, 0.9, 1])}${radial('halo', ['#fff/.5', '#fff/0'], [0.5, 0.42, 0.55])}</defs><rect width="200" height="200" fill="url(#sky)"/>${c.pick(patterns)()}<rect width="200" height="200" fill="url(#halo)"/>`;
}

/**
 * Builds one woman from a run of draws on `c`. The caller keeps using the same `c` afterwards, so
 * the number of draws made here also affects the background.
 */
function woman(c: Chance): CartoonFace {
  const indian = c.next() < 0.68;
  // One draw decides hat, hair and jewels together, so that they agree. At 0.1 she gets the
  // dupatta, long hair and 'bindi tikka'; at 0.17 the hijab, any hair style and no jewels; at 0.23
  // a beanie with the jewels picked below; from 0.28 up no hat.
  const hat = c.next();
  // Picked before the hat is considered, and dropped when `hat` is below 0.21. Several jewels
  // share one string, separated by spaces.
  const jewels = indian
    ? c.pick([
        'bindi jhumka',
        'bindi jhumka nosepin',
        'jhumka tikka',
        'bindi studs',
        'jhumka',
        'studs nosepin',
        'bindi jhumka flower',
        'hoops',
      ])
    : c.pick(['hoops', 'studs', '', 'headphones', 'flower studs']);
  // Fields are evaluated from top to bottom and share `c`, so moving, adding or removing a draw
  // changes the fields after it. A name listed twice is a weight: 'wavy' fills 2 of the 11 hair
  // places.
  return {
    sex: 'woman',
    faceColor: c.pick(indian ? SKIN.slice(1, 7) : SKIN),
    hairStyle:
      hat < 0.14
        ? 'womanLong'
        : c.pick([
            'womanLong',
            'womanShort',
            'bob',
            'bun',
            'lowBun',
            'braid',
            'ponytail',
            'wavy',
            'wavy',
            'curlyLong',
            'womanLong',
          ]),
    hairColor: c.next() < (indian ? 0.9 : 0.45) ? c.pick(DARK_HAIR) : c.pick(DYED_HAIR),
    eyeStyle: c.pick(['almond', 'almond', 'almond', 'circle', 'oval', 'smile', 'wink']),
    eyeColor: c.pick(['#4a2a1c', '#5b3320', '#6b4423', '#3d5a4a', '#2e4a6b']),
    eyeBrowStyle: 'upWoman',
    noseStyle: c.pick(['short', 'short', 'long']),
    mouthStyle: c.pick(['lips', 'lips', 'laugh', 'smile', 'grin']),
    lipColor: c.pick(['#C8324F', '#D9536B', '#A8283F', '#E0607A', '#B5476B']),
    glassesStyle: c.next() < 0.16 ? c.pick(['round', 'square', 'sun']) : 'none',
    glassesColor: c.pick(['#2b1830', '#7a2f55', '#8a5a20']),
    hatStyle:
      hat < 0.14 ? 'dupatta' : hat < 0.21 ? 'hijab' : hat < 0.25 ? 'beanie' : hat < 0.28 ? 'cap' : 'none',
    hatColor: c.pick(CLOTH.slice(0, 8)),
    shirtStyle: indian
      ? c.pick(['saree', 'saree', 'kurta', 'top', 'short'])
      : c.pick(['top', 'short', 'hoody', 'blazer', 'polo']),
    shirtColor: c.pick(CLOTH),
    jewels: hat < 0.21 ? (hat < 0.14 ? 'bindi tikka' : '') : jewels,
    jewelColor: c.pick(['#E23B5A', '#C81E4A', '#F25C9A']),
    tilt: Math.round(c.between(-5, 5)),
  };
}

function man(c: Chance): CartoonFace {
  const indian = c.next() < 0.7;
  // Shared by turban, other hats and headphones. Hats end below 0.35 and headphones start above
  // 0.85, so the two never meet.
  const hat = c.next();
  // Needs both conditions: a `hat` of 0.1 gives a turban when `indian` is true, and otherwise
  // falls through to the cap. A turban also fixes the beard to 'full', which skips that pick and
  // shifts the draws after it.
  const turban = indian && hat < 0.2;
  return {
    sex: 'man',
    faceColor: c.pick(indian ? SKIN.slice(1, 7) : SKIN),
    earSize: c.pick(['small', 'big']),
    hairStyle: c.pick([
      'normal',
      'normal',
      'thick',
      'thick',
      'curlyTop',
      'buzz',
      'flow',
      'mohawk',
      'thick',
      'bald',
    ]),
    hairColor: c.next() < (indian ? 0.94 : 0.5) ? c.pick(DARK_HAIR) : c.pick(DYED_HAIR.slice(0, 4)),
    eyeStyle: c.pick(['circle', 'circle', 'almond', 'almond', 'oval', 'smile']),
    eyeColor: c.pick(['#4a2a1c', '#5b3320', '#6b4423', '#3d5a4a', '#2e4a6b']),
    eyeBrowStyle: c.pick(['up', 'bold', 'flat']),
    noseStyle: c.pick(['long', 'short', 'round', 'long']),
    mouthStyle: c.pick(['smile', 'laugh', 'grin', 'peace', 'smile']),
    beardStyle: turban
      ? 'full'
      : c.pick(['none', 'none', 'stubble', 'moustache', 'goatee', 'short', 'short', 'full']),
    glassesStyle: c.next() < 0.28 ? c.pick(['round', 'square', 'sun']) : 'none',
    glassesColor: c.pick(['#2b1830', '#3b2a20', '#1d2b4a']),
    hatStyle: turban ? 'turban' : hat < 0.28 ? 'cap' : hat < 0.35 ? 'beanie' : 'none',
    hatColor: c.pick(CLOTH.slice(0, 8)),
    shirtStyle: indian
      ? c.pick(['kurta', 'kurta', 'short', 'polo', 'hoody', 'blazer'])
      : c.pick(['short', 'hoody', 'polo', 'blazer']),
    shirtColor: c.pick(CLOTH),
    jewels: hat > 0.85 ? 'headphones' : '',
    jewelColor: c.pick(['#F7B733', '#34304a', '#E8476A', '#4C6FE8']),
    tilt: Math.round(c.between(-5, 5)),
  };
}

/**
 * The background goes first so the face lies on top. The view shows x 18 to 182 and y 14 to 178, a
 * crop of the 200 by 200 background, which leaves no bare edge.
 */
const portrait = (size: number, back: string, face: CartoonFace) =>
  svg(size, size, back + cartoonFaceShapes(face), '18 14 164 164');

/** The eight default faces, for users without a picture of their own. */
const DEFAULTS: Record<string, [string, string, CartoonFace]> = {
  f1: [
    '#C9A6FF',
    '#6A35D9',
    {
      sex: 'woman',
      faceColor: '#D0966A',
      hairStyle: 'wavy',
      hairColor: '#1f1518',
      eyeStyle: 'almond',
      eyeBrowStyle: 'upWoman',
      mouthStyle: 'lips',
      shirtStyle: 'top',
      shirtColor: '#F7B733',
      jewels: 'bindi jhumka',
      tilt: -3,
    },
  ],
  f2: [
    '#FFC2D4',
    '#E0457B',
    {
      sex: 'woman',
      faceColor: '#EBBB92',
      hairStyle: 'bun',
      hairColor: '#3d241a',
      eyeStyle: 'smile',
      eyeBrowStyle: 'upWoman',
      mouthStyle: 'laugh',
      shirtStyle: 'short',
      shirtColor: '#F2F0FA',
      jewels: 'hoops',
      tilt: 4,
    },
  ],
  f3: [
    '#A6F0DC',
    '#1B8E8A',
    {
      sex: 'woman',
      faceColor: '#A96F47',
      hairStyle: 'curlyLong',
      hairColor: '#17111c',
      eyeStyle: 'circle',
      eyeBrowStyle: 'upWoman',
      mouthStyle: 'grin',
      shirtStyle: 'hoody',
      shirtColor: '#E8476A',
      jewels: 'headphones',
      jewelColor: '#F7B733',
      tilt: -4,
    },
  ],
  f4: [
    '#FFE3A3',
    '#EE8A35',
    {
      sex: 'woman',
      faceColor: '#DDA678',
      hairStyle: 'womanLong',
      hairColor: '#17111c',
      hatStyle: 'dupatta',
      hatColor: '#C2286A',
      eyeStyle: 'almond',
      eyeBrowStyle: 'upWoman',
      mouthStyle: 'lips',
      shirtStyle: 'kurta',
      shirtColor: '#0F7B6C',
      jewels: 'tikka',
      tilt: 2,
    },
  ],
  m1: [
    '#9CCBFF',
    '#3B55D9',
    {
      sex: 'man',
      faceColor: '#D0966A',
      hairStyle: 'thick',
      hairColor: '#17111c',
      eyeStyle: 'circle',
      mouthStyle: 'laugh',
      beardStyle: 'short',
      shirtStyle: 'kurta',
      shirtColor: '#F7B733',
      tilt: 3,
    },
  ],
  m2: [
    '#FFCF9E',
    '#E5603F',
    {
      sex: 'man',
      faceColor: '#BF8356',
      hatStyle: 'turban',
      hatColor: '#3B4FD0',
      hairColor: '#17111c',
      eyeStyle: 'almond',
      eyeBrowStyle: 'bold',
      mouthStyle: 'grin',
      beardStyle: 'full',
      shirtStyle: 'polo',
      shirtColor: '#F2F0FA',
      tilt: -3,
    },
  ],
  m3: [
    '#D7BFFF',
    '#7C3FE0',
    {
      sex: 'man',
      faceColor: '#EBBB92',
      hairStyle: 'curlyTop',
      hairColor: '#2c1a16',
      eyeStyle: 'oval',
      mouthStyle: 'smile',
      glassesStyle: 'round',
      shirtStyle: 'hoody',
      shirtColor: '#2BA884',
      tilt: 4,
    },
  ],
  m4: [
    '#A8EBC0',
    '#22977B',
    {
      sex: 'man',
      faceColor: '#8F5A39',
      hairStyle: 'normal',
      hairColor: '#17111c',
      eyeStyle: 'smile',
      eyeBrowStyle: 'bold',
      mouthStyle: 'laugh',
      shirtStyle: 'short',
      shirtColor: '#F5894A',
      jewels: 'headphones',
      jewelColor: '#34304a',
      tilt: -4,
    },
  ],
};

/** Returns the face of a demo portrait by its number, so that other pictures can show it again. */
export function portraitFace(number: number): { face: CartoonFace; c: Chance } {
  // Every number has its own seed: 1 gives 102, 2 gives 199. Odd numbers are women, even ones men.
  // The returned `c` has already been used for the face, so a caller that wants the same scenery
  // must continue with it and not start a new one.
  const c = chance(number * 97 + 5);
  return { face: number % 2 ? woman(c) : man(c), c };
}

/**
 * Writes the default faces first, then the demo portraits, one file at a time because each `save`
 * is awaited. A failed save stops the rest.
 */
export async function people() {
  // The key becomes part of the file name, as in `avatar-f1.png`, so renaming a key renames the
  // picture.
  for (const [name, [light, deep, face]] of Object.entries(DEFAULTS)) {
    // No chance is involved here: the colours come from the table, with the light one centred up
    // and to the left.
    const back = `<defs>${radial('sky', [light, deep], [0.4, 0.3, 0.85])}</defs><rect width="200" height="200" fill="url(#sky)"/>`;
    await save(`assets/avatars/defaults/avatar-${name}.png`, portrait(512, back, face), {
      width: 256,
      colors: 200,
    });
  }
  // Runs from 1 to 64 inclusive, which gives 32 women and 32 men.
  for (let i = 1; i <= 64; i++) {
    const { face, c } = portraitFace(i);
    // Padded to two digits, so 7 becomes `a07.webp`.
    const file = `sandbox/cdn/files/avatars/a${String(i).padStart(2, '0')}.webp`;
    // `scenery` has to run after `portraitFace`, since it goes on drawing from the same `c`; the
    // other order would change both face and background.
    await save(file, portrait(512, scenery(c), face), { width: 256, quality: 82 });
  }
}
