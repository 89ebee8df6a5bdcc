import { cartoonFace } from './cartoon-face';

test('ignores markup and unknown styles in a face from another user', () => {
  const plain = cartoonFace({});
  const markup = '"/><image href="x"/>';
  const hostile = {
    faceColor: markup,
    hairColor: markup,
    hatColor: markup,
    shirtColor: markup,
    lipColor: markup,
  };
  expect(cartoonFace({ ...hostile, eyeColor: markup, hairStyle: 'constructor', tilt: markup as never })).toBe(
    plain,
  );
});
