/** Frames that come with ranks, rockets and a first purchase: one ring, richer from tier to tier. */
import { crystal, flame, ring } from './custom-frames';
import { n, save, svg, times } from './draw';
import { emblems, gem } from './emblems';
import { runningLight, saveMoving, swing, twinkles } from './moving';
import { at, circle, ellipse, glow, heart, line, path, shaded } from './scenery';

/**
 * The radii, the glow of 149 and the places of the twinkles are plain numbers chosen for this
 * size, so they don't grow along with it.
 */
const SIDE = 300;
/** The centre, in both directions. */
const C = SIDE / 2;
/** The picture's edge; the band lies on it, ornaments grow outwards. */
const EDGE = 89;
/**
 * The middle of the band is at 89 + 7 = 96, where the beads and the running light sit. Its outer
 * edge at 103 leaves 47 units for ornaments before the picture ends.
 */
const BAND = 14;
/** The outer edge of the band. */
const OUT = EDGE + BAND;

/**
 * A new name also needs an entry in `ornament`, which the compiler demands.
 */
export type Ornament = 'studs' | 'laurel' | 'rays' | 'crystals' | 'flames' | 'wings' | 'halo' | 'hearts';
type Crest = 'gem' | 'star' | 'crown' | 'rocket' | 'gift';

/**
 * Everything `frameAt` needs besides the time; the same look and time describe the same frame.
 */
export interface Look {
  /**
   * Stops of one gradient, used for the band and also for the studs and the beads of the halo.
   */
  metal: string[];
  /** Light, middle and dark of what stands around the band. */
  colors: [string, string, string];
  /**
   * Painted in this order, so a later one lies over an earlier one. An empty list leaves just the
   * glow behind the band.
   */
  ornaments: Ornament[];
  /** The name of a crest, or a drawing around 0 that is 100 wide. */
  crest: Crest | { drawing: string };
  /** How far the ornaments reach, from 0 to 1. */
  reach: number;
}

/**
 * Angle 0 is at the top, since the drawings are set above the centre and then turned. `turn`
 * shifts the whole row: 24 beads with 7.5 start at 7.5 and end at 352.5, so none sits exactly at
 * the top.
 */
const around = (count: number, draw: (angle: number, i: number) => string, turn = 0) =>
  times(count, (i) => draw((360 / count) * i + turn, i)).join('');

/** Whether there is room for an ornament at this angle, because the crest is above and the clasp below. */
const isFree = (angle: number) => {
  // Brings any angle into 0 to 360 first, so -10 becomes 350, which is 10 away from the top and
  // therefore not free. Of 22 crystals, about 16.4 degrees apart, this drops the top one, its two
  // neighbours and the one at the bottom, and 18 remain.
  const a = ((angle % 360) + 360) % 360;
  return Math.min(a, 360 - a) > 17 && Math.abs(a - 180) > 13;
};

/**
 * Two nested placements: the inner one sets the leaf above the centre and tilts it by `lean`
 * around its own root, the outer one carries it round the ring to `angle`. The root lies 3 units
 * inside the outer edge, where the band covers it later.
 */
const leaf = (angle: number, size: number, [light, , dark]: Look['colors'], lean: number) =>
  at(
    C,
    C,
    shaded([light, dark], (f) =>
      at(
        0,
        -OUT + 3,
        path('M0 0C-13 -8 -11 -26 4 -36C13 -24 12 -9 0 0z', f) +
          line('M0 -2Q-3 -16 3 -30', '#fff', 0.9, 'opacity=".5"'),
        size,
        lean,
      ),
    ),
    1,
    angle,
  );

/**
 * Only the right wing is worked out; the left one is its mirror image, so both beat together.
 */
