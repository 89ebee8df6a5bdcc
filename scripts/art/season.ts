/** The backdrop of the season pass: a dark sun with a burning rim over a city of neon. */
import { chance, glint, n, save, svg, times } from './draw';
import { rays } from './emblems';
import { at, circle, glow, line, rect, shaded, skyline } from './scenery';

const [W, H] = [720, 1280];
/** The middle of the sun, and its radius. */
const [X, Y, R] = [W / 2, 330, 148];
/**
 * The ground and both cities take their place from this number, but the break in the sky's colours
 * does not: 0.63 of 1280 is about 806, so move the stops at 0.63 and 0.631 by hand along with it.
 */
const HORIZON = 800;

function corona(): string {
  const c = chance(23);
  return times(90, (i) => {
    const angle = (i * 4 + c.between(-2, 2)) * (Math.PI / 180);
    // The rays start at 152, under the rim disc of 155 that backdrop paints later, so no gap
    // shows. Every fifth ray may reach 268, the others 208.
    const [from, to] = [R + 4, R + c.between(16, i % 5 ? 60 : 120)];
    return line(
      `M${n(X + from * Math.cos(angle))} ${n(Y + from * Math.sin(angle))}L${n(X + to * Math.cos(angle))} ${n(Y + to * Math.sin(angle))}`,
      i % 3 ? '#7CEBFF' : '#FF6AE0',
      c.between(1, 3.4),
      `opacity="${n(c.between(0.18, 0.6))}"`,
    );
  }).join('');
}

/** Lines that run to the horizon. */
const grid = () =>
  times(19, (i) => {
    // Runs from -1350 to 1350, with 0 at i = 9. The factors 0.14 and 1.6 fan the lines out: the
    // last goes from 549 to 2520, far off the canvas.
    const x = (i - 9) * 150;
    return line(`M${X + x * 0.14} ${HORIZON}L${X + x * 1.6} ${H}`, '#B44CFF', 2, 'opacity=".5"');
  }).join('') +
  times(11, (i) =>
    line(
      `M0 ${n(HORIZON + 4 + i * i * 4.6)}H${W}`,
      '#38D8FF',
      1 + i * 0.25,
      `opacity="${n(0.65 - i * 0.03)}"`,
    ),
  ).join('');

function backdrop(): string {
  // The stars and both cities draw from this one sequence in turn, so another number of stars also
  // changes the buildings.
  const c = chance(7);
  // Later parts cover earlier ones: the dark disc must follow the rim, and the grid must follow
  // the ground.
  return svg(
    W,
    H,
    shaded(['#0A0524', '#241056', '#6A1C8C', '#D13A9C@0.63', '#12062E@0.631', '#0A0420'], (f) =>
      rect(0, 0, W, H, 0, f),
    ) +
      times(130, () =>
        circle(c.between(0, W), c.between(0, 620), c.between(0.8, 2.4), '#fff', c.between(0.3, 0.95)),
      ).join('') +
      rays(X, Y, 900, 22, '#9C6AFF', 0.07) +
      glow(X, Y, 430, '#5A4CFF', 0.75) +
      glow(X, Y, 270, '#4CE0FF', 0.7) +
      corona() +
      shaded(['#FFFFFF', '#7CEBFF', '#B44CFF', '#FF5FC8'], (f) => circle(X, Y, R + 7, f), [0, 0, 1, 1]) +
      shaded(['#1A0B40', '#05020F'], (f) => circle(X, Y, R, f)) +
      glint(X + 106, Y - 106, 52, '#fff', 0.95) +
      glow(X + 106, Y - 106, 74, '#CFF6FF', 0.8) +
      glow(X, HORIZON, 430, '#FF5FC8', 0.5) +
      at(-10, HORIZON - 680, skyline(c, 512, 70, 250, '#2A1158', ['#FF8AE0', '#8FE9FF'], 0.3), 1.46 * 0.91) +
      at(
        -20,
        HORIZON - 770,
        skyline(c, 512, 40, 150, '#12062E', ['#38D8FF', '#FFC84D', '#FF5FC8'], 0.34),
        1.5,
      ) +
      rect(0, HORIZON, W, H - HORIZON, 0, '#0A0420') +
      grid() +
      glow(X, HORIZON + 40, 320, '#FF5FC8', 0.35),
  );
}

export async function season(): Promise<void> {
  await save('assets/season/neon_eclipse_bg.jpg', backdrop(), { quality: 74 });
}
