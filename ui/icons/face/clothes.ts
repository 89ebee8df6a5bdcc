/** Headwear and tops. */
import { mix, type Tone } from './palette';

/**
 * `d` may hold several subpaths, so one call paints a whole set of strokes in one colour and
 * width. The fill is switched off because SVG would otherwise fill an open path as if it were
 * closed.
 */
const line = (d: string, color: string, width: number, opacity = 1) =>
  `<path d="${d}" fill="none" stroke="${color}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round" opacity="${opacity}"/>`;

/**
 * Builders return SVG fragments as strings, and the order of the pieces is the paint order: later
 * shapes cover earlier ones. `front` is required, so `none` gives an empty string, while `back`
 * may be undefined. A name that is not a key finds no builder at run time.
 */
export const hats: Record<string, (hat: Tone) => { back?: string; front: string; hidesHair: boolean }> = {
  none: () => ({ front: '', hidesHair: false }),
  // The brim spans y 54 to 72 and is painted after the dome, which ends at 64, so it hides the
  // dome's lower edge and the rib ends at 56. The brim is light, hence its own ribs use `base`.
  beanie: (h) => ({
    front: `<path d="M61 64C58 34 78 18 100 18C122 18 142 34 139 64z" fill="${h.base}"/>${line('M80 26C74 34 72 46 72 56M100 22V56M120 26C126 34 128 46 128 56', h.dark, 2.6, 0.6)}<rect x="57" y="54" width="86" height="18" rx="9" fill="${h.light}"/>${line('M70 58v10M82 58v10M94 58v10M106 58v10M118 58v10M130 58v10', h.base, 2.4, 0.7)}<circle cx="100" cy="16" r="8" fill="${h.light}"/>`,
    hidesHair: true,
  }),
  cap: (h) => ({
    front: `<path d="M62 66C58 36 78 22 100 22C122 22 142 36 138 66z" fill="${h.base}"/>${line('M100 22C94 34 92 50 92 62', h.dark, 2.2, 0.6)}<path d="M60 64C80 54 124 54 148 66C158 72 154 78 144 76C120 68 84 68 62 74C56 74 55 67 60 64z" fill="${h.dark}"/><circle cx="100" cy="22" r="4" fill="${h.light}"/>`,
    hidesHair: true,
  }),
  // The half-transparent light panel covers the left side only, which makes one wrap seem to lie
  // over the other. The knot comes last to cover the point where the folds meet; its colour is
  // `dark` moved a quarter of the way to black, so a channel of 128 becomes 96.
  turban: (h) => ({
    front:
      `<path d="M58 78C46 42 68 12 102 12C136 12 156 42 142 78C132 66 116 60 100 48C84 60 68 66 58 78z" fill="${h.base}"/>` +
      `<path d="M100 48C92 40 86 26 90 14C60 20 48 48 58 78C64 66 86 62 100 48z" fill="${h.light}" opacity=".55"/>` +
      line(
        'M97 45C82 54 66 56 56 66M94 38C80 46 66 46 56 54M91 28C80 36 70 36 62 42M103 45C118 54 134 56 144 66M106 38C122 46 134 46 145 54M108 28C122 36 132 36 139 42',
        h.dark,
        2.2,
        0.65,
      ) +
      `<path d="M100 48L88 60C94 57 97 56 100 56C103 56 106 57 112 60z" fill="${mix(h.dark, '#000000', 0.25)}"/>`,
    hidesHair: true,
  }),
  // The front outline runs up the outside and back along an inner edge, leaving the middle open,
  // so the hair can stay visible. The gold border retraces that inner edge in the opposite
  // direction with the same points; move one and the other must follow.
  dupatta: (h) => ({
    back: `<path d="M36 204C34 150 40 84 54 54C68 18 132 18 146 54C160 84 166 150 164 204z" fill="${h.dark}"/>`,
    front:
      `<path d="M34 204C30 150 38 84 54 52C70 16 130 16 146 52C162 84 170 150 166 204H126C144 172 146 122 140 88C134 58 118 42 100 42C82 42 66 58 60 88C54 122 56 172 74 204z" fill="${h.base}"/>` +
      line(
        'M74 204C56 172 54 122 60 88C66 58 82 42 100 42C118 42 134 58 140 88C146 122 144 172 126 204',
        '#FFC93C',
        3.6,
      ) +
      line(
        'M50 190C44 150 46 110 54 82M150 190C156 150 154 110 146 82M62 196C52 160 50 130 54 104',
        h.dark,
        2.4,
        0.55,
      ),
    hidesHair: false,
  }),
  // The second subpath is the opening for the face, about x 68 to 132 and y 56 to 137. `evenodd`
  // makes it a hole whichever way it is wound; without the rule the result would depend on the
  // direction of drawing.
  hijab: (h) => ({
    front:
      `<path fill-rule="evenodd" d="M44 204C44 172 54 160 56 132C50 72 64 22 100 22C136 22 150 72 144 132C146 160 156 172 156 204zM70 90C68 110 78 136 100 137C122 136 132 110 130 90C129 66 118 56 100 56C82 56 71 66 70 90z" fill="${h.base}"/>` +
      line(
        'M66 112C72 138 88 148 116 150C130 152 140 160 146 172M62 130C70 150 86 160 104 164M72 60C80 46 92 42 104 42',
        h.dark,
        2.6,
        0.6,
      ) +
      line('M64 66C70 42 84 32 98 31', h.light, 3, 0.6),
    hidesHair: true,
  }),
};