const feathers = (look: Look, t: number) => {
  const [light, mid, dark] = look.colors;
  // Reversed so that the first feather, the longest and uppermost, is painted last and lies over
  // the shorter ones.
  const wing = times(8, (i) => {
    // With a reach of 0.6 the factor is 1.05, so the feathers shrink from 52.5 to about 27.5.
    const long = (50 - i * 3.4) * (0.75 + look.reach * 0.5);
    // The roots start at 246, inside the band's outer edge of 253, and go down by 11 each. The
    // angles fan from -62 to 36 degrees, and the small shift per feather lets the movement run
    // along the wing.
    return at(
      C + OUT - 7,
      C - 26 + i * 11,
      shaded(
        [light, i % 2 ? mid : dark],
        (f) => ellipse(long / 2, 0, long / 2, 6.4, f, 'stroke="#fff" stroke-opacity=".35" stroke-width=".7"'),
        [0, 0, 1, 0],
      ),
      1,
      n(-62 + i * 14 + 4 * swing(t, i * 0.05)),
    );
  })
    .reverse()
    .join('');
  return `${wing}<g transform="translate(${SIDE} 0) scale(-1 1)">${wing}</g>`;
};

const ornament: Record<Ornament, (look: Look, t: number) => string> = {
  studs: ({ metal, colors }) =>
    around(16, (angle, i) =>
      isFree(angle)
        ? at(
            C,
            C,
            at(
              0,
              -OUT - 1,
              shaded(metal, (f) => circle(0, 0, i % 2 ? 5 : 7, f)) +
                circle(-1.6, -1.8, 1.8, '#fff', 0.8) +
                (i % 2 ? '' : circle(0, 0, 3.4, colors[1])),
            ),
            1,
            angle,
          )
        : '',
    ),
  // Nine leaves per side, from 24 to 24 + 8 * 16.5 = 156 degrees. That keeps the crest and the
  // clasp clear without asking `isFree`.
  laurel: (look) =>
    times(
      9,
      (i) =>
        leaf(24 + i * 16.5, 0.72 + look.reach * 0.34, look.colors, 38) +
        leaf(-24 - i * 16.5, 0.72 + look.reach * 0.34, look.colors, -38),
    ).join(''),
  // Goes all the way round without `isFree`; the crest and the clasp are painted over the rays.
  rays: ({ colors, reach }, t) =>
    around(40, (angle, i) => {
      // At full reach a long ray is 25 * 1.5 = 37.5, and at most 40.5 if `swing` peaks at 1, which
      // still fits into the 47 units outside the band.
      const long = (i % 2 ? 14 : 25) * (0.8 + reach * 0.7) * (1 + 0.08 * swing(t, i * 0.13));
      return at(
        C,
        C,
        shaded([colors[0], colors[2]], (f) =>
          path(`M-4.6 ${-OUT + 3}L0 ${n(-OUT - long)}L4.6 ${-OUT + 3}z`, f),
        ),
        1,
        angle,
      );
    }),
  crystals: ({ colors, reach }, t) =>
    around(22, (angle, i) =>
      isFree(angle)
        ? crystal(
            C,
            C,
            OUT - 6,
            angle,
            (i % 2 ? 22 : 34) * (0.75 + reach * 0.5) * (1 + 0.05 * swing(t, i * 0.29)),
            13,
            colors,
          )
        : '',
    ),
  // The colours are handed over from dark to light, the reverse of their order in a look.
  flames: ({ colors, reach }, t) =>
    around(18, (angle, i) =>
      flame(
        C,
        C,
        OUT - 5,
        angle,
        (i % 2 ? 26 : 38) * (0.75 + reach * 0.45) * (1 + 0.14 * swing(t, i * 0.31)),
        [colors[2], colors[1], colors[0]],
      ),
    ),
  wings: feathers,
  // Hearts are not rooted under the band but float above it, 5 to 11 units out depending on the
  // reach.
  hearts: ({ colors, reach }, t) =>
    around(18, (angle, i) =>
      isFree(angle)
        ? at(
            C,
            C,
            at(
              0,
              -OUT - 5 - reach * 6,
              shaded([colors[0], colors[i % 2 ? 1 : 2]], (f) =>
                heart(f, 'stroke="#fff" stroke-opacity=".5"'),
              ),
              (i % 2 ? 0.24 : 0.36) * (1 + 0.12 * swing(t, i * 0.23)),
            ),
            1,
            angle,
          )
        : '',
    ),
  // The eight beads move on by 45 degrees as `t` goes from 0 to 1. That is exactly their spacing,
  // so each ends where its neighbour began and the movement closes without a jump.
  halo: ({ colors, metal }, t) =>
    shaded(
      [`${colors[0]}`, colors[1]],
      (f) =>
        `<circle cx="${C}" cy="${C}" r="${OUT + 13}" fill="none" stroke="${f}" stroke-width="2.6" stroke-dasharray="17 7"  transform="rotate(${n(24 * t)} ${C} ${C})"/>`,
    ) +
    around(
      8,
      (angle) =>
        at(
          C,
          C,
          at(
            0,
            -OUT - 13,
            shaded(metal, (f) => path('M0 -7L6 0L0 7L-6 0z', f)) + circle(0, 0, 2.2, '#fff', 0.9),
          ),
          1,
          n(angle + 45 * t),
        ),
      22.5,
    ),
};

