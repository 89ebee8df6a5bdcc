/** The frames that couples earn together: wings on either side, and a heart that an arrow has found above. */
import { save } from './draw';
import { saveMoving } from './moving';
import { at, glow, heart, line, path, shaded } from './scenery';
import { frameAt, type Look, look, METALS } from './tier-frames';

const SIDE = 300;

/**
 * The charm is drawn around the origin and painted from back to front: glow, heart, then arrow, so
 * the shaft crosses the heart instead of hiding behind it. The arrow is drawn level, with its tip
 * at x 58 and its feathers near -56, and is tilted by 24 degrees as one piece, which keeps shaft,
 * tip and feathers in line.
 */
const cupid = (light: string, dark: string) => ({
  drawing:
    glow(0, 0, 52, light, 0.6) +
    at(
      0,
      2,
      shaded([light, dark], (f) => heart(f, 'stroke="#fff" stroke-width="2.4"')),
      0.92,
    ) +
    at(
      0,
      0,
      line('M-50 0H46', '#FFF3C4', 5) +
        path('M58 0L40 -9L45 0L40 9z', '#FFD766', 'stroke="#fff" stroke-width="1.4"') +
        line('M-44 0L-56 -11M-36 0L-48 -11M-44 0L-56 11M-36 0L-48 11', '#fff', 3.4),
      1,
      -24,
    ),
});

const { gold, rose, silver } = METALS;

const FRAMES: Record<string, Look> = {
  frame_cupid_pink_wings: look(rose, '#FFE9F4 #FF7AB8 #C2185B', ['wings'], cupid('#FFA6CF', '#E0246E'), 0.6),
  frame_cupid_wings_blue: look(
    silver,
    '#E6F4FF #62B4FF #1F56C9',
    ['wings'],
    cupid('#A8D8FF', '#2F6FE0'),
    0.6,
  ),
  frame_pink_heart_wings_6: look(
    rose,
    '#FFD9E8 #FF4F9A #A80F56',
    ['hearts', 'wings'],
    cupid('#FF9EC4', '#D81B60'),
    0.35,
  ),
  frame_pink_heart_wings_7: look(
    gold,
    '#FFE9F4 #FF6FB0 #C2185B',
    ['hearts', 'halo', 'wings'],
    cupid('#FFC2DC', '#E0246E'),
    0.35,
  ),
  frame_yellow_cupid: look(
    gold,
    '#FFFBD6 #FFD23A #D9860A',
    ['rays', 'wings'],
    cupid('#FFE98A', '#F09A12'),
    0.85,
  ),
};

export async function coupleFrames(): Promise<void> {
  for (const [name, own] of Object.entries(FRAMES)) {
    const file = `sandbox/cdn/files/frames/avatar_animated_svga/${name}`;
    // The poster is a single moment, 0.12, of the same `frameAt` that draws the film below, so a
    // change to a look reaches both. The two files differ only in their ending and must keep the
    // same stem.
    await save(`${file}.poster.webp`, frameAt(own, 0.12), { width: SIDE, quality: 82 });
    await saveMoving(`${file}.webp`, SIDE, SIDE, (t) => frameAt(own, t));
  }
}
