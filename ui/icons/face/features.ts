/** Eyes, brows, nose, mouth, beard and what is worn on the face. */
import { mix, type Tone } from './palette';

const INK = '#2b1830';
/**
 * Separate from the helper of the same name in clothes.ts: a change to caps or joins here leaves
 * the garments as they are.
 */
const line = (d: string, color: string, width: number, opacity = 1) =>
  `<path d="${d}" fill="none" stroke="${color}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round" opacity="${opacity}"/>`;
/** The same drawing on both sides of the face. */
const both = (body: string) => `${body}<g transform="matrix(-1 0 0 1 200 0)">${body}</g>`;

/**
 * `both` mirrors with x becoming 200 - x, so a shape at 84 appears again at 116. Irises and
 * highlights are placed by absolute x instead, because a mirrored highlight would fall on opposite
 * sides of the two eyes and the light would seem to come from two directions.
 */
export const eyes: Record<string, (iris: string, lashes: boolean) => string> = {
  // Whites and lids go down first, then the irises over them. The highlight sits 2 to the right of
  // either pupil, at 87 and 117; mirroring would have put the second at 113.
  circle: (iris, lashes) =>
    both(
      `<ellipse cx="84" cy="93.5" rx="8.2" ry="6.8" fill="#fff"/>${line('M75 92C77 84.5 91 84.5 93 92', INK, 2.6)}${lashes ? line('M76 88l-4-3M79 85l-2.5-4', INK, 2) : ''}`,
    ) +
    [85, 115]
      .map(
        (x) =>
          `<circle cx="${x}" cy="93" r="5.6" fill="${iris}"/><circle cx="${x}" cy="93" r="3" fill="#160a1c"/><circle cx="${x + 2}" cy="91.3" r="1.7" fill="#fff"/>`,
      )
      .join(''),
  // The eye is one dark ellipse, so the iris colour goes unused. The ellipses are centred on 84
  // and 116, and the list holds highlight positions 1.6 to the right of them; the small second
  // glint is 3 to the left of that, at 82.6 and 114.6.
  oval: (_iris, lashes) =>
    both(
      `<ellipse cx="84" cy="93" rx="4.8" ry="6.5" fill="${INK}"/>${lashes ? line('M80 88.5l-5.5-3M79.5 91.5l-5-.5', INK, 2) : ''}`,
    ) +
    [85.6, 117.6]
      .map(
        (x) =>
          `<circle cx="${x}" cy="90.5" r="1.9" fill="#fff"/><circle cx="${x - 3}" cy="95.5" r="1" fill="#fff" opacity=".7"/>`,
      )
      .join(''),
  // A closed eye: just the lid arc, with no white or iris, so the iris colour has no effect.
  smile: (_iris, lashes) =>
    both(line('M76.5 95C79 87.5 89 87.5 91.5 95', INK, 3.2) + (lashes ? line('M77 92.5l-4-2', INK, 2) : '')),
  // Drawn in three passes, white, iris, lid, which is why `both` is called twice. The iris reaches
  // up to y 88.3 and the lid stroke must come after it to cover that top edge. With lashes the lid
  // path runs on to (70.5, 90.5) and gets thicker, instead of gaining separate strokes.
  almond: (iris, lashes) =>
    both(`<path d="M74.5 94C78 86 90 86 93.5 94C88 99.5 80 99.5 74.5 94z" fill="#fff"/>`) +
    [84.5, 115.5]
      .map(
        (x) =>
          `<circle cx="${x}" cy="93" r="4.7" fill="${iris}"/><circle cx="${x}" cy="93" r="2.5" fill="#160a1c"/><circle cx="${x + 1.8}" cy="91.2" r="1.5" fill="#fff"/>`,
      )
      .join('') +
    both(
      line(
        lashes ? 'M93.5 93.5C90 85.5 78 85.5 74.5 93.5L70.5 90.5' : 'M93.5 93.5C90 85.5 78 85.5 74.5 93.5',
        INK,
        lashes ? 2.9 : 2.4,
      ),
    ),
  // The two sides differ, so nothing is mirrored. The open eye repeats the numbers of `circle` for
  // its left eye, and a change there has to be made here as well. The closed eye shares one `line`
  // call with the open lid.
  wink: (iris, lashes) =>
    `<ellipse cx="84" cy="93.5" rx="8.2" ry="6.8" fill="#fff"/><circle cx="85" cy="93" r="5.6" fill="${iris}"/><circle cx="85" cy="93" r="3" fill="#160a1c"/><circle cx="87" cy="91.3" r="1.7" fill="#fff"/>` +
    line('M75 92C77 84.5 91 84.5 93 92M108.5 94C111 98 121 98 123.5 93', INK, 2.8) +
    (lashes ? line('M76 88l-4-3M123 94l4-2', INK, 2) : ''),
};

