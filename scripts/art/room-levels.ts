/** The badges of the 20 levels that a room can reach: five metals, four steps in each. */
import { word } from './badges';
import { glint, save, svg, times } from './draw';
import { gem } from './emblems';
import { at, line, path, shaded } from './scenery';

/**
 * One entry for four levels, from lowest to highest. A stone is exactly two colors because it is
 * spread into the last two arguments of gem.
 */
const METALS: { plate: string[]; rim: string[]; stone: [string, string] }[] = [
  {
    plate: ['#F0A468', '#B5541A', '#6E2C0A'],
    rim: ['#FFE9D2', '#DE9A62', '#8A4A1E'],
    stone: ['#FFD2A8', '#B5541A'],
  },
  {
    plate: ['#B9C8D8', '#6A7F96', '#2F3F55'],
    rim: ['#FFFFFF', '#C4D0E0', '#73839C'],
    stone: ['#FFFFFF', '#7FA0C8'],
  },
  {
    plate: ['#FFD24A', '#EE9414', '#A84A08'],
    rim: ['#FFF9D6', '#FBCB3C', '#B96A14'],
    stone: ['#FFF3B0', '#E0761A'],
  },
  {
    plate: ['#5FD0FF', '#2474F0', '#3A1496'],
    rim: ['#FFFFFF', '#9FE4FF', '#3F8CE0'],
    stone: ['#E4FBFF', '#2FA8F0'],
  },
  {
    plate: ['#FF9A2E', '#F51F62', '#5414D6'],
    rim: ['#FFF6CF', '#FFC63C', '#E0501E'],
    stone: ['#FFFFFF', '#FF5FA8'],
  },
];

const PLATE = 'M34 12H150L176 44L150 76H34L8 44z';
/**
 * Centred on x = 0, so placing it at 92 puts it over the middle of the plate, which runs from 8 to
 * 176.
 */
const CROWN = 'M-15 8L-19 -8L-8 -1L0 -13L8 -1L19 -8L15 8z';

function badge(level: number): string {
  // Level 7 gives metal 1 and step 2; level 20 gives metal 4 and step 3. Level 21 would give metal
  // 5, which has no entry, and the next line would throw.
  const [metal, step] = [Math.floor((level - 1) / 4), (level - 1) % 4];
  const { plate, rim, stone } = METALS[metal]!;
  // The first metal has no studs. In the others they grow with the step, from 0.24 to 0.36.
  const studs = (x: number) => (metal > 0 ? at(x, 44, gem(0, 0, 0.24 + 0.04 * step, ...stone)) : '');
  // Glints also count the step: none at level 1, three at level 4, then one to four within each
  // later metal. The position lists hold four places, which is the most that is asked for.
  return svg(
    184,
    88,
    shaded(rim, (edge) =>
      shaded(
        plate,
        (fill) => path(PLATE, fill, `stroke="${edge}" stroke-width="7" stroke-linejoin="round"`),
        [0, 0, 0.7, 1],
      ),
    ) +
      shaded(['#FFFFFF/.6', '#FFFFFF/.04'], (fill) => path('M37 17H147L162 36Q92 46 22 36z', fill)) +
      line('M40 70H144', '#FFFFFF', 2, 'opacity=".4"') +
      studs(23) +
      studs(161) +
      word(`LV ${level}`, 92, 45, 34, 108) +
      (level === 20
        ? at(
            92,
            11,
            shaded(rim, (fill) => path(CROWN, fill, 'stroke="#5a1408" stroke-width="2"')),
          )
        : '') +
      times(metal ? step + 1 : step, (i) => glint([148, 38, 120, 66][i]!, [16, 72, 73, 14][i]!, 10 - i)).join(
        '',
      ),
  );
}

export async function roomLevels(): Promise<void> {
  for (let level = 1; level <= 20; level++)
    await save(`sandbox/cdn/files/room-levels/badge_l${level}.webp`, badge(level), { quality: 84 });
}
