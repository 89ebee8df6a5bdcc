/** The plates of VIP and SVIP levels with their letters. */
import { glint, n, save, svg, times } from './draw';
import { emblems, gem } from './emblems';
import { at, circle, path, shaded } from './scenery';

/** Letters as strokes on a grid 14 high: width, then the line. */
const LETTERS: Record<string, [number, string]> = {
  S: [
    9,
    'M8.5 2.7C7.6 1 6.3 0 4.6 0C2.4 0 .8 1.5 .8 3.5C.8 8 8.8 6 8.8 10.5C8.8 12.6 7 14 4.7 14C2.6 14 1.2 13 .4 11.2',
  ],
  L: [8, 'M.6 0V14H8'],
  V: [10, 'M.3 0L5 14L9.7 0'],
  I: [0, 'M0 0V14'],
  D: [9, 'M.6 0H4C7.4 0 9 2.6 9 7S7.4 14 4 14H.6z'],
  P: [9, 'M.5 14V0H5C8 0 9 2 9 4.2C9 6.6 7.6 8.4 5 8.4H.5'],
  '0': [9, 'M4.6 0C8 0 9 3 9 7S8 14 4.6 14S.2 11 .2 7S1.2 0 4.6 0z'],
  '1': [4, 'M.5 2.6L4 0V14'],
  '2': [9, 'M.6 3.6C.8 1.3 2.5 0 4.7 0C7.1 0 8.7 1.5 8.7 3.7C8.7 7 3 9.5 .5 14H9'],
  '3': [
    9,
    'M.8 1.8C1.8 .6 3.2 0 4.6 0C7 0 8.5 1.4 8.5 3.4C8.5 5.4 7 6.6 4.5 6.6C7.3 6.6 9 8 9 10.2C9 12.6 7.2 14 4.6 14C2.8 14 1.2 13.2 .3 11.6',
  ],
  '4': [9, 'M6.8 14V0L.3 10H9.3'],
  '5': [
    9,
    'M8.3 0H1.6L1 6.3C2 5.5 3.3 5.2 4.5 5.2C7.2 5.2 9 6.9 9 9.5C9 12.2 7.2 14 4.5 14C2.7 14 1.2 13.2 .3 11.8',
  ],
  '6': [9, 'M7.8 1C4 0 .5 4 .5 9.2C.5 12.2 2.3 14 4.8 14S9 12.2 9 9.7S7.3 5.6 4.9 5.6C2.6 5.6 .7 7 .5 9.2'],
  '7': [9, 'M.3 0H9L3.6 14'],
  '8': [
    9,
    'M4.6 6.5C2.6 6.5 1.2 5.2 1.2 3.3S2.6 0 4.6 0S8 1.4 8 3.3S6.6 6.5 4.6 6.5zC2.2 6.5 .4 8 .4 10.3S2.2 14 4.6 14S8.8 12.5 8.8 10.3S7 6.5 4.6 6.5z',
  ],
  '9': [
    9,
    'M1.4 13C5.2 14 8.7 10 8.7 4.8C8.7 1.8 6.9 0 4.4 0S.2 1.8 .2 4.3S1.9 8.4 4.3 8.4C6.6 8.4 8.5 7 8.7 4.8',
  ],
};

/**
 * A slightly slanted word, centred on `x`. It is `height` tall, or smaller if it would be wider than `room`.
 */
export function word(text: string, x: number, y: number, height: number, room: number, ink = '#fff'): string {
  let [end, body] = [0, ''];
  for (const letter of text) {
    // A character without an entry, such as the space in "VIP 1", draws nothing but still takes up
    // a width of 2.
    const [width, line] = LETTERS[letter] ?? [2, ''];
    if (line) body += `<path d="${line}" transform="translate(${end} 0)"/>`;
    // The 4.6 is the gap after a letter. The last letter gets one too, so the real width is end -
    // 4.6. For "VIP 1" the end runs 14.6, 19.2, 32.8, 39.4 and 48, which makes the word 43.4 wide.
    end += width + 4.6;
  }
  // The smaller scale wins. On a plate, with height 30 and room 112, "VIP 1" gets 30 / 14 = 2.14
  // from its height, while "SVIP 11", 65.6 wide, is held to 112 / 65.6 = 1.71 and comes out about
  // 24 high.
  const scale = Math.min(height / 14, room / (end - 4.6));
  const open = `<g transform="translate(${n(x - ((end - 4.6) * scale) / 2)} ${n(y - scale * 7)}) scale(${n(scale)}) skewX(-8)" fill="none" stroke-linecap="round" stroke-linejoin="round"`;
  // The same strokes are laid down twice, first wide and dark, then narrow in the ink colour,
  // which leaves a dark edge of 1.55 grid units. The dark word is finished before the bright one
  // starts, so the edge of one letter can't cut into its neighbour.
  return `${open} stroke="#2a0a2e" stroke-width="6.4">${body}</g>${open} stroke="${ink}" stroke-width="3.3">${body}</g>`;
}

const GOLD = ['#FFF4C9', '#F7C033', '#C9701A'];
const SILVER = ['#FFFFFF', '#C4CEE6', '#7886AC'];

/**
 * A rim needs three colours, because the plate puts its stops at 0, .5 and 1. The glints go up to
 * 4, the number of places the plate has for them.
 */
type Rank = { plate: string[]; rim?: string[]; stone: [string, string]; wings?: boolean; glints?: number };