const crests: Record<Crest, (look: Look) => string> = {
  gem: ({ colors }) => gem(C, C - OUT - 2, 0.62, colors[0], colors[2]),
  star: () => at(C, C - OUT - 4, emblems.star!, 0.3),
  crown: () => at(C, C - OUT - 10, emblems.crown!, 0.4),
  rocket: () => at(C, C - OUT - 4, emblems.rocket!, 0.36, -30),
  gift: () => at(C, C - OUT - 4, emblems.gift!, 0.34),
};

/**
 * Used for both the still picture and the moving one, so a change here shows in both.
 */
export function frameAt(look: Look, t: number): string {
  const { metal, colors, ornaments, crest, reach } = look;
  const behind = ornaments.map((name) => ornament[name](look, t)).join('');
  // The mask cuts glow and ornaments away inside radius 91, which keeps the picture in the middle
  // free. That is 2 more than the band's inner edge, so the cut itself is hidden under the band.
  // The band must therefore follow the ornaments; beads, running light, clasp, crest and twinkles
  // then lie on top of it. The middle gem of the clasp comes after its two neighbours to overlap
  // them.
  return svg(
    SIDE,
    SIDE,
    `<mask id="hole"><path d="M0 0H${SIDE}V${SIDE}H0z" fill="#fff"/>${circle(C, C, EDGE + 2, '#000')}</mask><g mask="url(#hole)">${glow(C, C, 149, colors[1], 0.3 + reach * 0.35)}${behind}</g>` +
      ring(C, C, EDGE, BAND, metal) +
      ring(C, C, EDGE + BAND / 2 - 2, 4, [colors[2], colors[1]]) +
      around(
        24,
        (angle, i) =>
          at(C, C, circle(0, -EDGE - BAND / 2, i % 3 ? 1.5 : 2.7, i % 3 ? '#fff' : colors[0]), 1, angle),
        7.5,
      ) +
      runningLight(C, C, EDGE + BAND / 2, BAND / 2, t) +
      gem(C - 15, C + OUT - 4, 0.26, colors[0], colors[2]) +
      gem(C + 15, C + OUT - 4, 0.26, colors[0], colors[2]) +
      gem(C, C + OUT - 1, 0.42, colors[0], colors[2]) +
      (typeof crest === 'string' ? crests[crest](look) : at(C, C - OUT + 2, crest.drawing, 0.72)) +
      twinkles(
        [
          [46, 70, 7],
          [256, 92, 8],
          [238, 232, 6],
          [56, 222, 7],
          [190, 30, 5],
        ],
        t,
      ),
  );
}

export const METALS = {
  bronze: ['#FFE3C4', '#D98A4E', '#7A3A16', '#EBA871'],
  silver: ['#FFFFFF', '#B9C6DA', '#5E6C86', '#E3EBF5'],
  gold: ['#FFF8D6', '#FBC83A', '#B8620F', '#FFD766'],
  rose: ['#FFFFFF', '#FFC2D4', '#C2588A', '#FFE3EC'],
  night: ['#8C7BB8', '#2A1C4A', '#0C0618', '#5A4690'],
};
const { bronze: BRONZE, silver: SILVER, gold: GOLD, rose: ROSE, night: NIGHT } = METALS;

/**
 * `colors` is three colours with single spaces between them. The cast is not checked: with two
 * colours the dark one would be undefined, and a double space would put an empty string in
 * between.
 */
export const look = (
  metal: string[],
  colors: string,
  ornaments: Ornament[],
  crest: Look['crest'],
  reach: number,
): Look => ({
  metal,
  colors: colors.split(' ') as Look['colors'],
  ornaments,
  crest,
  reach,
});

