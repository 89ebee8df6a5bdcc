import { parseSpineAtlas } from './spine-atlas';
import { animationOf, attachmentsAt, durationOf, type SpineSkeleton } from './spine-skeleton';

test('parses the page and the regions of an atlas', () => {
  const text = `
hero.png
size: 512,256
format: RGBA8888
head
  rotate: 90
  xy: 2, 4
  size: 30, 40
  index: -1
arm
  rotate: true
  xy: 40, 4
  size: 10, 20
  orig: 12, 24
  offset: 1, 2`;
  const atlas = parseSpineAtlas(text.replaceAll('\n', '\r\n'));
  expect(atlas).toMatchObject({ imageName: 'hero.png', width: 512, height: 256 });
  expect({ ...atlas.regions }).toEqual({
    head: {
      name: 'head',
      rotate: false,
      x: 2,
      y: 4,
      width: 30,
      height: 40,
      origWidth: 30,
      origHeight: 40,
      offsetX: 0,
      offsetY: 0,
    },
    arm: expect.objectContaining({ rotate: true, origWidth: 12, origHeight: 24, offsetX: 1, offsetY: 2 }),
  });
});

test.each([
  ['an image of an unknown kind', 'hero.PNG\nsize: 64,64\nhead\nxy: 1,1', []],
  ['a page without a usable size', 'hero.png\nsize: 0,0\nhead\nxy: 1,1', ['head']],
])('parses an atlas with %s as far as possible', (_, text, regions) => {
  const atlas = parseSpineAtlas(text);
  expect([atlas.width, atlas.height, Object.keys(atlas.regions)]).toEqual([1024, 1024, regions]);
});

const skeleton: SpineSkeleton = {
  slots: [{ attachment: 'body' }, { attachment: null }, { attachment: 'hat' }],
  animations: {
    blink: {
      slots: {
        eyes: { attachment: [{ name: 'open' }, { time: 0.6, name: 'closed' }, { time: 1.2, name: null }] },
        mouth: { attachment: [{ time: 0.3, name: 'smile' }] },
      },
    },
    still: {},
  },
};

test.each([
  [undefined, 0, 1.2, ['open', 'smile']],
  ['blink', 0.6, 1.2, ['closed', 'smile']],
  ['unknown', 1.2, 1.2, ['smile']],
  ['still', 0, 0.5, ['body', 'hat']],
])('knows the length of the animation %s, and its attachments at %d s', (name, seconds, duration, names) => {
  const animation = animationOf(skeleton, name);
  expect(durationOf(animation)).toBe(duration);
  expect(attachmentsAt(skeleton, animation, seconds)).toEqual(names);
});
