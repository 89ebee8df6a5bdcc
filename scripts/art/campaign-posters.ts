/** The posters on top of campaign pages: the campaign's emblem on a lit stage, with room for words at the left. */
import { cartoonFaceShapes } from '@/ui/icons/cartoon-face';
import { type Campaign, campaigns } from './banners';
import { chance, glint, n, save, svg, times } from './draw';
import { coin, emblems, rays } from './emblems';
import { portraitFace } from './people';
import { at, bokeh, circle, ellipse, firework, glow, heart, line, path, rect, shaded } from './scenery';

const [WIDTH, HEIGHT] = [1107, 420];

/** These campaigns have a garland or bats, which are drawn only once, at the top. */
const HANGING = ['diwali', 'halloween'];

/**
 * The colours must be plain values without an opacity of their own, because the gradients below
 * append one after a slash.
 */
function poster(name: string, { emblem, colors, beside, around }: Campaign, seed: number): string {
  const [edge, middle, light] = colors;
  const c = chance(seed);
  // The middle of the stage. The rays, glow, companions, emblem and sparkles take their place from
  // it, while the dark veil for the words is fixed to the left 640 units.
  const x = 806;
  // The surroundings are drawn anew for each row from the same c, so the rows need not look alike.
  const rows = HANGING.includes(name) ? [0] : [0, 150, 290];
  // Offsets from the point 806, 190, and a size. The first one stands at 570, 286. The smaller
  // ones come first, so the larger ones at the front overlap them.
  const companions = [
    [-236, 96, 0.62],
    [214, 92, 0.66],
    [-150, 134, 0.8],
    [138, 136, 0.84],
  ] as const;
  // The emblem follows the companions to stand before them. The veil comes last and fades to
  // nothing at 640, so it also darkens whatever reaches into the space for words.
  return svg(
    WIDTH,
    HEIGHT,
    shaded([edge, middle, edge], (f) => rect(0, 0, WIDTH, HEIGHT, 0, f), [0, 0, 1, 0.6]) +
      rays(x, 190, 980, 30, light, 0.15) +
      glow(x, 190, 380, light, 0.75) +
      `<g opacity=".8">${rows.map((y) => at(14, y, around(c))).join('')}</g>` +
      shaded(['#FFFFFF/.34', `${light}/0`], (f) => ellipse(x, 372, 330, 46, f)) +
      ellipse(x, 366, 240, 24, edge, 'opacity=".55"') +
      companions.map(([dx, dy, size], i) => at(x + dx, 190 + dy, beside(i + 1), size)).join('') +
      at(x, 184, emblems[emblem]!, 1.62) +
      times(14, () =>
        glint(c.between(x - 290, x + 280), c.between(24, 330), c.between(6, 17), '#fff', 0.85),
      ).join('') +
      shaded([`${edge}/.78`, `${edge}/0`], (f) => rect(0, 0, 640, HEIGHT, 0, f), [0, 0, 1, 0]),
  );
}

/** A phone that plays a clip. */
function phone(x: number, y: number, turn: number, size: number, [top, low]: [string, string]): string {
  // Everything is drawn around 0, so that the size and the turn act on the middle of the phone.
  // The notch comes last because it has to cover the screen.
  return at(
    x,
    y,
    rect(-74, -142, 148, 284, 26, '#0A0626') +
      shaded([top, low], (f) => rect(-64, -130, 128, 260, 17, f)) +
      circle(0, -18, 34, '#ffffff', 0.92) +
      path('M-11 -36L21 -18L-11 0z', low) +
      at(-38, 96, heart('#ffffff'), 0.24) +
      rect(-16, 82, 66, 9, 4.5, '#ffffff', 'opacity=".85"') +
      rect(-16, 98, 42, 8, 4, '#ffffff', 'opacity=".5"') +
      rect(-22, -138, 44, 10, 5, '#0A0626'),
    size,
    turn,
  );
}

