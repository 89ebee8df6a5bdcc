/** Frames for the levels of giving and of performing, a richer one every ten levels, and the frames of seasons. */
import { save, svg, times } from './draw';
import { gem } from './emblems';
import { heads } from './heads';
import { saveMoving } from './moving';
import { at, circle, glow, heart, line, path, shaded } from './scenery';
import { frameAt, type Look, look, METALS, type Ornament } from './tier-frames';

const SIZE = 240;
const { bronze, silver, gold, rose, night } = METALS;

type Tones = Look['colors'];
/**
 * Takes light, middle and dark as one string, parted by single spaces. The cast hides the length
 * from the compiler, so a string with fewer colours would only show up as undefined tones.
 */
const head = (name: keyof typeof heads, colors: string): Look['crest'] => ({
  drawing: heads[name](colors.split(' ') as Tones),
});

/** By level and theme. */
const GIFTER: Record<string, Look> = {
  lv10_bronze: look(bronze, '#FFD9B0 #E08A4A #8A3F1A', ['studs'], 'gem', 0.2),
  lv20_teal_platinum: look(silver, '#C4FFF4 #18C7B4 #04606A', ['laurel'], 'gem', 0.2),
  lv30_platinum_blue: look(silver, '#D6F1FF #3A9DFF #1840B8', ['rays'], 'star', 0.1),
  lv40_orange_gold: look(gold, '#FFE9B0 #FF9A2E #C24A08', ['studs', 'halo'], 'star', 0.3),
  lv50_platinum: look(silver, '#FFFFFF #CFE0F5 #7F95BD', ['crystals'], 'crown', 0.3),
  lv60_purple_platinum: look(silver, '#EAD9FF #9B5CF6 #4A12A8', ['laurel', 'halo'], 'crown', 0.5),
  lv70_purple_gold: look(gold, '#F0D9FF #A04CFF #4F0FA0', ['crystals', 'halo'], 'crown', 0.4),
  lv80_red_gold: look(gold, '#FFD0C4 #F0342E #8A0A14', ['flames'], 'crown', 0.4),
  lv90_blue_gold: look(gold, '#D0EAFF #2E86FF #123A9C', ['wings'], 'crown', 0.6),
  lv100_purple_gold_swords: look(
    gold,
    '#F0D9FF #9A3CF0 #430A8C',
    ['rays', 'wings'],
    head('swords', '#D9A8FF #9A3CF0 #430A8C'),
    0.6,
  ),
  lv110_green_gold_bear: look(
    gold,
    '#C8FFD0 #1FB95A #06592C',
    ['laurel', 'halo'],
    head('bear', '#F0C088 #A8683A #5A2C12'),
    0.9,
  ),
  lv120_pink_gold_wolf: look(
    gold,
    '#FFE0EC #FF6AA8 #B01A5A',
    ['crystals', 'halo'],
    head('wolf', '#FFFFFF #C9BBD8 #7A5A92'),
    0.6,
  ),
  lv130_purple_gold_tiger: look(
    gold,
    '#EAD0FF #8A3CF0 #3A0A8C',
    ['flames', 'halo'],
    head('tiger', '#FFD98A #FF9A2E #D9600A'),
    0.6,
  ),
  lv140_blue_gold_lion: look(
    gold,
    '#D0F0FF #1E8CFF #0A369C',
    ['rays', 'wings'],
    head('lion', '#FFE27A #F0A01E #A8500A'),
    0.8,
  ),
  lv150_red_gold_dragon: look(
    gold,
    '#FFD8B0 #FF3A1E #9C0A0A',
    ['flames', 'wings'],
    head('dragon', '#FF8A6A #E0261E #7A0A14'),
    0.8,
  ),
  lv160_gold_dragon: look(
    gold,
    '#FFFBD0 #FFCB1E #C2780A',
    ['rays', 'wings', 'halo'],
    head('dragon', '#FFF3B0 #F5B81E #A8600A'),
    0.9,
  ),
  lv170_gold_purple_dragon: look(
    night,
    '#FFE9A8 #B04CFF #4A0A9C',
    ['crystals', 'wings', 'halo'],
    head('dragon', '#D9A8FF #8A2EE0 #3A0A7A'),
    0.95,
  ),
  lv180_red_gold_dragon: look(
    night,
    '#FFF0A8 #FF2E3A #8C0014',
    ['rays', 'flames', 'wings', 'halo'],
    head('dragon', '#FFB08A #F0142E #6A0010'),
    1,
  ),
};