/**
 * Only the left brow is written, from its outer end inwards; `both` supplies the other. The styles
 * differ in arch and stroke width, from 2.4 for `upWoman` to 5 for `bold`.
 */
export const brows: Record<string, (color: string) => string> = {
  up: (c) => both(line('M74.5 80.5C79 76 87 76 92 79.5', c, 3.8)),
  upWoman: (c) => both(line('M73.5 81C78 75 86 74.5 92 78.5', c, 2.4)),
  bold: (c) => both(line('M73.5 80C79 75.5 87 76.5 92.5 80.5', c, 5)),
  flat: (c) => both(line('M75 79C80 77.5 87 77.5 92 79', c, 3.4)),
};

/**
 * `short` and `long` are strokes in the dark skin tone, while `round` is a filled shape tinted 22%
 * towards a red. A base of #f0c0a0 gives #eca894, so the nose stays close to the skin it lies on.
 */
export const noses: Record<string, (skin: Tone) => string> = {
  short: (s) => line('M96.5 106.5C98.5 109 102 109 104 106.5', s.dark, 2.6),
  long: (s) => line('M101 92C103 98 106 103 105 106.5C103.5 109.5 99 109.5 96.5 108', s.dark, 2.5),
  round: (s) =>
    `<ellipse cx="100" cy="105" rx="6" ry="4.6" fill="${mix(s.base, '#e0556a', 0.22)}"/><ellipse cx="98.5" cy="103.5" rx="2" ry="1.2" fill="#fff" opacity=".35"/>`,
};

/**
 * `lips` is the colour of the mouth line or shape; `laugh` ignores it and uses fixed colours,
 * stacking the dark mouth first, then teeth, then tongue.
 */
export const mouths: Record<string, (lips: string) => string> = {
  laugh: () =>
    '<path d="M86 114.5C92 116.5 108 116.5 114 114.5C114 125 107 129 100 129C93 129 86 125 86 114.5z" fill="#6b1730"/><path d="M87.5 115C93 116.7 107 116.7 112.5 115C112.3 117.5 111.5 119 110.5 119.5H89.5C88.5 119 87.7 117.5 87.5 115z" fill="#fff"/><path d="M93 126.5C95 123 105 123 107 126.5C105 128.5 102.5 129 100 129C97.5 129 95 128.5 93 126.5z" fill="#f0667c"/>',
  smile: (lips) => line('M88 115.5C93 122 107 122 112 115.5', lips, 3),
  peace: (lips) => line('M92 118C97 120.5 103 120.5 108 118', lips, 3),
  // The parting line is the lip colour moved 45% towards a dark red, so it stays visible on any
  // lighter lipstick without needing a second argument.
  lips: (lips) =>
    `<path d="M88.5 117C93 113.5 97 113 100 115C103 113 107 113.5 111.5 117C108 124 104 125.5 100 125.5C96 125.5 92 124 88.5 117z" fill="${lips}"/>${line('M89.5 117.3C95 119.3 105 119.3 110.5 117.3', mix(lips, '#3a0a20', 0.45), 1.4)}<path d="M96 122.5C98.5 123.5 101.5 123.5 104 122.5" stroke="#fff" stroke-width="1.5" opacity=".45" fill="none" stroke-linecap="round"/>`,
  // The outline is written twice because `line` sets no fill: the first path gives the white of
  // the teeth, the second the lip-coloured edge. Keep the two strings equal.
  grin: (lips) =>
    `<path d="M87 114C94 117 106 117 113 114C112 123 106 125.5 100 125.5C94 125.5 88 123 87 114z" fill="#fff"/>${line('M87 114C94 117 106 117 113 114C112 123 106 125.5 100 125.5C94 125.5 88 123 87 114z', lips, 2.2)}`,
};

