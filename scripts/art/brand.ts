/** The logo as icons and on the splash screen, and the picture behind the sign-in forms. */
import { crowd } from './crowd';
import { blur, chance, glint, linear, n, radial, save, svg, times } from './draw';
import { LOGO_BARS, LOGO_BUBBLE, LOGO_GLASS, LOGO_GOLD, LOGO_NIGHT } from './logo-shape';

/**
 * The rects carry no fill, so the group around them decides their colour. One string thus serves
 * as the blurred glow, as the gold bars, and in black as the cut-out of the notification icon.
 */
const bars = LOGO_BARS.map(
  (b) => `<rect x="${b.x}" y="${b.y}" width="${b.width}" height="${b.height}" rx="${b.radius}"/>`,
).join('');

/** The mark with its glow, drawn on the grid of 100. */
const mark = `
  <defs>
    <linearGradient id="gold" gradientUnits="userSpaceOnUse" x1="0" y1="23" x2="0" y2="72">
      <stop stop-color="${LOGO_GOLD[0]}"/><stop offset=".4" stop-color="${LOGO_GOLD[1]}"/><stop offset="1" stop-color="${LOGO_GOLD[2]}"/>
    </linearGradient>
    ${linear('glass', [...LOGO_GLASS], [0.2, 0, 0.7, 1])}${linear('rim', ['#FFFFFF/.85', '#FFFFFF/.1@.5', '#FFC93C/.5'], [0.2, 0, 0.8, 1])}
    ${blur('glow', 3.4)}${blur('soft', 5)}
  </defs>
  <path d="${LOGO_BUBBLE}" fill="#12042E" opacity=".55" filter="url(#soft)" transform="translate(0 4)"/>
  <path d="${LOGO_BUBBLE}" fill="url(#glass)"/>
  <path d="${LOGO_BUBBLE}" fill="none" stroke="url(#rim)" stroke-width="1.3"/>
  <g fill="#FFA62B" opacity=".7" filter="url(#glow)">${bars}</g>
  <g fill="url(#gold)">${bars}</g>`;

/** Android ignores the colours of icons in the status bar, and uses only their opacity. */
const notice = `
  <mask id="voice"><rect width="100" height="100" fill="#fff"/><g fill="#000">${bars}</g></mask>
  <path d="${LOGO_BUBBLE}" fill="#fff" mask="url(#voice)"/>`;

/**
 * The ids in here share one document with those of the mark, so a new id in either must differ
 * from the ids of the other.
 */
const night = `
  <defs>${radial('night', [...LOGO_NIGHT], [0.3, 0.05, 1.05])}${radial('lamp', ['#FF9AE0/.45', '#C04BFF/.25@.5', '#7B3FF2/0'])}</defs>
  <rect width="100" height="100" fill="url(#night)"/>
  <ellipse cx="50" cy="50" rx="56" ry="52" fill="url(#lamp)"/>`;

const stars = glint(84, 17, 8, '#FFE9A8') + glint(93.5, 30, 3.4, '#FFFFFF', 0.9);

/**
 * Scales a drawing while the point 50, 50 stays in place. A share of 0.84 shifts the body by 8 and
 * brings the middle to 42, which makes 50 again. Above 1 the shift turns negative and the edges of
 * the grid leave the picture.
 */
const scaled = (share: number, body: string) =>
  `<g transform="translate(${50 - 50 * share} ${50 - 50 * share}) scale(${share})">${body}</g>`;

