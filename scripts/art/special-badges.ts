/** The badges that people earn: an emblem or a number on an enamelled medal. Small on profiles, large when opened. */
import { word } from './badges';
import { glint, n, save, svg, times } from './draw';
import { coin, emblems, gem, rays } from './emblems';
import { at, circle, glow, heart, line, note, path, shaded } from './scenery';

/**
 * Each metal runs from light to dark. A badge uses the same one for its rim and its laurel.
 */
const GOLD = ['#FFF6CF', '#FFC933', '#B8651E'];
const SILVER = ['#FFFFFF', '#C4CEE6', '#6B7AA3'];
const BRONZE = ['#FFE3C2', '#E0955A', '#7A3E1E'];

/**
 * The rim has twice as many corners, alternating between `reach` and `reach - dent`. With 120 and
 * 9 they lie 15 degrees apart at radius 120 and 111, starting at the top in (128, 8).
 */
const POINTS = 12;
/** A coin with a scalloped rim. */
const rim = (reach: number, dent: number) =>
  `M${times(POINTS * 2, (i) => {
    const angle = (i / (POINTS * 2)) * Math.PI * 2 - Math.PI / 2;
    const far = i % 2 ? reach - dent : reach;
    return `${n(128 + far * Math.cos(angle))} ${n(128 + far * Math.sin(angle))}`;
  }).join('L')}z`;

/**
 * Two mirrored rows of six leaves on a circle of radius 92 around the middle of the medal; `side`
 * is -1 for the left and 1 for the right.
 */
const laurel = (metal: string[]) =>
  [-1, 1]
    .map((side) =>
      times(6, (i) => {
        // From 100 to 195 degrees: the first leaf lies near the bottom at y 219, and the sixth a
        // little above the middle at y 104.
        const angle = (100 + i * 19) * (Math.PI / 180);
        const [x, y] = [128 + side * 92 * Math.cos(Math.PI - angle), 128 + 92 * Math.sin(angle)];
        // The last argument changes its sign with `side`, so that the leaves of both rows lean in
        // mirrored directions.
        return at(
          n(x),
          n(y),
          shaded(metal, (f) => path('M0 -15C9 -6 9 6 0 15C-9 6 -9 -6 0 -15z', f)),
          0.95,
          side * (i * 19 - 52),
        );
      }).join(''),
    )
    .join('');

/**
 * Drawn around 0,0, as `placed` expects. SVG paints in order, so the fruits come last and cover
 * the lower ends of their stems.
 */
const cherries =
  line('M-30 34C-26 -20 0 -52 34 -62M34 26C34 -14 36 -40 34 -62', '#3E8A2E', 8) +
  shaded(['#B6F28A', '#2E9A3E'], (f) => path('M34 -62C54 -86 84 -80 92 -58C72 -44 48 -44 34 -62z', f)) +
  [
    [-30, 42],
    [36, 34],
  ]
    .map(
      ([x = 0, y = 0]) =>
        shaded(['#FF8A9E', '#C2103E'], (f) => circle(x, y, 33, f)) +
        line(`M${x - 18} ${y - 6}q4 -14 18 -16`, '#fff', 7),
    )
    .join('');

/**
 * The handle comes first, because its inner end has to disappear under the frame. The glass has
 * radius 43 on a disc of 58, which leaves a golden ring 15 wide.
 */
const eyeglass =
  line('M28 30L66 68', '#7A3E1E', 20) +
  shaded(['#FFF6CF', '#F7B52E', '#A8560F'], (f) => circle(-10, -10, 58, f)) +
  shaded(['#E8FBFF', '#5AB8F0'], (f) => circle(-10, -10, 43, f)) +
  line('M-38 -16A30 30 0 0 1 -14 -40', '#fff', 8, 'opacity=".8"');

const face = (x: number, colors: string[]) =>
  shaded(colors, (f) => circle(x, 0, 34, f)) +
  circle(x - 11, -7, 4.5, '#4A1A0E') +
  circle(x + 11, -7, 4.5, '#4A1A0E') +
  line(`M${x - 13} 8Q${x} 22 ${x + 13} 8`, '#4A1A0E', 5);
/**
 * The centres are 64 apart and each face has radius 34, so the second overlaps the first by 4.
 */
const friends = face(-32, ['#FFF1B8', '#FFB52E']) + face(32, ['#FFE3EE', '#FF8AB4']);
const openHeart = shaded(['#FFE3EE', '#FF4F8A', '#A80F46'], (f) => at(0, 6, heart(f), 1.7));
const sungNotes = note(-24, 14, 1.5, '#FFF6CF', -8) + note(34, -6, 1.1, '#FFD36B', 10);
/**
 * The upper coin is painted last and lies on the other two.
 */
const coins = coin(-30, 26, 1.1) + coin(30, 26, 1.1) + coin(0, -22, 1.25);

/**
 * `name` becomes part of the file name, so it must be unique within its list. `emblem` is finished
 * SVG in the coordinates of the 256 by 256 canvas: drawings made around 0,0 go through `placed`
 * first, while `number` already uses canvas coordinates.
 */
interface Badge {
  name: string;
  metal: string[];
  colors: [light: string, dark: string];
  emblem: string;
}

const number = (level: number) => word(String(level), 128, 130, 62, 92, '#FFF6CF');
/**
 * Moves a drawing from 0,0 to just above the middle of the medal and scales it; at 0.66 a radius
 * of 33 becomes about 22. An emblem that is undefined turns into empty markup, so the medal is
 * drawn without one and no error tells of it.
 */
