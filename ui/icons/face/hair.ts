/** Hair in two layers, behind and in front of the head. The face spans 67-133 by 46-135 on a grid of 200. */
import { mix, type Tone } from './palette';

/**
 * `back` is left out by styles that show nothing behind the head, so code that joins the layers
 * must allow for undefined.
 */
type Layers = { back?: string; front: string };

/**
 * With the default fill rule and no cut-outs, several subpaths in `d` are simply separate locks of
 * one colour.
 */
const fill = (d: string, color: string) => `<path d="${d}" fill="${color}"/>`;
const strands = (d: string, color: string, width = 2, opacity = 0.55) =>
  `<path d="${d}" fill="none" stroke="${color}" stroke-width="${width}" stroke-linecap="round" opacity="${opacity}"/>`;
/**
 * A point is [x, y, radius]. Overlapping circles of one opaque colour merge into a single outline
 * without seams. The type does not enforce three numbers, so a point without a radius would write
 * "undefined" into the markup.
 */
const curls = (points: number[][], color: string) =>
  `<g fill="${color}">${points.map(([x, y, r]) => `<circle cx="${x}" cy="${y}" r="${r}"/>`).join('')}</g>`;

/**
 * Front shapes shared by several styles, so an edit here reaches beyond one. This one parts in the
 * middle: the inner edge climbs to (103, 46) and falls on both sides. It serves `womanLong` and
 * `lowBun`.
 */
const CURTAINS =
  'M103 37C76 33 58 54 62 100C66 108 68 104 68 98C69 80 84 66 103 46C118 62 131 78 132 98C132 104 134 108 138 100C142 54 128 35 103 37z';
/**
 * Hair combed back from the forehead, with the hairline at y 55; used by `flow`, `bun` and
 * `ponytail`.
 */
const SWEPT = 'M63 90C58 54 78 35 101 35C124 35 142 54 137 90C134 74 122 60 104 55C84 57 68 70 63 90z';
/**
 * The parting is off centre, at (112, 50). `bob`, `braid` and `wavy` build on it and add their own
 * side locks.
 */
const SIDE_PART =
  'M62 98C56 56 74 33 104 34C134 35 144 62 138 98C134 106 132 102 132 94C128 78 118 64 112 50C104 66 82 70 71 82C68 88 68 96 67 102C66 106 63 104 62 98z';

