/** Draws a cartoon face from a plain record, as SVG text. Scripts use it, too, so it needs no React. */
import { hats, shirts } from './face/clothes';
import { beards, brows, eyes, glasses, jewels, mouths, noses } from './face/features';
import { hairStyles } from './face/hair';
import { mix, tone } from './face/palette';

export type CartoonFace = {
  sex?: string;
  faceColor?: string;
  earSize?: string;
  hairStyle?: string;
  hairColor?: string;
  /** Hair in many colours, instead of `hairColor`. */
  hairColorRandom?: boolean;
  eyeStyle?: string;
  eyeColor?: string;
  eyeBrowStyle?: string;
  noseStyle?: string;
  mouthStyle?: string;
  lipColor?: string;
  beardStyle?: string;
  glassesStyle?: string;
  glassesColor?: string;
  hatStyle?: string;
  hatColor?: string;
  /** Hides all hair under the hat. */
  isHairTuckedIn?: boolean;
  shirtStyle?: string;
  shirtColor?: string;
  /** Names of jewels, separated by spaces. */
  jewels?: string;
  jewelColor?: string;
  /** How far the head leans, in degrees. */
  tilt?: number;
};

const SLIM_FACE =
  'M67 84C66 58 80 45 100 45C120 45 134 58 133 84L132 97C130 116 114 136 100 136C86 136 70 116 68 97z';
const BROAD_FACE =
  'M66.5 84C65 58 80 45 100 45C120 45 135 58 133.5 84L133 102C131 122 115 137 100 137C85 137 69 122 67 102z';

/** An unknown style falls back to the first one of its table. */
const choose = <T>(table: Record<string, T>, name = ''): T =>
  Object.hasOwn(table, name) ? table[name]! : Object.values(table)[0]!;

/** Faces come from other users, so only plain colours may be inserted into the SVG text. */
const color = (value: string | undefined, otherwise: string) =>
  value && /^#([0-9a-f]{3}|[0-9a-f]{6})$/i.test(value) ? value : otherwise;

const dye = (id: string) =>
  `<linearGradient id="${id}-dye" gradientUnits="userSpaceOnUse" x1="55" y1="30" x2="145" y2="120"><stop offset="0" stop-color="#ff5fa2"/><stop offset="0.35" stop-color="#a855f7"/><stop offset="0.7" stop-color="#38bdf8"/><stop offset="1" stop-color="#34d399"/></linearGradient>`;

/** The face on a grid of 200 units, without an SVG element around it. `id` must be unique on the screen. */
export function cartoonFaceShapes(face: CartoonFace, id = 'face'): string {
  const isWoman = face.sex === 'woman';
  const skin = tone(color(face.faceColor, '#E0A878'), '#7a2a3c', 0.26);
  const plainHair = tone(color(face.hairColor, '#1c1420'), '#2a0d0a', 0.34);
  const hair = face.hairColorRandom
    ? { base: `url(#${id}-dye)`, light: '#ffe27a', dark: '#8b3df0' }
    : plainHair;
  const hat = choose(hats, face.hatStyle)(tone(color(face.hatColor, '#6D4AE8')));
  const cut = choose(hairStyles, face.hairStyle)(hair);
  const isHairCovered = hat.hidesHair;
  const outline = isWoman ? SLIM_FACE : BROAD_FACE;
  const ear = face.earSize === 'big' ? 9.5 : 7.5;
  const lips = color(face.lipColor, isWoman ? '#c8324f' : mix(skin.dark, '#7a1f30', 0.5));
  const jewelNames = (face.jewels ?? '').split(' ').filter((name) => Object.hasOwn(jewels, name));
  const jewelShapes = jewelNames.map((name) => jewels[name]!(color(face.jewelColor, '#E23B5A'))).join('');
  // Long hair shows below a beanie or a cap. A turban and a hijab hide all of it.
  const isBackHairVisible =
    !isHairCovered ||
    (!face.isHairTuckedIn && isWoman && (face.hatStyle === 'beanie' || face.hatStyle === 'cap'));

  const head = [
    ...[66, 134].map(
      (x) =>
        `<ellipse cx="${x}" cy="98" rx="${ear - 1}" ry="${ear + 1.5}" fill="${skin.base}"/><ellipse cx="${x}" cy="98" rx="${ear * 0.4}" ry="${ear * 0.6}" fill="${skin.dark}" opacity=".5"/>`,
    ),
    `<clipPath id="${id}-skin"><path d="${outline}"/></clipPath>`,
    `<linearGradient id="${id}-glow" x1="0.2" y1="0" x2="0.8" y2="1"><stop offset="0" stop-color="${skin.light}"/><stop offset="0.55" stop-color="${skin.base}"/><stop offset="1" stop-color="${mix(skin.base, skin.dark, 0.45)}"/></linearGradient>`,
    `<path d="${outline}" fill="url(#${id}-glow)"/>`,
    `<g clip-path="url(#${id}-skin)"><g transform="translate(0 5)" opacity=".2">${isHairCovered ? `<path d="M60 40H140V66C120 56 80 56 60 66z" fill="${skin.dark}"/>` : `<path d="M64 88C64 66 84 58 100 58C116 58 136 66 136 88V40H64z" fill="#4a1430"/>`}</g></g>`,
    ...[78, 122].map(
      (x) =>
        `<ellipse cx="${x}" cy="107" rx="7" ry="4.5" fill="#F0506E" opacity="${isWoman ? 0.26 : 0.16}"/>`,
    ),
    choose(beards, isWoman ? 'none' : face.beardStyle)(hair),
    choose(noses, face.noseStyle)(skin),
    choose(mouths, face.mouthStyle)(lips),
    choose(eyes, face.eyeStyle)(color(face.eyeColor, '#5b3320'), isWoman),
    choose(brows, face.eyeBrowStyle)(mix(plainHair.base, '#3a2020', 0.25)),
    isHairCovered ? '' : cut.front,
    choose(glasses, face.glassesStyle)(color(face.glassesColor, '#2b1830')),
  ].join('');

  const neck = `<path d="M86 120H114V152C116 166 84 166 86 152z" fill="${skin.base}"/><path d="M86 132C92 142 108 142 114 132V140C108 152 92 152 86 142z" fill="${skin.dark}" opacity=".7"/>`;
  const leaning = (body: string) =>
    `<g transform="translate(0 8) rotate(${Number(face.tilt) || 0} 100 142)">${body}</g>`;
  const shirt = choose(shirts, face.shirtStyle)(tone(color(face.shirtColor, '#9287FF')), isWoman, skin.base);
  return (
    (face.hairColorRandom ? dye(id) : '') +
    (hat.back ?? '') +
    leaning(isBackHairVisible ? (cut.back ?? '') : '') +
    neck +
    shirt +
    leaning(head + hat.front + jewelShapes)
  );
}

/** The face as a complete SVG document. Without `background`, it is transparent around the figure. */
export function cartoonFace(face: CartoonFace, background?: string, id?: string): string {
  const back = background ? `<rect width="200" height="200" fill="${background}"/>` : '';
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 200 200">${back}${cartoonFaceShapes(face, id)}</svg>`;
}
