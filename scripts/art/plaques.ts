/** The plaques of the 180 levels, for those who give and for those who perform, in the colours of their tiers. */
import { GIFTER_LADDER, PERFORMER_LADDER } from '../../ui/identity/level-ladder';
import { word } from './badges';
import { glint, save, svg, times } from './draw';
import { gem } from './emblems';
import { at, circle, line, path, shaded } from './scenery';

/**
 * Tiers are ten levels wide and level 180 alone makes the last one, so each ladder needs an entry
 * for tiers 0 to 18.
 */
const LEVELS = 180;

const STEEL = ['#FFFFFF', '#B9C6DE', '#71809F'];
const GOLD = ['#FFF6CF', '#F9C638', '#B96A14'];
const RADIANT = ['#FFFFFF', '#FFE27A', '#FF9D2E'];

/**
 * The straight left end at x = 46 lies under the medal, which covers x from 9 to 75.
 */
const TIP = 'M46 20H156L183 50L156 80H46z';

/** A star cut like a stone, on a grid of 40. */
const jewelStar = (light: string, dark: string) => {
  const points = times(10, (i) => {
    // Even points reach out 23 and odd ones 10. The quarter turn taken off puts the first point
    // straight up, at (0, -23).
    const [angle, reach] = [(i * Math.PI) / 5 - Math.PI / 2, i % 2 ? 10 : 23];
    return [Math.cos(angle) * reach, Math.sin(angle) * reach] as const;
  });
  const facets = points.map(([x, y], i) => {
    // The remainder joins the tenth point to the first, which closes the star.
    const [nx, ny] = points[(i + 1) % 10]!;
    return path(
      `M0 0L${x.toFixed(1)} ${y.toFixed(1)}L${nx.toFixed(1)} ${ny.toFixed(1)}z`,
      i % 2 ? light : dark,
    );
  });
  return facets.join('');
};

/** Feathers behind the medal, one more with each step. */
const wing = (count: number, metal: string[]) =>
  shaded(metal, (fill) =>
    times(count, (i) =>
      path(
        `M${44 - i * 2} ${30 + i * 12}C${30 - i} ${12 + i * 12} ${16 - i} ${6 + i * 13} 2 ${8 + i * 15}C4 ${24 + i * 14} 20 ${38 + i * 11} 46 ${42 + i * 11}z`,
        fill,
        'stroke="#3a1238" stroke-opacity=".5" stroke-width="1"',
      ),
    ).join(''),
  );

/**
 * The middle ball sits higher because an x of 0 counts as false and takes -16. All three balls
 * rest on the tips of the crown.
 */
const crown = (metal: string[]) =>
  shaded(metal, (fill) =>
    path(
      'M-15 6L-18 -9L-8 -3L0 -15L8 -3L18 -9L15 6z',
      fill,
      'stroke="#5a2408" stroke-width="1.4" stroke-linejoin="round"',
    ),
  ) + [-18, 0, 18].map((x) => circle(x, x ? -10 : -16, 2.6, '#FFF9DC')).join('');

export function plaque(isGifter: boolean, level: number): string {
  // Levels 1 to 9 give tier 0, level 10 gives 1, level 179 gives 17 and level 180 gives 18.
  const tier = Math.min(18, Math.floor(level / 10));
  const { c: colors, rim } = (isGifter ? GIFTER_LADDER : PERFORMER_LADDER)[tier]!;
  // This tier begins with a dark colour, so its stones have the colour of the rim.
  const [light, deep] = [tier === 14 ? rim : colors[0]!, colors[colors.length - 1]!];
  // Steel lasts to level 29, gold runs from 30 to 109, and the radiant metal follows.
  const metal = tier < 3 ? STEEL : tier < 11 ? GOLD : RADIANT;
  // Feathers start with two at level 70 and become three at level 120.
  const feathers = tier < 7 ? 0 : tier < 12 ? 2 : 3;
  // Tier 5 gets one glint and tier 9 three. The cap holds tier 18, which would give six, to the
  // five places listed below.
  const glints = tier < 5 ? 0 : Math.min(5, Math.floor(tier / 3));
  const stone = isGifter
    ? gem(0, -4, 0.62, tier < 3 ? '#DCEBFF' : light, deep)
    : at(0, 0, jewelStar('#FFFFFF', rim), 0.94);
  // Later parts cover earlier ones: wings lie under the plate, the medal over its left end, and
  // the crown over the medal's top edge.
  return svg(
    195,
    100,
    (feathers ? wing(feathers, metal) : '') +
      shaded(metal, (rimFill) =>
        shaded(
          [...colors],
          (fill) => path(TIP, fill, `stroke="${rimFill}" stroke-width="6" stroke-linejoin="round"`),
          [0, 0, 1, 0.5],
        ),
      ) +
      shaded(['#FFFFFF/.62', '#FFFFFF/.06'], (fill) => path('M50 24H154L170 42Q110 52 50 42z', fill)) +
      line('M60 75H153', '#FFFFFF', 1.6, 'opacity=".4"') +
      (tier >= 2
        ? at(
            176,
            50,
            shaded(metal, (fill) =>
              path('M0 -8L8 0L0 8L-8 0z', fill, 'stroke="#3a1238" stroke-opacity=".45"'),
            ),
          )
        : '') +
      shaded(metal, (fill) => circle(42, 50, 33, fill)) +
      circle(42, 50, 27.5, '#1a0a2c', 0.55) +
      shaded([light, deep], (fill) => circle(42, 50, 26, fill), [0.2, 0, 0.8, 1]) +
      at(42, 50, stone) +
      line('M22 38A24 24 0 0 1 42 26', '#FFFFFF', 3, 'opacity=".65"') +
      (tier >= 13 ? at(42, 18, crown(metal), 0.9) : '') +
      word(String(level), 117, 50, 36, 84) +
      times(glints, (i) => glint([160, 84, 132, 66, 22][i]!, [22, 79, 20, 22, 78][i]!, 9 - i, '#fff')).join(
        '',
      ),
  );
}

export async function plaques() {
  for (const isGifter of [true, false]) {
    for (let level = 1; level <= LEVELS; level++) {
      // Three digits make the names sort by level, as in gifter_lv_007.
      const name = `${isGifter ? 'gifter' : 'performer'}_lv_${String(level).padStart(3, '0')}`;
      await save(`sandbox/cdn/files/badges/level_badges_png/${name}.webp`, plaque(isGifter, level), {
        width: 156,
        quality: 70,
      });
    }
  }
}
