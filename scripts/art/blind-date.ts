/** Where blind dates take place: a lake at night, seen through the arch of a palace, with lanterns on their way up. */
import { blur, chance, glint, n, save, svg, times } from './draw';
import { at, circle, glow, heart, line, path, rect, shaded } from './scenery';

const W = 720;
const H = 1560;
const SHORE = 760;

/**
 * Distances from the middle line let both halves of the arch use the same numbers. The falling
 * side repeats the rising one with opposite signs and in reverse order, so a change to one has to
 * be made to the other.
 */
const across = (fromMiddle: number) => W / 2 + fromMiddle;
/** The inner edge of the arch: up to its tip, and down on the other side. */
const rising = `C${across(-318)} 420 ${across(-300)} 372 ${across(-262)} 350C${across(-262)} 300 ${across(-226)} 262 ${across(-184)} 254C${across(-178)} 206 ${across(-136)} 176 ${across(-92)} 178C${across(-84)} 140 ${across(-40)} 118 ${across(0)} 78`;
const falling = `C${across(40)} 118 ${across(84)} 140 ${across(92)} 178C${across(136)} 176 ${across(178)} 206 ${across(184)} 254C${across(226)} 262 ${across(262)} 300 ${across(262)} 350C${across(300)} 372 ${across(318)} 420 ${across(318)} 480`;
/**
 * The rising part has no starting point of its own and relies on the one set here, (42, 480). The
 * sides run 20 past the bottom of the picture, which keeps the closing stroke of the outline out
 * of sight.
 */
const opening = `M${across(-318)} 480${rising}${falling}V${H + 20}H${across(-318)}z`;

const palace = (color: string) => {
  // Towers stand on y = 0 and grow towards negative y. The extra 4 below the base tucks the
  // upright palace under the water painted after it. A roof ends 1.25 widths above its wall, so
  // the middle one peaks at 78 + 105 = 183.
  const tower = (x: number, height: number, width: number) =>
    rect(x - width / 2, -height, width, height + 4, 0, color) +
    path(
      `M${x - width * 0.62} ${-height}C${x - width * 0.7} ${-height - width * 0.7} ${x - 4} ${-height - width * 0.85} ${x} ${-height - width * 1.25}C${x + 4} ${-height - width * 0.85} ${x + width * 0.7} ${-height - width * 0.7} ${x + width * 0.62} ${-height}z`,
      color,
    );
  return [
    tower(0, 78, 84),
    tower(-96, 50, 40),
    tower(96, 50, 40),
    tower(-168, 66, 22),
    tower(168, 66, 22),
    rect(-190, -34, 380, 38, 0, color),
  ].join('');
};

const lantern = (x: number, y: number, size: number) =>
  glow(x, y, 92 * size, '#FF9E5E', 0.6) +
  at(
    x,
    y,
    shaded(['#FFE9A8', '#FF9C5A', '#E0457A'], (f) =>
      path('M-22 26C-34 -2 -30 -34 0 -36C30 -34 34 -2 22 26z', f),
    ) +
      path('M-22 26H22L18 33H-18z', '#8A2352') +
      at(0, -2, heart('#fff'), 0.34),
    size,
  );

/**
 * The folds are laid out for the left side, and side 1 mirrors them to the right. They gather at y
 * = 820: the fifth fold spans 128 to 174 at the top but 32 to 58 there, and the wall covers what
 * lies left of 42.
 */
const curtain = (side: 1 | -1) =>
  `<g transform="translate(${side > 0 ? W : 0} 0) scale(${-side} 1)">${times(5, (i) =>
    shaded([i % 2 ? '#C2357F/.62' : '#7D1B66/.7', i % 2 ? '#5A1256/.75' : '#3B0C48/.85'], (f) =>
      path(
        `M${i * 34 - 8} -10H${i * 34 + 38}C${i * 30 + 40} 300 ${i * 12 + 40} 560 ${i * 9 + 22} 820C${i * 14 + 34} 1080 ${i * 20 + 40} 1320 ${i * 22 + 44} ${H + 10}H${i * 22 + 4}C${i * 18} 1300 ${i * 12 + 4} 1080 ${i * 9 - 4} 820C${i * 12 + 6} 560 ${i * 28} 300 ${i * 34 - 8} -10z`,
        f,
      ),
    ),
  ).join('')}</g>`;