/**
 * Both outlines are symmetrical about x 100 and end at y 206, below the 200 grid. TORSO is 168
 * wide (16 to 184), SLIM 144 (28 to 172), and the neckline ends differ too: 80 and 120 against 82
 * and 118.
 */
const TORSO = 'M16 206C18 172 42 164 80 153C88 168 112 168 120 153C158 164 182 172 184 206z';
const SLIM = 'M28 206C30 176 50 166 82 155C88 170 112 170 118 155C150 166 170 176 172 206z';

/**
 * `slim` picks the outline, but `saree` and `top` ignore it and use SLIM. Those two also paint a
 * patch of `skin` over the cloth to form the neckline, so they need the same skin colour as the
 * face.
 */
export const shirts: Record<string, (cloth: Tone, slim: boolean, skin: string) => string> = {
  // The collar needs two versions because it sits one unit below the neckline ends: from (82, 156)
  // for SLIM, from (80, 154) for TORSO. The sleeve marks fit both.
  short: (c, slim) =>
    `<path d="${slim ? SLIM : TORSO}" fill="${c.base}"/>${line(slim ? 'M82 156C88 171 112 171 118 156' : 'M80 154C88 169 112 169 120 154', c.dark, 4)}${line('M50 206C52 196 54 190 58 184M150 206C148 196 146 190 142 184', c.dark, 2.6, 0.7)}`,
  hoody: (c, slim) =>
    `<path d="${slim ? SLIM : TORSO}" fill="${c.base}"/><path d="M64 164C62 148 76 144 84 146C84 166 116 166 116 146C124 144 138 148 136 164C126 180 112 184 100 184C88 184 74 180 64 164z" fill="${c.dark}"/><path d="M72 160C74 152 80 150 84 150C86 168 114 168 116 150C120 150 126 152 128 160C118 174 110 177 100 177C90 177 82 174 72 160z" fill="${c.light}"/>${line('M88 178V196M112 178V196', '#ffffff', 3, 0.9)}`,
  polo: (c, slim) =>
    `<path d="${slim ? SLIM : TORSO}" fill="${c.base}"/><path d="M80 150L100 172L86 186C78 178 74 166 74 156zM120 150L100 172L114 186C122 178 126 166 126 156z" fill="${c.light}"/>${line('M100 173V206', c.dark, 2.4)}<circle cx="100" cy="186" r="2" fill="#fff"/><circle cx="100" cy="198" r="2" fill="#fff"/>`,
  kurta: (c, slim) =>
    `<path d="${slim ? SLIM : TORSO}" fill="${c.base}"/><path d="M82 148C84 162 116 162 118 148L120 158C114 172 86 172 80 158z" fill="${c.light}"/><path d="M93 168H107V206H93z" fill="${c.dark}" opacity=".6"/>${line('M93 168V206M107 168V206', '#FFC93C', 1.8)}<g fill="#FFE08A"><circle cx="100" cy="177" r="2.2"/><circle cx="100" cy="188" r="2.2"/><circle cx="100" cy="199" r="2.2"/></g>`,
  blazer: (c, slim) =>
    `<path d="${slim ? SLIM : TORSO}" fill="${c.base}"/><path d="M82 152C88 164 112 164 118 152L108 206H92z" fill="#fff"/><path d="M80 150C74 166 84 188 96 206H84C74 190 64 172 66 158zM120 150C126 166 116 188 104 206H116C126 190 136 172 134 158z" fill="${c.dark}"/><path d="M96 166H104L107 206H93z" fill="#E5405E"/>`,
  saree: (c, _slim, skin) =>
    `<path d="${SLIM}" fill="${mix(c.dark, '#000000', 0.15)}"/><path d="M78 154C80 186 120 186 122 154L118 148H82z" fill="${skin}"/><path d="M132 158C150 164 170 176 174 206H60C88 200 122 184 132 158z" fill="${c.base}"/>${line('M131 158C121 184 88 200 58 206', '#FFC93C', 4)}${line('M144 168C134 188 112 200 92 206M156 176C148 192 136 202 122 206', c.dark, 2.4, 0.6)}`,
  // The light trim follows the lower curve of the skin patch with the same points, so both must
  // change together.
  top: (c, _slim, skin) =>
    `<path d="${SLIM}" fill="${c.base}"/><path d="M72 158C74 192 126 192 128 158L118 148H82z" fill="${skin}"/>${line('M72 158C74 192 126 192 128 158', c.light, 3)}`,
};