/** A plate 228 x 84: a stone to the left, the rank beside it. */
function plate(
  text: string,
  { plate: colors, rim = GOLD, stone, wings, glints = 0 }: Rank,
  mark?: string,
): string {
  const shape = 'M44 14H196Q220 14 220 42Q220 70 196 70H44z';
  // Three feathers, one below another, reaching left to x = 0. They are painted before the round
  // setting, which covers their roots.
  const feather = [0, 1, 2]
    .map((i) =>
      path(
        `M${34 - i * 3} ${22 + i * 13}C${18 - i * 2} ${10 + i * 13} ${6 + i} ${8 + i * 13} 0 ${10 + i * 15}C${6} ${24 + i * 14} 18 ${34 + i * 12} 36 ${36 + i * 12}z`,
        'url(#rim)',
      ),
    )
    .join('');
  // The setting hides the square left end of the plate, which starts at the setting's centre, x =
  // 44. The word is centred on 150 with a room of 112, so it keeps to about 94 to 206, clear of
  // the setting that ends at 82. A mark takes the place of the gem.
  return svg(
    228,
    84,
    `<defs><linearGradient id="rim" x1="0" y1="0" x2=".4" y2="1">${rim.map((c, i) => `<stop offset="${i / 2}" stop-color="${c}"/>`).join('')}</linearGradient></defs>` +
      shaded(colors, (f) => path(shape, f, 'stroke="url(#rim)" stroke-width="5"'), [0, 0, 1, 0.3]) +
      path('M66 19H194Q210 19 213 36Q160 28 66 36z', '#fff', 'opacity=".26"') +
      (wings ? feather : '') +
      circle(44, 42, 38, 'url(#rim)') +
      shaded([colors[0]!, colors[colors.length - 1]!], (f) => circle(44, 42, 31, f)) +
      (mark ? at(44, 42, mark, 0.29) : gem(44, 41, 0.66, ...stone)) +
      word(text, 150, 42, 30, 112) +
      times(glints, (i) => glint([206, 92, 176, 22][i]!, [18, 68, 70, 14][i]!, 9 - i, '#fff')).join(''),
  );
}

/**
 * The position in the list is the level minus one. Index 10 and beyond would share the one file
 * name of level 11, so a twelfth rank needs a name of its own in the loop below.
 */
const SVIP: Rank[] = [
  { plate: ['#C98A5A', '#7A4426'], rim: SILVER, stone: ['#FFC28A', '#A8582A'] },
  { plate: ['#8FA0C2', '#4A5A80'], rim: SILVER, stone: ['#CFE0FF', '#5A78B8'] },
  { plate: ['#3FC98A', '#0F7A56'], rim: SILVER, stone: ['#8FF0C0', '#128A5A'] },
  { plate: ['#2FC4D0', '#0E6A8C'], stone: ['#9CF0F5', '#128A9C'], glints: 1 },
  { plate: ['#4F8CFF', '#1F3FB8'], stone: ['#9CC4FF', '#1F4FC9'], glints: 1 },
  { plate: ['#7F6AFF', '#3A22B0'], stone: ['#C2B5FF', '#4A2AD0'], glints: 2 },
  { plate: ['#B35AF5', '#6A169C'], stone: ['#E6B5FF', '#8A1FC9'], wings: true, glints: 2 },
  { plate: ['#FF5FA8', '#B0125F'], stone: ['#FFC2DE', '#D91F78'], wings: true, glints: 2 },
  { plate: ['#FF6A3D', '#B0102E'], stone: ['#FFD08A', '#E0421F'], wings: true, glints: 3 },
  { plate: ['#3A2A5C', '#0F0720'], stone: ['#FFE07A', '#D98A1E'], wings: true, glints: 3 },
  { plate: ['#FF5FA8', '#8C5AFF', '#2FC8F0'], stone: ['#FFFFFF', '#8FB8FF'], wings: true, glints: 4 },
];

const VIP: [Rank, string][] = [
  [{ plate: ['#6FA8D9', '#2F5B8C'], rim: SILVER, stone: ['#fff', '#fff'] }, 'star'],
  [{ plate: ['#3FB88A', '#12694C'], rim: SILVER, stone: ['#fff', '#fff'] }, 'star'],
  [{ plate: ['#5F7BF0', '#2A2F9C'], stone: ['#fff', '#fff'], glints: 1 }, 'family'],
  [{ plate: ['#A85AE8', '#5A1690'], stone: ['#fff', '#fff'], glints: 1 }, 'family'],
  [{ plate: ['#F0506E', '#8C0F3A'], stone: ['#fff', '#fff'], wings: true, glints: 2 }, 'crown'],
  [{ plate: ['#F2A62B', '#A84A0F'], stone: ['#fff', '#fff'], wings: true, glints: 3 }, 'crown'],
];

export async function badges() {
  for (const [i, rank] of SVIP.entries()) {
    await save(
      i < 10 ? `assets/svip/svip${i + 1}_label.png` : 'assets/svip/svip11_tag.webp',
      plate(`SVIP ${i + 1}`, rank),
      { colors: 200, quality: 86 },
    );
  }
  for (const [i, [rank, mark]] of VIP.entries()) {
    await save(`assets/vip/vip_medal_vip${i + 1}.png`, plate(`VIP ${i + 1}`, rank, emblems[mark]), {
      colors: 200,
    });
  }
}
