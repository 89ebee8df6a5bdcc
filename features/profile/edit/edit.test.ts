/*
 * Checks ages around a birthday, and how animated pictures are recognised.
 */
import { ageOn } from './age';
import { isMovingPicture } from './change-picture';

/**
 * Fixed, so the expected ages don't depend on the day of the run.
 */
const today = new Date('2026-05-20T12:00:00Z');

// A birthday tomorrow still gives 30, one today already gives 31.
test.each([
  ['1995-05-21', 30],
  ['1995-05-20', 31],
  ['2010-01-01', null],
  ['', null],
])('the date of birth %p gives the age %p', (birth, age) => expect(ageOn(birth, today)).toBe(age));

test.each([
  [{ mimeType: 'image/gif', fileName: null, uri: 'a' }, true],
  [{ mimeType: null, fileName: 'CAT.WEBP', uri: 'a' }, true],
  [{ mimeType: null, fileName: null, uri: 'file:///cat.gif' }, true],
  [{ mimeType: 'image/jpeg', fileName: 'gif.jpg', uri: 'a' }, false],
])('whether %p is animated: %p', (picture, moves) => expect(isMovingPicture(picture)).toBe(moves));