/**
 * Left open on purpose of reuse: it goes from (67, 96) round the chin at y 141 to (133, 96) with
 * no closing `z`. A user must append an upper edge that leads back to the start, as `stubble` and
 * `short` do.
 */
const JAW =
  'M67 96C68 108 70 120 77 128C84 137 92 141 100 141C108 141 116 137 123 128C130 120 132 108 133 96';
export const beards: Record<string, (hair: Tone) => string> = {
  none: () => '',
  // No opening is cut for the mouth; at an opacity of .22 whatever lies underneath still shows
  // through.
  stubble: (h) =>
    `<path d="${JAW}C130 106 122 108 113 107C106 106 94 106 87 107C78 108 70 106 67 96z" fill="${h.base}" opacity=".22"/>`,
  moustache: (h) =>
    `<path d="M100 110C94 107 86 110 81.5 115.5C88 117.5 95 117 100 114C105 117 112 117.5 118.5 115.5C114 110 106 107 100 110z" fill="${h.base}"/>`,
  goatee: (h) =>
    `<path d="M88 126C92 130 108 130 112 126C114 136 107 144 100 144C93 144 86 136 88 126z" fill="${h.base}"/><path d="M100 110C94 108 88 110 85 114C90 115 96 115 100 113.5C104 115 110 115 115 114C112 110 106 108 100 110z" fill="${h.base}"/>`,
  // The second subpath, x 86 to 114 and y about 114 to 127, is cut out by `evenodd` so that the
  // beard leaves the mouth free. `full` carries the same cut-out, so a mouth that grows needs both
  // changed.
  short: (h) =>
    `<path fill-rule="evenodd" d="${JAW}C130 104 124 110 116 110C110 107 104 108 100 110C96 108 90 107 84 110C76 110 70 104 67 96zM86 114.5C90 113.5 110 113.5 114 114.5C114 124 107 127 100 127C93 127 86 124 86 114.5z" fill="${h.base}"/>`,
  // Uses its own outline rather than JAW, as it is wider and hangs down to y 158 instead of 141.
  // The light strands come in mirrored pairs on top.
  full: (h) =>
    `<path fill-rule="evenodd" d="M66 92C66 110 66 126 73 138C82 154 92 158 100 158C108 158 118 154 127 138C134 126 134 110 134 92C131 104 124 110 116 110C110 107 104 108 100 110C96 108 90 107 84 110C76 110 69 104 66 92zM86 114.5C90 113.5 110 113.5 114 114.5C114 124 107 127 100 127C93 127 86 124 86 114.5z" fill="${h.base}"/>${line('M88 136C90 144 94 150 98 153M112 136C110 144 106 150 102 153M78 124C80 132 84 140 88 145M122 124C120 132 116 140 112 145', h.light, 1.8, 0.45)}`,
};

/**
 * The lenses of `round` and `square` are nearly transparent, so eyes beneath them remain visible;
 * `sun` fills them with the solid colour. Bridges start where the lenses end: for `round`, 83.5 +
 * 12.5 = 96 and 116.5 - 12.5 = 104.
 */
export const glasses: Record<string, (color: string) => string> = {
  none: () => '',
  round: (c) =>
    `<g fill="#fff" fill-opacity=".16" stroke="${c}" stroke-width="3"><circle cx="83.5" cy="93" r="12.5"/><circle cx="116.5" cy="93" r="12.5"/></g>${line('M96 91.5C98 89.5 102 89.5 104 91.5M71 91L66 89M129 91L134 89', c, 3)}`,
  square: (c) =>
    `<g fill="#fff" fill-opacity=".14" stroke="${c}" stroke-width="3.6"><rect x="70" y="83.5" width="26.5" height="20" rx="6"/><rect x="103.5" y="83.5" width="26.5" height="20" rx="6"/></g>${line('M96.5 90C98.5 88.5 101.5 88.5 103.5 90M70 89L66 88M130 89L134 88', c, 3.4)}`,
  sun: (c) =>
    `<path d="M68.5 86C76 83.5 92 83.5 97 86C98 96 94 104 83.5 104C73 104 69 96 68.5 86zM131.5 86C124 83.5 108 83.5 103 86C102 96 106 104 116.5 104C127 104 131 96 131.5 86z" fill="${c}"/>${line('M96.5 88C98.5 86.5 101.5 86.5 103.5 88M69 87L65.5 86M131 87L134.5 86', c, 3)}${line('M74 90L80 98M108 90L114 98', '#fff', 3, 0.35)}`,
};

