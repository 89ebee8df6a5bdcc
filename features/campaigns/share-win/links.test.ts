/*
 * Checks for each address whether it may be opened and how it is shown: case is ignored, and a web
 * prefix counts only at the very start, not inside a script.
 */
import { isWebLink, withoutWebPrefix } from './links';

it.each([
  ['https://www.instagram.com/reel/1', true, 'instagram.com/reel/1'],
  ['HTTP://WWW.youtube.com/x', true, 'youtube.com/x'],
  ['intent://scan/#Intent;end', false, 'intent://scan/#Intent;end'],
  ['javascript:alert("https://x")', false, 'javascript:alert("https://x")'],
])('%s can be opened: %p, and is shown as %s', (address, isOpened, text) =>
  expect([isWebLink(address), withoutWebPrefix(address)]).toEqual([isOpened, text]),
);