const placed = (emblem: string | undefined, size = 0.66) => at(128, 126, emblem ?? '', size);

/**
 * The emblems are built while this list is created, so the drawings it uses have to be declared
 * above it.
 */
const BADGES: Badge[] = [
  { name: 'soulmate_legend', metal: GOLD, colors: ['#FF8AC4', '#8A1054'], emblem: placed(emblems.rings) },
  { name: 'friends_cp', metal: SILVER, colors: ['#C79BFF', '#4A1A9C'], emblem: placed(emblems.love) },
  { name: 'level_5', metal: BRONZE, colors: ['#6FE0B0', '#0E5A4A'], emblem: number(5) },
  { name: 'level_10', metal: SILVER, colors: ['#6FC0FF', '#12408A'], emblem: number(10) },
  { name: 'level_20', metal: SILVER, colors: ['#A98CFF', '#3A1A9C'], emblem: number(20) },
  { name: 'level_30', metal: GOLD, colors: ['#FF8FB8', '#9C1450'], emblem: number(30) },
  { name: 'level_40', metal: GOLD, colors: ['#FF9A5A', '#8A1E1E'], emblem: number(40) },
  { name: 'greedy_10m', metal: SILVER, colors: ['#7CE8E0', '#0E4A6A'], emblem: placed(emblems.dice, 0.62) },
  { name: 'greedy_100m', metal: GOLD, colors: ['#FFB84D', '#7A2A0E'], emblem: placed(emblems.crown) },
  {
    name: 'lucky_fruit_10m',
    metal: GOLD,
    colors: ['#9CF07A', '#1A6A2E'],
    emblem: placed(cherries, 0.74),
  },
  { name: 'single_win_1m', metal: GOLD, colors: ['#8AB4FF', '#1E2A8A'], emblem: placed(emblems.trophy) },
  { name: 'single_gift_1m', metal: GOLD, colors: ['#FF9AD0', '#7A1A8A'], emblem: placed(emblems.gift) },
];

/** These badges are on the CDN, because they are too many to ship with the application. */
const ON_CDN: Badge[] = [
  { name: 'crown', metal: GOLD, colors: ['#FFD98A', '#B0102E'], emblem: placed(emblems.crown, 0.78) },
  { name: 'scout', metal: BRONZE, colors: ['#9CF0B8', '#0E6A4A'], emblem: placed(eyeglass, 0.74) },
  { name: 'super', metal: SILVER, colors: ['#FFB84D', '#9C2A6A'], emblem: placed(emblems.rocket, 0.74) },
  { name: 'master', metal: GOLD, colors: ['#8CE8FF', '#0E3A8A'], emblem: placed(emblems.family, 0.74) },
  { name: 'first_friend', metal: BRONZE, colors: ['#FFC28A', '#A83A2A'], emblem: placed(friends, 0.92) },
  { name: 'social_star', metal: SILVER, colors: ['#7CE8E0', '#1A4A9C'], emblem: placed(emblems.star, 0.74) },
  { name: 'generous_heart', metal: GOLD, colors: ['#FFB0C8', '#B0124A'], emblem: placed(openHeart) },
  { name: 'golden_voice', metal: GOLD, colors: ['#C79BFF', '#3A1A8C'], emblem: placed(sungNotes) },
  { name: 'millionaire_host', metal: GOLD, colors: ['#9CF07A', '#0E5A3A'], emblem: placed(coins) },
  {
    name: 'royal_guest',
    metal: SILVER,
    colors: ['#FFD98A', '#7A3A0E'],
    emblem: gem(128, 126, 1.5, '#9CF0FF', '#1F56C9'),
  },
];

/**
 * Painted from back to front: glow, rim, a dark disc, the enamel, rays, laurel, emblem, and the
 * reflections on top. The dark disc is 6 wider than the enamel and shows as a shadow around it.
 * The light colour serves for both the glow and the enamel.
 */
const medalOf = ({ metal, colors: [light, dark], emblem }: Badge) =>
  glow(128, 128, 126, light, 0.35) +
  shaded(metal, (f) => path(rim(120, 9), f), [0.1, 0, 0.8, 1]) +
  circle(128, 128, 104, '#2a0f3a', 0.55) +
  shaded([light, dark], (f) => circle(128, 128, 98, f), [0.2, 0, 0.7, 1]) +
  rays(128, 128, 96, 16, '#fff', 0.14) +
  laurel(metal) +
  emblem +
  line('M48 98A86 86 0 0 1 168 52', '#fff', 9, 'opacity=".42"') +
  glint(202, 52, 24, '#fff') +
  glint(52, 196, 15, '#FFF1B8');

export async function specialBadges(): Promise<void> {
  // Badges are saved one after another. If one fails, the promise rejects and the rest are not
  // written, including the whole second list.
  for (const badge of BADGES)
    await save(`assets/badges/special/badge_${badge.name}.png`, svg(256, 256, medalOf(badge)), {
      width: 192,
      height: 192,
      colors: 200,
    });
  // The same drawing as above, but saved as WebP under the sandbox folder, with a quality instead
  // of a number of colours.
  for (const badge of ON_CDN)
    await save(`sandbox/cdn/files/badges/special/badge_${badge.name}.webp`, svg(256, 256, medalOf(badge)), {
      width: 192,
      quality: 84,
    });
}