/** Clips that travel the world, and the gold that comes back. */
function shareHeader(): string {
  // One source of chance feeds the lights, fireworks, coins and sparkles in the order of the
  // calls. An added or moved draw changes what follows it.
  const c = chance(911);
  return svg(
    1179,
    540,
    shaded(['#1B1464', '#5B2BD9', '#C23BB8'], (f) => rect(0, 0, 1179, 540, 0, f), [0, 0, 1, 1]) +
      rays(590, 250, 1000, 34, '#FFE3A6', 0.12) +
      glow(590, 250, 480, '#FFC4F0', 0.6) +
      bokeh(c, 26, ['#8FC4FF', '#FF9EDB', '#FFD98A'], 0, 520) +
      firework(c, 170, 130, 110, '#FFD36B') +
      firework(c, 1010, 120, 120, '#8FE0FF') +
      line('M250 300Q420 120 590 210T930 250', '#ffffff', 5, 'stroke-dasharray="4 18" opacity=".6"') +
      phone(334, 276, -13, 1.06, ['#FF8A5C', '#D6247A']) +
      phone(846, 276, 13, 1.06, ['#FF6A6A', '#B3123E']) +
      phone(590, 262, 0, 1.36, ['#5CB8FF', '#2B3FD9']) +
      at(738, 404, emblems.share!, 0.9) +
      at(446, 416, emblems.trophy!, 0.78) +
      times(26, (i) => coin(60 + i * 43, 486 + (i % 3) * 16, c.between(0.6, 1.05), c.between(-40, 40))).join(
        '',
      ) +
      times(18, () => glint(c.between(40, 1140), c.between(30, 420), c.between(7, 18), '#fff', 0.8)).join(''),
  );
}

/** Friends around a present that opens for all of them. */
function inviteHero(): string {
  const c = chance(417);
  // The face is placed by its upper left corner, hence the shift by the reach. With size 0.78 at
  // 190, 150 the circle has radius 78 and the face starts at 112, 72. The number also forms the
  // ids, so two friends in one picture need different numbers.
  const friend = (number: number, x: number, y: number, size: number) => {
    const reach = 100 * size;
    return (
      shaded(['#FFF1B8', '#F7C033', '#D9801C'], (f) => circle(x, y, reach + 9, f)) +
      shaded(['#8B5CF6', '#3B1280'], (f) => circle(x, y, reach, f)) +
      `<clipPath id="friend${number}"><circle cx="${n(x)}" cy="${n(y)}" r="${n(reach)}"/></clipPath>` +
      `<g clip-path="url(#friend${number})">${at(x - reach, y - reach, cartoonFaceShapes(portraitFace(number).face, `f${number}`), size)}</g>`
    );
  };
  // These are the centres of the four friends drawn below; move both together. The threads come
  // first, so the portraits hide their ends.
  const threads = [
    [190, 150],
    [917, 150],
    [330, 300],
    [777, 300],
  ] as const;
  return svg(
    WIDTH,
    HEIGHT,
    shaded(['#2A0F5C', '#7A2BC9', '#2A0F5C'], (f) => rect(0, 0, WIDTH, HEIGHT, 0, f), [0, 0, 1, 0.5]) +
      rays(553, 210, 820, 30, '#FFE3A6', 0.16) +
      glow(553, 210, 400, '#FFCF6B', 0.75) +
      bokeh(c, 22, ['#FFD98A', '#FF9EDB', '#B78CFF'], 0, 400) +
      threads
        .map(([x, y]) =>
          line(
            `M553 210Q${(553 + x) / 2} ${y - 70} ${x} ${y}`,
            '#FFE3A6',
            5,
            'stroke-dasharray="3 17" opacity=".75"',
          ),
        )
        .join('') +
      friend(2, 190, 150, 0.78) +
      friend(5, 917, 150, 0.78) +
      friend(9, 330, 300, 0.66) +
      friend(12, 777, 300, 0.66) +
      ellipse(553, 372, 200, 24, '#1A0640', 'opacity=".5"') +
      at(553, 232, emblems.gift!, 1.55) +
      times(16, (i) =>
        coin(360 + i * 26, 388 + (i % 3) * 12, c.between(0.55, 0.95), c.between(-40, 40)),
      ).join('') +
      times(18, () => glint(c.between(30, 1080), c.between(20, 380), c.between(6, 16), '#fff', 0.8)).join(''),
  );
}

export async function campaignPosters() {
  const folder = 'assets/banners';
  // The outer entries call adds the position in the list, which becomes the seed. A campaign
  // inserted before others therefore changes the random details of all posters after it. The key
  // of the campaign becomes part of the file name.
  for (const [i, [name, campaign]] of Object.entries(campaigns).entries())
    await save(`${folder}/event_${name}_poster.webp`, poster(name, campaign, i + 701), { quality: 82 });
  await save(`${folder}/share_win_header.png`, shareHeader(), { colors: 200 });
  await save(`${folder}/invite_friends.webp`, inviteHero(), { quality: 84 });
}
