// The cartoon avatar that users design for their profile: its settings, the default look and a random one.

export interface AvatarConfig {
  sex: string;
  faceColor: string;
  earSize: string;
  eyeBrowStyle: string;
  hairStyle: string;
  hairColor: string;
  /** Multicoloured hair instead of `hairColor`. */
  hairColorRandom: boolean;
  hatStyle: string;
  hatColor: string;
  eyeStyle: string;
  glassesStyle: string;
  noseStyle: string;
  mouthStyle: string;
  shirtStyle: string;
  shirtColor: string;
  bgColor: string;
  isGradient: boolean;
}

export const DEFAULT_AVATAR_CONFIG: AvatarConfig = {
  sex: 'man',
  faceColor: '#F9C9B6',
  earSize: 'small',
  eyeBrowStyle: 'up',
  hairStyle: 'normal',
  hairColor: '#1A1A1A',
  hairColorRandom: false,
  hatStyle: 'none',
  hatColor: '#0F172A',
  eyeStyle: 'circle',
  glassesStyle: 'none',
  noseStyle: 'short',
  mouthStyle: 'smile',
  shirtStyle: 'hoody',
  shirtColor: '#7C3AED',
  bgColor: 'transparent',
  isGradient: false,
};

const DARK_SKIN = '#AC6651';
/**
 * Black must stay first, because men's hair takes it out by position to weight it separately.
 */
const HAIR = ['#000', '#fff', '#77311D', '#FC909F', '#D2EFF3', '#506AF4', '#F48150'];
const SHIRTS = ['#9287FF', '#6BD9E9', '#FC909F', '#F4D150', '#77311D'];
const BACKGROUNDS = [
  '#9287FF',
  '#6BD9E9',
  '#FC909F',
  '#F4D150',
  '#E0DDFF',
  '#D2EFF3',
  '#FFEDEF',
  '#FFEBA4',
  '#506AF4',
  '#F48150',
  '#74D153',
];
/** How much likelier the usual styles are than the rare ones. */
const USUAL = 16;

/** Returns a random look with matching colours. `random` works like Math.random. */
export function drawAvatarConfig(random: () => number = Math.random, chosenSex?: string) {
  // Draws one entry evenly from a list in which each usual style stands 16 times. For glasses that
  // makes 18 lots, so "none" has 16 of 18, about 89 %. `random` must stay below 1, or the index
  // runs past the end.
  const pick = (rare: string[], usual: string[] = []): string => {
    const lots = [...rare, ...usual.flatMap((style) => Array<string>(USUAL).fill(style))];
    return lots[Math.floor(random() * lots.length)]!;
  };
  // A given sex skips this draw, which shifts all later ones if `random` is seeded. Any value but
  // "man" takes the women's choices below.
  const sex = chosenSex ?? pick(['man', 'woman']);
  const isMan = sex === 'man';
  const faceColor = pick(['#F9C9B6', DARK_SKIN]);
  const face = {
    earSize: pick(['small', 'big']),
    eyeStyle: pick(['circle', 'oval', 'smile']),
    noseStyle: pick(['short', 'long', 'round']),
    mouthStyle: pick(['laugh', 'smile', 'peace']),
    shirtStyle: pick(['hoody', 'short', 'polo']),
    glassesStyle: pick(['round', 'square'], ['none']),
  };
  // Men get black in 16 of 22 lots. Women draw evenly, but the brown is left out with the darker
  // skin.
  const hairColor = isMan
    ? pick(HAIR.slice(1), ['#000'])
    : pick(HAIR.filter((color) => faceColor !== DARK_SKIN || color !== '#77311D'));
  const hairStyle = isMan
    ? pick(['mohawk'], ['normal', 'thick'])
    : pick(['normal', 'womanLong', 'womanShort']);
  const hatStyle = pick(['beanie', 'turban'], ['none']);
  const hatColor = pick(HAIR);
  const eyeBrowStyle = isMan ? 'up' : pick(['up', 'upWoman']);
  // Without a hat, the hair is what borders the clothes and background, so its colour is the one
  // to avoid.
  const onHead = hatStyle === 'none' ? hairColor : hatColor;
  const shirtColor = pick(SHIRTS.filter((color) => color !== onHead));
  // Excludes at most two of the eleven colours, so the list can't run empty.
  const bgColor = pick(BACKGROUNDS.filter((color) => color !== onHead && color !== shirtColor));
  // `hairColorRandom` and `isGradient` are not drawn, so this is not a complete `AvatarConfig`.
  return {
    sex,
    faceColor,
    ...face,
    hairColor,
    hairStyle,
    hatStyle,
    hatColor,
    eyeBrowStyle,
    shirtColor,
    bgColor,
  };
}