/**
 * `x` and `y` are the centre of the stud, and the rest hangs from it: at (66, 106) the bell ends
 * at y 117 and the beads sit at 119.5 and 120.5. A bead is a line of length .01 whose round caps
 * turn it into a dot 2.6 across.
 */
const dropEarring = (x: number, y: number) =>
  `<circle cx="${x}" cy="${y}" r="2.6" fill="#FFE08A"/><path d="M${x - 5} ${y + 11}C${x - 5} ${y + 4} ${x + 5} ${y + 4} ${x + 5} ${y + 11}z" fill="#F5B82E"/><path d="M${x - 4} ${y + 13.5}h.01M${x} ${y + 14.5}h.01M${x + 4} ${y + 13.5}h.01" stroke="#FFE08A" stroke-width="2.6" stroke-linecap="round"/>`;
/** Jewels and other small things on the head. `CartoonFace.jewels` may name several. */
export const jewels: Record<string, (color: string) => string> = {
  bindi: (c) => `<circle cx="100" cy="73.5" r="3.2" fill="${c}"/>`,
  jhumka: () => dropEarring(66, 106) + dropEarring(134, 106),
  hoops: () =>
    '<g fill="none" stroke="#F5B82E" stroke-width="2.6"><circle cx="65.5" cy="113" r="7"/><circle cx="134.5" cy="113" r="7"/></g>',
  studs: () =>
    '<circle cx="66" cy="105" r="2.6" fill="#fff"/><circle cx="134" cy="105" r="2.6" fill="#fff"/>',
  nosepin: () => '<circle cx="106.5" cy="105" r="1.7" fill="#FFE08A"/>',
  // The pendant is painted after the chain and its top, at about y 61, covers the chain's end at
  // 62.
  tikka: () =>
    '<path d="M100 40V62" stroke="#F5B82E" stroke-width="2" stroke-dasharray="2.5 1.5"/><circle cx="100" cy="65.5" r="4.6" fill="#F5B82E"/><circle cx="100" cy="65.5" r="2.2" fill="#E23B5A"/>',
  // Five petals at steps of 72 degrees make the full 360. A petal is drawn 7 above the origin and
  // turned about it, so the group's translate alone decides where the flower sits. The centre has
  // no cx or cy because both default to 0.
  flower: (c) =>
    `<g transform="translate(134 62)"><g fill="${c}">${[0, 72, 144, 216, 288].map((a) => `<ellipse cx="0" cy="-7" rx="5" ry="6.5" transform="rotate(${a})"/>`).join('')}</g><circle r="3.8" fill="#FFE08A"/></g>`,
  // The ends of the band, at (58, 96) and (142, 96), lie inside the ear cups, which are painted
  // later and hide them.
  headphones: (c) =>
    `<path d="M58 96C50 44 74 22 100 22C126 22 150 44 142 96" fill="none" stroke="${c}" stroke-width="7" stroke-linecap="round"/><path d="M66 44C74 32 86 27 98 26" fill="none" stroke="#fff" stroke-width="2" stroke-linecap="round" opacity=".5"/><rect x="50" y="82" width="17" height="30" rx="8" fill="${c}"/><rect x="133" y="82" width="17" height="30" rx="8" fill="${c}"/><rect x="53" y="87" width="4" height="16" rx="2" fill="#fff" opacity=".4"/><rect x="136" y="87" width="4" height="16" rx="2" fill="#fff" opacity=".4"/>`,
};