export const hairStyles: Record<string, (hair: Tone) => Layers> = {
  normal: (h) => ({
    front:
      fill(
        'M63 92C57 58 72 34 102 34C131 34 143 56 137 92L132 84C132 74 129 67 124 63C110 67 93 65 82 57C78 64 70 70 69 82L67 93z',
        h.base,
      ) + strands('M84 54C96 62 112 62 124 59M78 50C82 44 92 40 102 40', h.light),
  }),
  thick: (h) => ({
    front:
      fill(
        'M63 92C54 64 58 44 74 38C80 22 112 16 130 28C148 36 145 66 137 92L132 82C132 70 128 62 121 58C106 62 90 59 83 50C80 62 70 67 69 80L67 93z',
        h.base,
      ) +
      strands('M83 47C92 54 110 55 122 50M86 36C96 28 112 27 124 35M76 48C74 52 72 58 70 64', h.light, 2.2),
  }),
  // The sides use the hair colour at .55 opacity, so they look shaved; the solid crest must follow
  // them to stay at full strength.
  mohawk: (h) => ({
    front:
      `<path d="M65 88C62 60 76 44 100 44C124 44 138 60 135 88L131 78C128 66 116 58 100 58C84 58 72 66 69 78z" fill="${h.base}" opacity=".55"/>` +
      fill(
        'M82 62C76 46 78 26 88 16L92 24L98 10L104 22L111 13L113 24C122 34 123 48 118 62C110 54 90 54 82 62z',
        h.base,
      ) +
      strands('M92 54C90 42 92 32 96 24M106 54C109 44 108 34 105 28', h.light),
  }),
  // A 12% share of a muted brown softens the colour, as scalp would through very short hair. Black
  // becomes #110d0c.
  buzz: (h) => ({
    front: fill(
      'M65 88C61 57 76 40 100 40C124 40 139 57 135 88L131 80C130 68 124 61 116 59C106 57 94 57 84 59C76 61 70 68 69 80z',
      mix(h.base, '#8a6a60', 0.12),
    ),
  }),
  curlyTop: (h) => {
    // The first nine curls run over the head from temple to temple, largest at the top; the last
    // five fill the space inside, down to the hairline.
    const ring = [
      [68, 74, 9],
      [66, 62, 11],
      [72, 50, 12],
      [83, 40, 13],
      [97, 35, 14],
      [112, 37, 13],
      [125, 46, 12],
      [132, 58, 11],
      [133, 72, 8],
      [84, 54, 11],
      [98, 50, 12],
      [113, 53, 11],
      [122, 60, 8],
      [76, 62, 8],
    ];
    return {
      front:
        curls(ring, h.base) +
        strands(
          'M80 40a7 7 0 0 1 8-5M98 32a8 8 0 0 1 9 2M118 42a7 7 0 0 1 6 6M94 50a6 6 0 0 1 8-2',
          h.light,
          2.2,
        ),
    };
  },
  // The back layer uses `dark` so that it recedes behind the front locks, which are `base`. The
  // other long styles follow the same scheme.
  flow: (h) => ({
    back: fill(
      'M60 76C50 44 76 28 100 28C126 28 150 44 140 76C142 106 148 128 142 146C120 154 80 154 58 146C52 128 58 106 60 76z',
      h.dark,
    ),
    front:
      fill(SWEPT, h.base) +
      fill(
        'M63 84C58 104 58 124 62 140C54 138 54 110 58 88zM137 84C142 104 142 124 138 140C146 138 146 110 142 88z',
        h.base,
      ) +
      strands('M72 62C82 48 94 44 104 45M112 46C122 50 130 58 133 68', h.light),
  }),
  womanLong: (h) => ({
    back: fill(
      'M60 82C50 44 74 27 101 27C128 27 150 44 141 82C144 118 152 148 148 176C122 188 78 188 52 176C48 148 57 118 60 82z',
      h.dark,
    ),
    front:
      fill(CURTAINS, h.base) +
      fill(
        'M62 94C56 120 52 148 56 176C66 180 70 172 68 160C64 140 66 116 68 102zM138 94C144 120 148 148 144 176C134 180 130 172 132 160C136 140 134 116 132 102z',
        h.base,
      ) +
      strands(
        'M96 42C80 48 69 62 66 84M110 42C124 50 132 64 134 84M60 120C57 136 58 150 60 164M140 120C143 136 142 150 140 164',
        h.light,
      ),
  }),
  // The fringe and both side pieces are one outline here, so this style needs none of the shared
  // front shapes.
  womanShort: (h) => ({
    back: fill(
      'M58 84C50 42 76 27 100 27C126 27 150 42 142 84C146 104 146 124 140 136C122 142 78 142 60 136C54 124 54 104 58 84z',
      h.dark,
    ),
    front:
      fill(
        'M62 92C56 54 76 33 101 33C126 33 144 54 138 92C142 110 142 126 138 136C130 134 130 112 132 96C132 84 130 76 126 70C108 76 90 75 75 69C70 76 68 84 68 96C70 112 70 134 62 136C58 126 58 110 62 92z',
        h.base,
      ) + strands('M80 62C96 67 110 67 122 63M76 50C84 42 96 39 108 41', h.light),
  }),
  bob: (h) => ({
    back: fill(
      'M58 84C50 42 76 27 100 27C126 27 150 42 142 84C148 110 146 132 136 144C120 148 80 148 64 144C54 132 52 110 58 84z',
      h.dark,
    ),
    front:
      fill(SIDE_PART, h.base) +
      fill(
        'M62 92C56 110 54 130 64 144C72 142 70 120 68 100zM138 92C144 110 146 130 136 144C128 142 130 120 132 100z',
        h.base,
      ) +
      strands('M108 42C100 54 84 60 74 72M118 44C128 54 132 68 133 82', h.light),
  }),
  // The knot spans y 7 to 41 and the front hair begins at 35, so the overlap makes it seem
  // fastened behind the head. It uses `base` rather than `dark` because it stands in full view
  // above.
  bun: (h) => ({
    back: `<circle cx="101" cy="24" r="17" fill="${h.base}"/>${strands('M90 22C94 12 108 11 112 20M93 32C98 36 106 36 110 31', h.light)}`,
    front:
      fill(SWEPT, h.base) +
      fill(
        'M64 84C62 92 63 100 65 106C68 100 67 92 68 84zM136 84C138 92 137 100 135 106C132 100 133 92 132 84z',
        h.base,
      ) +
      strands('M70 66C78 52 90 45 100 43M130 66C124 54 114 46 106 43M84 58C90 50 98 46 101 44', h.light),
  }),
  // The knot covers x 114 to 150 while the face ends at 133, so only its outer part shows beside
  // the neck.
  lowBun: (h) => ({
    back: `<circle cx="132" cy="124" r="18" fill="${h.dark}"/>`,
    front: fill(CURTAINS, h.base) + strands('M96 42C80 48 69 62 66 84M110 42C124 50 132 64 134 84', h.light),
  }),
  // The plait belongs to the front layer, so it falls over the shoulder. Its six links go from
  // (139, 112) with rx 11 to (131.5, 177) with rx 7. They are 17 high but only 13 apart, so
  // neighbours overlap, and the alternating tilt and colour keep them distinct. The gold tie at y
  // 184 is placed for six links; another count would need it moved.
  braid: (h) => ({
    back: fill(
      'M60 82C50 44 74 27 101 27C128 27 150 44 141 82C144 100 142 116 138 124H62C58 112 58 96 60 82z',
      h.dark,
    ),
    front:
      fill(SIDE_PART, h.base) +
      [0, 1, 2, 3, 4, 5]
        .map(
          (i) =>
            `<ellipse cx="${139 - i * 1.5}" cy="${112 + i * 13}" rx="${11 - i * 0.8}" ry="8.5" fill="${i % 2 ? h.base : mix(h.base, h.light, 0.35)}" transform="rotate(${i % 2 ? 24 : -24} ${139 - i * 1.5} ${112 + i * 13})"/>`,
        )
        .join('') +
      `<path d="M124 184h14" stroke="#FFC93C" stroke-width="5" stroke-linecap="round"/>` +
      strands('M108 42C100 54 84 60 74 72M118 44C128 54 132 68 133 82', h.light),
  }),
  // The tail leaves the head at the upper right, and the ribbon is painted across that spot in the
  // front layer to hide the join. Its pink is fixed, whatever the hair colour.
  ponytail: (h) => ({
    back: fill(
      'M120 34C150 20 168 48 160 84C156 106 162 122 152 136C144 120 142 108 142 92C142 70 134 54 118 48z',
      h.dark,
    ),
    front:
      fill(SWEPT, h.base) +
      `<path d="M124 35l9 9" stroke="#FF5FA8" stroke-width="7" stroke-linecap="round"/>` +
      strands('M70 66C80 50 98 44 118 40M76 70C86 56 102 48 122 44', h.light),
  }),
  // The two locks mirror each other about x 100, 63 against 137 and 52 against 148, so a bend
  // changed on one side needs its partner changed too.
  wavy: (h) => ({
    back: fill(
      'M60 80C48 42 76 26 102 27C130 27 152 44 142 80C152 94 138 108 150 122C158 136 146 148 152 164C146 184 124 178 100 180C76 178 54 184 48 164C54 148 42 136 50 122C62 108 48 94 60 80z',
      h.dark,
    ),
    front:
      fill(SIDE_PART, h.base) +
      fill(
        'M63 92C52 104 62 114 54 128C48 142 58 150 54 166C66 172 72 156 67 142C64 128 72 116 68 98zM137 92C148 104 138 114 146 128C152 142 142 150 146 166C134 172 128 156 133 142C136 128 128 116 132 98z',
        h.base,
      ) +
      strands(
        'M108 42C100 54 84 60 74 72M118 44C128 54 132 68 133 82M61 118C56 128 60 138 59 150M139 118C144 128 140 138 141 150',
        h.light,
      ),
  }),
  curlyLong: (h) => {
    const outer: number[][] = [];
    // Seventeen curls on a circle of radius 44 about (100, 84). The angle goes from 0.86 to 2.14
    // times pi, and since y grows downwards this passes over the top: (60, 103) at i = 0, (100,
    // 40) at i = 8, (140, 103) at i = 16.
    for (let i = 0; i <= 16; i++) {
      const angle = Math.PI * (0.86 + (i / 16) * 1.28);
      outer.push([Math.round(100 + Math.cos(angle) * 44), Math.round(84 + Math.sin(angle) * 44), 14]);
    }
    // Mirrored pairs that carry the hair down past the jaw, with smaller curls at the ends.
    const falls = [
      [54, 112, 15],
      [146, 112, 15],
      [56, 130, 15],
      [144, 130, 15],
      [62, 144, 12],
      [138, 144, 12],
    ];
    const fringe = [
      [70, 74, 9],
      [73, 62, 10],
      [82, 53, 11],
      [94, 48, 12],
      [108, 48, 12],
      [119, 54, 11],
      [127, 63, 10],
      [131, 75, 8],
    ];
    // The large circle of radius 46 fills the gaps between the dark curls. In front the ring is
    // repeated with radius 11 instead of 14, which leaves a dark rim of 3 as shading. `slice(1,
    // -1)` drops the lowest curl on either side, so 15 of the 17 remain.
    return {
      back: curls([...outer, ...falls, [100, 70, 46]], h.dark),
      front:
        curls([...outer.map(([x, y]) => [x!, y!, 11]).slice(1, -1), ...fringe], h.base) +
        strands(
          'M70 46a8 8 0 0 1 9-6M92 36a8 8 0 0 1 10-1M120 44a8 8 0 0 1 8 6M58 74a7 7 0 0 1 3-8M140 72a7 7 0 0 0-3-8',
          h.light,
          2.2,
        ),
    };
  },
  // Only a soft shine on the scalp, so the hair tone is not used.
  bald: () => ({
    front:
      '<path d="M80 56C86 50 94 48 100 48" stroke="#fff" stroke-width="4" stroke-linecap="round" opacity=".3" fill="none"/>',
  }),
};