/** A party night seen from the dance floor: lamps above, a crowd below, and a calm middle for a form. */
function backdrop(): string {
  const { between, pick } = chance(7);
  const [w, h] = [1080, 2340];
  // A triangle with its tip above the picture and a foot 420 wide at height 1500. For x 120 and
  // spread 330 the foot runs from 240 to 660. The colour is the id of a gradient in the defs
  // below, not a colour value.
  const beam = (x: number, spread: number, color: string, opacity: number) =>
    `<path d="M${x} -60L${x + spread - 210} 1500L${x + spread + 210} 1500z" fill="url(#${color})" opacity="${opacity}"/>`;
  const bokeh = times(46, () => {
    // The power pulls the lights upwards: a draw of 0.5 lands near 412 instead of 625. About a
    // quarter of them then move down by 900.
    const y = between(0, 1) ** 1.6 * 1250 + (between(0, 1) < 0.25 ? 900 : 0);
    const r = between(8, 58);
    const color = pick(['#FFC24D', '#FF7AC8', '#9D6BFF', '#5FA8FF', '#FFD98A']);
    return `<circle cx="${n(between(0, w))}" cy="${n(y)}" r="${n(r)}" fill="${color}" opacity="${n(between(0.05, 0.24))}"/>`;
  }).join('');
  const cable = (y: number, sag: number, from: number, seed: number) => {
    const light = chance(seed);
    const lamps = times(11, (i) => {
      const t = (i + 0.5) / 11;
      const x = t * w;
      // A straight line between the ends plus a parabola that equals the sag in the middle. The
      // path below is the same curve, because its control point hangs twice the sag under that
      // line, so the lamps stay on the cable. With from 250, y 120 and sag 90, the sixth lamp has
      // t 0.5 and a drop of 275.
      const drop = from + (y - from) * t + 4 * sag * t * (1 - t);
      const color = light.pick(['#FFD27A', '#FFC24D', '#FFE3A6', '#FF9ECF']);
      return `<circle cx="${n(x)}" cy="${n(drop + 20)}" r="46" fill="${color}" opacity=".3" filter="url(#b18)"/><path d="M${n(x)} ${n(drop)}v10" stroke="#2a1650" stroke-width="5"/><circle cx="${n(x)}" cy="${n(drop + 21)}" r="11.5" fill="${color}"/><circle cx="${n(x - 3)}" cy="${n(drop + 17)}" r="4" fill="#fff"/>`;
    }).join('');
    return `<path d="M0 ${from}Q${w / 2} ${(from + y) / 2 + 2 * sag} ${w} ${y}" stroke="#2a1650" stroke-width="5" fill="none"/>${lamps}`;
  };
  // Bars centred on y, which therefore grow up and down alike. The swell is near 0 at both sides,
  // where about 8 units of height remain, and does not exceed 1. The seed also shifts the ripple,
  // so another seed changes the outline and not just the random part.
  const wave = (y: number, height: number, color: string, opacity: number, seed: number) => {
    const c = chance(seed);
    return `<g fill="${color}" opacity="${opacity}">${times(49, (i) => {
      const t = i / 48;
      const swell = Math.sin(t * Math.PI) ** 1.5 * (0.35 + 0.65 * Math.abs(Math.sin(i * 0.55 + seed)));
      const tall = 8 + height * swell * c.between(0.7, 1);
      return `<rect x="${n(t * (w - 10))}" y="${n(y - tall / 2)}" width="10" height="${n(tall)}" rx="5"/>`;
    }).join('')}</g>`;
  };
  // Later layers cover earlier ones: the shade dims the lights behind the form, and the crowd
  // stands in front of the stage light, its darkest row last.
  return svg(
    w,
    h,
    `<defs>${linear('sky', ['#2C1060', '#3A1478@.22', '#1D0B45@.55', '#150833@.78', '#2A0E55'])}
      ${linear('gold', ['#FFCB6B/.55', '#FFCB6B/0'])}${linear('pink', ['#FF63C3/.5', '#FF63C3/0'])}${linear('blue', ['#6C8BFF/.5', '#6C8BFF/0'])}
      ${radial('stage', ['#FF9A5C/.75', '#D14BD8/.45@.4', '#7B3FF2/0'])}${radial('moon', ['#B57BFF/.6', '#7B3FF2/0'])}
      ${linear('shade', ['#120728/0', '#120728/.5@.5', '#120728/0'])}
      ${blur('b18', 18)}${blur('b5', 5)}${blur('b40', 40)}</defs>
    <rect width="${w}" height="${h}" fill="url(#sky)"/>
    <ellipse cx="540" cy="240" rx="820" ry="620" fill="url(#moon)"/>
    <g filter="url(#b40)">${beam(120, 330, 'gold', 0.5)}${beam(960, -330, 'pink', 0.5)}${beam(420, -360, 'blue', 0.55)}${beam(660, 380, 'blue', 0.45)}${beam(540, 0, 'gold', 0.35)}</g>
    <g filter="url(#b5)">${bokeh}</g>
    <rect y="600" width="${w}" height="1200" fill="url(#shade)"/>
    <ellipse cx="540" cy="2120" rx="900" ry="460" fill="url(#stage)"/>
    ${wave(1830, 260, '#FFB85C', 0.4, 3)}
    ${cable(120, 90, 250, 5)}${cable(300, 70, 60, 9)}
    ${crowd(w, 2010, 74, 10, '#5A1E8C', 11)}${crowd(w, 2105, 96, 8, '#38126A', 23)}${crowd(w, 2240, 132, 6, '#150732', 31)}`,
  );
}

export async function brand() {
  const full = svg(1024, 1024, night + scaled(0.84, mark + stars), '0 0 100 100');
  await save('assets/logo.jpeg', full, { width: 512, quality: 88 });
  await save('assets/icon.png', full, { colors: 128 });
  // No night here, so the ground stays transparent. The share of 0.62 leaves 19 units of the grid
  // free on each side.
  await save('assets/icon-foreground.png', svg(1024, 1024, scaled(0.62, mark + stars), '0 0 100 100'), {
    colors: 256,
  });
  await save(
    'assets/favicon.png',
    svg(
      48,
      48,
      `<clipPath id="round"><rect width="100" height="100" rx="24"/></clipPath><g clip-path="url(#round)">${night}${scaled(1.02, mark)}</g>`,
      '0 0 100 100',
    ),
  );
  await save('assets/splash.png', svg(512, 512, scaled(0.8, mark + stars), '0 0 100 100'), { colors: 256 });
  // In a mask white keeps and black removes, so the bars become holes in the white bubble and
  // survive where only opacity counts.
  await save('assets/notification-icon.png', svg(96, 96, notice, '0 0 100 100'));
  await save('assets/auth_backdrop.jpg', backdrop(), { quality: 74 });
}