/**
 * `at` is where the two digits start: 1, 3 or 5, after the hash. `channel('#E08A4A', 3)` reads 8A,
 * which is 138. Colours have to be written with six digits.
 */
const channel = (color: string, at: number) => Number.parseInt(color.slice(at, at + 2), 16);
/**
 * A share of 0 gives `color`, 1 gives `other`. For #E08A4A and #FF5FA8 at 0.72, red is 224 * 0.28
 * + 255 * 0.72 = 246.3, rounded to 246 or f6, and the whole is #f66b8e. The padding keeps values
 * below 16 at two digits.
 */
const mixed = (color: string, other: string, share: number) =>
  `#${[1, 3, 5]
    .map((at) => Math.round(channel(color, at) * (1 - share) + channel(other, at) * share))
    .map((value) => value.toString(16).padStart(2, '0'))
    .join('')}`;

const PINKS: Tones = ['#FFE3F1', '#FF5FA8', '#B0125F'];

/** The same frame for performers: in rose metal, with hearts instead of studs and rays. */
function loved(own: Look): Look {
  // No level has studs and rays together, so hearts come out of this at most once; a look with
  // both would get them twice.
  const ornaments: Ornament[] = own.ornaments.map((name) =>
    name === 'studs' || name === 'rays' ? 'hearts' : name,
  );
  // What isn't named here, such as the crest, is taken over from the giver's frame. Night metal
  // stays and other metals turn to rose. Looks that had neither studs nor rays get hearts added at
  // the end, so each result has them.
  return {
    ...own,
    metal: own.metal === night ? night : rose,
    colors: own.colors.map((color, i) => mixed(color, PINKS[i]!, 0.72)) as Tones,
    ornaments: ornaments.includes('hearts') ? ornaments : [...ornaments, 'hearts'],
  };
}

/**
 * The crest is a drawing made here, not a named one. This look is saved directly and not through
 * `loved`, so it keeps its gold metal and its own colours.
 */
const flameHeart = look(
  gold,
  '#FFD9FA #E04BE0 #7A0F8C',
  ['flames', 'hearts', 'halo'],
  {
    drawing: shaded(['#FF9AD0', '#D9127A'], (f) =>
      at(0, 2, heart(f, 'stroke="#FFF1B8" stroke-width="3"'), 1.2),
    ),
  },
  0.8,
);

/** One for each season, in its own colours. */
const SEASONS: Record<string, Look> = {
  frame_season_s1_blue_purple: look(night, '#BFF4FF #22B8FF #7A2EF0', ['crystals', 'halo'], 'star', 0.5),
  frame_season_s2_emerald_monsoon: look(
    gold,
    '#D8FFE8 #12C98A #04586A',
    ['laurel', 'halo', 'rays'],
    'gem',
    0.6,
  ),
  frame_season_s3_saffron_festival: look(gold, '#FFF0B8 #FF8A1E #C2185A', ['rays', 'flames'], 'crown', 0.6),
};

