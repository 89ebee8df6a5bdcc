import { cartoonFace } from './cartoon-face';

test('a record from another user can only choose colours and known styles', () => {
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