export async function blindDate(): Promise<void> {
  const c = chance(77);
  // Painted back to front, with the water after the palace. The reflection maps y to 1520 - y,
  // which leaves the shore at 760 in place and moves the highest roof tip from about 531 to 989.
  const view = [
    shaded(['#0B0324', '#2B0B57@0.3', '#7A1F74@0.72', '#FF8BA8'], (f) => rect(0, 0, W, SHORE, 0, f)),
    times(90, (i) =>
      i % 11 === 0
        ? glint(c.between(60, 660), c.between(110, 560), c.between(6, 13), '#fff', 0.9)
        : circle(c.between(40, 680), c.between(90, 620), c.between(0.8, 2.4), '#fff', c.between(0.35, 1)),
    ).join(''),
    glow(360, 520, 330, '#FFB5D2', 0.75),
    shaded(['#FFF6E0', '#FFC9B8'], (f) => circle(360, 520, 118, f)),
    circle(322, 488, 20, '#E88FA0', 0.25),
    circle(398, 556, 30, '#E88FA0', 0.22),
    at(360, SHORE, palace('#3C0F52'), 1.25),
    times(26, () => circle(c.between(150, 570), c.between(SHORE - 46, SHORE - 8), 2, '#FFD98A', 0.9)).join(
      '',
    ),
    shaded(['#C84C86', '#4A1266@0.22', '#16062F@0.7', '#0A0320'], (f) => rect(0, SHORE, W, H - SHORE, 0, f)),
    `<g opacity=".5" transform="translate(0 ${SHORE * 2}) scale(1 -1)">${at(360, SHORE, palace('#2A0A44'), 1.25)}</g>`,
    times(46, (i) => {
      // Squaring the index spreads the ripples as they come nearer: the first lies at 772, the
      // last at 1379.5. They also grow wider and fade from .55 to about .145.
      const y = SHORE + 12 + i * i * 0.3;
      const width = c.between(20, 110) * (1 + i / 40);
      return rect(
        360 - width / 2 + c.between(-60, 60),
        y,
        width,
        3,
        1.5,
        '#FFD3DE',
        `opacity="${n(0.55 - i * 0.009)}"`,
      );
    }).join(''),
    lantern(176, 336, 0.8),
    lantern(516, 268, 1),
    lantern(232, 214, 0.5),
    lantern(560, 420, 0.5),
    lantern(150, 574, 0.55),
    lantern(580, 590, 0.7),
    times(34, () =>
      at(
        c.between(30, 690),
        c.between(900, H),
        path(
          'M0 -9C8 -6 8 6 0 10C-8 6 -8 -6 0 -9z',
          c.pick(['#FF8FC0', '#FF5F9E', '#FFC2DC']),
          `opacity="${n(c.between(0.25, 0.7))}"`,
        ),
        c.between(0.7, 1.7),
        c.between(0, 180),
      ),
    ).join(''),
  ].join('');
  // The arch lies inside the outer rectangle, so the even-odd rule leaves it unpainted and the
  // view shows through. Without that rule the hole would depend on the direction in which the two
  // outlines run.
  const wall = `M0 0H${W}V${H}H0z${opening}`;
  const picture = [
    blur('soft', 16),
    view,
    curtain(-1),
    curtain(1),
    shaded(['#2A0B52', '#180536', '#0D0222'], (f) => path(wall, f, 'fill-rule="evenodd"')),
    `<g filter="url(#soft)" opacity=".8">${line(opening, '#FF8AC4', 10)}</g>`,
    line(opening, '#FFD98A', 4),
    times(9, (i) => {
      const x = 36 + i * 81;
      // Nine lamps hang from x = 36 to 684 on a single sag, at y = 26 on both ends and 52 in the
      // middle.
      const y = 26 + 26 * Math.sin((i / 8) * Math.PI);
      return glow(x, y, 34, '#FFD06A', 0.8) + circle(x, y, 5, '#FFF3C4');
    }).join(''),
  ].join('');
  await save('assets/games/banners/bg_blind_date_space.webp', svg(W, H, picture), { quality: 78 });
}