/** The shields of both kinds of level: blue with wings for giving, pink with a crown for performing. */
function card(isPink: boolean): string {
  const [metal, [light, mid, dark]] = isPink
    ? [rose, ['#FFD0E6', '#FF5FA8', '#9C0F5A']]
    : [gold, ['#C8EEFF', '#2E9BFF', '#12389C']];
  // Seven feathers from the top down: each starts 15 lower, turns 13 degrees further, from -34 to
  // 44, and is shorter, its tip going from 118 to 40. Reversing them paints the lowest first, so
  // the long top feather lies over the others.
  const wing = times(7, (i) =>
    at(
      236 - i * 3,
      128 + i * 15,
      shaded([i % 2 ? light! : '#FFFFFF', i % 2 ? mid! : light!], (f) =>
        path(
          `M0 0C${34 - i * 3} -26 ${84 - i * 8} -34 ${118 - i * 13} -22C${92 - i * 9} 6 40 22 0 20z`,
          f,
          `stroke="${dark}" stroke-opacity=".35" stroke-width="2"`,
        ),
      ),
      1,
      -34 + i * 13,
    ),
  )
    .reverse()
    .join('');
  // Symmetric about x = 180 and from y = 60 to 264, so its centre is 180 162. The inner shield
  // relies on that point: the shape is moved to 0 0, shrunk to 0.84 and put back, which leaves a
  // border of metal around it.
  const shape =
    'M180 60C212 82 244 88 270 86C276 170 238 232 180 264C122 232 84 170 90 86C116 88 148 82 180 60z';
  // The left wing is the right one mirrored: x becomes 360 - x, so the feather that starts at 236
  // starts at 124. Both wings come before the shield, which hides their roots.
  return svg(
    360,
    300,
    glow(180, 160, 150, mid!, 0.55) +
      `${wing}<g transform="translate(360 0) scale(-1 1)">${wing}</g>` +
      shaded(
        metal,
        (f) => path(shape, f, 'stroke="#2A1030" stroke-opacity=".35" stroke-width="3"'),
        [0.1, 0, 0.9, 1],
      ) +
      at(
        180,
        162,
        shaded([mid!, dark!], (f) => path(shape, f, 'transform="translate(-180 -162)"'), [0, 0, 0.6, 1]),
        0.84,
      ) +
      (isPink
        ? at(
            180,
            168,
            shaded(['#FFFFFF', '#FFB0D4'], (f) => heart(f)),
            1.35,
          )
        : gem(180, 164, 1.3, light!, mid!)) +
      line('M112 108Q146 108 172 90', '#fff', 7, 'opacity=".55"') +
      (isPink
        ? at(
            180,
            50,
            shaded(['#FFF8D6', '#FBC83A', '#B8620F'], (f) =>
              path(
                'M-44 24L-54 -22L-26 -2L0 -38L26 -2L54 -22L44 24z',
                f,
                'stroke="#7A3608" stroke-width="2" stroke-linejoin="round"',
              ),
            ) + [-54, 0, 54].map((x) => circle(x, x ? -24 : -40, 6, '#FFF3B0')).join(''),
          )
        : at(180, 56, gem(0, 0, 0.6, '#FFFFFF', mid!))),
  );
}

async function saveFrame(file: string, own: Look) {
  // The poster is a still of the same look at t = 0.12. It lies beside the moving file under the
  // same name, told apart by `.poster`.
  await save(`${file}.poster.webp`, frameAt(own, 0.12), { width: SIZE, quality: 82 });
  await saveMoving(`${file}.webp`, SIZE, SIZE, (t) => frameAt(own, t));
}

export async function levelFrames(): Promise<void> {
  const folder = 'sandbox/cdn/files';
  await save(`${folder}/badges/level_cards/level_badge_lv3_blue_wings.webp`, card(false), { quality: 86 });
  await save(`${folder}/badges/level_cards/level_badge_lv2_pink_crown_wings.webp`, card(true), {
    quality: 86,
  });
  for (const [name, own] of Object.entries(SEASONS)) await saveFrame(`${folder}/frames/season/${name}`, own);
  // Each of the 18 looks is saved twice under its level name: as it stands for giving, and through
  // `loved` for performing. A new entry in GIFTER therefore brings both frames.
  for (const [name, own] of Object.entries(GIFTER)) {
    await saveFrame(`${folder}/frames/level_frames_svga/level_frame_${name}`, own);
    await saveFrame(`${folder}/frames/popularity_frames_svga/pop_frame_${name}`, loved(own));
  }
  await saveFrame(`${folder}/frames/popularity_frames_svga/pop_frame_purple_gold_flame_heart`, flameHeart);
}
