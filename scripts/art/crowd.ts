/*
 * Builds a string of SVG silhouettes in the colour `fill`, broken only by the lit screens of
 * phones, for a caller to place in a larger drawing. Place, build, hair and gestures all come from
 * one generator started with `seed`, person by person, so an extra draw changes the people after
 * it. Body parts are measured in a person's own head size, and a small helper turns them into
 * picture coordinates.
 */
import { chance, n, times } from './draw';

/** One row of dancers seen from behind, across `width`, their heads at `base`; `size` is a head's height. */
export function crowd(
  width: number,
  base: number,
  size: number,
  count: number,
  fill: string,
  seed: number,
): string {
  const c = chance(seed);
  const people = times(count, (i) => {
    // The row is 11 percent wider than the picture so that it fills the edges: with a width of
    // 1,000 and 10 people, the heads run from 0.5 to 999.5 before the random shift.
    const x = ((i + 0.5) / count) * (width * 1.11) - width * 0.055 + c.between(-0.18, 0.18) * size;
    const s = size * c.between(0.9, 1.1);
    const y = base + c.between(-0.3, 0.3) * size;
    const at = (dx: number, dy: number) => `${n(x + dx * s)} ${n(y + dy * s)}`;
    const head = `<ellipse cx="${n(x)}" cy="${n(y)}" rx="${n(s * 0.38)}" ry="${n(s * 0.48)}"/>`;
    const hair = c.pick([
      '',
      `<circle cx="${n(x + s * 0.05)}" cy="${n(y - s * 0.56)}" r="${n(s * 0.2)}"/>`,
      `<path d="M${at(-0.44, 0)}C${at(-0.5, -0.75)} ${at(0.5, -0.75)} ${at(0.44, 0)}C${at(0.46, 0.5)} ${at(0.62, 0.7)} ${at(0.6, 1)}H${n(x - 0.6 * s)}C${at(-0.62, 0.7)} ${at(-0.46, 0.5)} ${at(-0.44, 0)}z"/>`,
      `<path d="M${at(-0.45, -0.08)}C${at(-0.5, -0.72)} ${at(0.5, -0.72)} ${at(0.45, -0.08)}z"/>`,
    ]);
    const body = `<path d="M${at(-0.95, 4)}L${at(-0.98, 1.25)}C${at(-0.95, 0.72)} ${at(-0.3, 0.85)} ${at(-0.2, 0.3)}H${n(x + 0.2 * s)}C${at(0.3, 0.85)} ${at(0.95, 0.72)} ${at(0.98, 1.25)}L${at(0.95, 4)}z"/>`;
    // `side` is 1 or -1 and mirrors the arm. Limb and fingers are strokes and must name the colour
    // themselves, because the group passes on only a fill.
    const arm = (side: number) => {
      const [hx, hy] = [side * c.between(0.75, 1.15), c.between(-1.15, -0.7)];
      const limb = `<path d="M${at(side * 0.78, 1.15)}Q${at(side * 1.45, 0.35)} ${at(hx, hy)}" stroke="${fill}" stroke-width="${n(s * 0.27)}" stroke-linecap="round" fill="none"/>`;
      const palm = `<path d="M${at(hx - 0.13, hy + 0.05)}l${n(-s * 0.03)} ${n(-s * 0.36)}M${at(hx, hy)}v${n(-s * 0.42)}M${at(hx + 0.13, hy + 0.05)}l${n(s * 0.04)} ${n(-s * 0.36)}M${at(hx - side * 0.1, hy + 0.12)}l${n(-side * s * 0.2)} ${n(-s * 0.12)}" stroke="${fill}" stroke-width="${n(s * 0.1)}" stroke-linecap="round"/>`;
      const phone = `<g transform="rotate(${n(side * 8)} ${at(hx, hy)})"><rect x="${n(x + hx * s - s * 0.2)}" y="${n(y + hy * s - s * 0.62)}" width="${n(s * 0.4)}" height="${n(s * 0.66)}" rx="${n(s * 0.06)}"/><rect x="${n(x + hx * s - s * 0.15)}" y="${n(y + hy * s - s * 0.56)}" width="${n(s * 0.3)}" height="${n(s * 0.54)}" rx="${n(s * 0.03)}" fill="#FFD9A0"/></g>`;
      return limb + (c.next() < 0.16 ? phone : palm);
    };
    const mood = c.next();
    // A mood of 0.1 raises both arms, 0.5 raises one on a random side, and 0.8 raises none.
    const arms = mood < 0.22 ? arm(1) + arm(-1) : mood < 0.62 ? arm(c.next() < 0.5 ? 1 : -1) : '';
    return arms + head + hair + body;
  }).join('');
  return `<g fill="${fill}">${people}</g>`;
}