/**
 * The key is used as the file name. The crown given as a drawing is scaled twice, by 0.8 here and
 * by 0.72 in `frameAt`, so it ends up at about 0.58.
 */
const FRAMES: Record<string, Look> = {
  vip_1_frame: look(BRONZE, '#FFD9B0 #E08A4A #8A3F1A', ['studs'], 'gem', 0.1),
  vip_2_frame: look(SILVER, '#FFFFFF #A9BEDD #4A5F86', ['rays'], 'star', 0.15),
  vip_3_frame: look(GOLD, '#B8FFD8 #1FC98A #06593C', ['laurel'], 'gem', 0.5),
  vip_4_frame: look(GOLD, '#F0D9FF #B05CFF #4F0FA0', ['crystals'], 'crown', 0.3),
  vip_5_frame: look(SILVER, '#DDF4FF #6F8CFF #3A1FC0', ['halo', 'wings'], 'crown', 0.6),
  vip_6_frame: look(GOLD, '#FFF3B0 #FFB020 #C24A08', ['rays', 'wings'], 'crown', 0.9),
  svip1_frame: look(SILVER, '#C9FBFF #16B8DE #07507E', ['studs', 'halo'], 'gem', 0.3),
  svip2_frame: look(SILVER, '#E6D9FF #8B5CF6 #3F12A8', ['crystals'], 'star', 0.2),
  svip3_frame: look(ROSE, '#FFD9FA #E04BE0 #7A0F8C', ['wings'], 'gem', 0.45),
  svip4_frame: look(GOLD, '#C4FFF4 #18C7B4 #04606A', ['laurel', 'halo'], 'gem', 0.5),
  svip5_frame: look(GOLD, '#FFF0A8 #FF8A1E #D92A08', ['flames'], 'star', 0.5),
  svip6_frame: look(ROSE, '#FFD6DE #F43F6E #8C0A34', ['crystals', 'halo'], 'crown', 0.45),
  svip7_frame: look(SILVER, '#E0F6FF #38A8F8 #1F3FC0', ['crystals', 'wings'], 'crown', 0.55),
  svip8_frame: look(GOLD, '#FFFBD0 #FFD21E #D9860A', ['rays', 'halo'], 'crown', 0.95),
  svip9_frame: look(ROSE, '#FBD9FF #C83AF0 #5A0F9C', ['flames', 'wings'], 'crown', 0.7),
  svip10_frame: look(NIGHT, '#FFF3C4 #FFB52E #B8500A', ['rays', 'wings', 'halo'], 'crown', 1),
  rocket_1_avatar_frame: look(BRONZE, '#FFE0B8 #FF8A3A #A83A0A', ['flames'], 'rocket', 0.1),
  rocket_2_avatar_frame: look(SILVER, '#D6F1FF #3A9DFF #1840B8', ['flames'], 'rocket', 0.25),
  rocket_3_avatar_frame: look(SILVER, '#F0DCFF #A06BFF #5A18B8', ['flames', 'halo'], 'rocket', 0.35),
  rocket_4_avatar_frame: look(ROSE, '#FFDCEA #FF4F9A #B00F50', ['flames', 'halo'], 'rocket', 0.5),
  rocket_5_avatar_frame: look(GOLD, '#FFF8D0 #FFC23A #E0600A', ['flames', 'wings'], 'rocket', 0.6),
  frame_coronation_crown: look(
    GOLD,
    '#FFF0A8 #E8274F #C27A12',
    ['laurel', 'halo'],
    { drawing: at(0, -2, emblems.crown!, 0.8) },
    0.8,
  ),
  first_recharge_frame: look(GOLD, '#FFE3EA #FF7A9E #C21F5A', ['laurel', 'halo'], 'gift', 0.5),
};

/**
 * Saves a still poster at time 0.12 and then the moving version under the same name, one frame
 * design after the other.
 */
export async function tierFrames(): Promise<void> {
  for (const [name, own] of Object.entries(FRAMES)) {
    const file = `sandbox/cdn/files/frames/avatar_animated_svga/${name}`;
    await save(`${file}.poster.webp`, frameAt(own, 0.12), { width: SIDE, quality: 82 });
    await saveMoving(`${file}.webp`, SIDE, SIDE, (t) => frameAt(own, t));
  }
}
