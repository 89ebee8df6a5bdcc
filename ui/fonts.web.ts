// On the web, each writing system has one small font file for all weights. Browsers load only the files they need.
// `font-weight` selects the weight that a face is drawn in. Safari ignores `font-variation-settings` here.
import { fonts } from './theme';

const LATIN =
  'U+0-FF,U+131,U+152-153,U+2BB-2BC,U+2C6,U+2DA,U+2DC,U+2000-206F,U+20AC,U+2122,U+2191-2193,U+2212';
const OTHER_LATIN =
  'U+100-2BA,U+2BD-2C5,U+2C7-2CC,U+2CE-2D7,U+2DD-2FF,U+1E00-1EFF,U+20A0-20AB,U+20AD-20C0,U+2113';
const DEVANAGARI = 'U+900-97F,U+1CD0-1CF9,U+200C-200D,U+25CC,U+A830-A839,U+A8E0-A8FF';
const BENGALI = 'U+951-952,U+964-965,U+980-9FE,U+200C-200D,U+25CC';

/** Files in public/fonts. The HTML page also preloads the first one, in parallel with the JavaScript. */
const latin = { file: 'baloo-latin-a70aa8d7a22a2de72d6ce5cc8255db6a', letters: LATIN };
const otherLatin = { file: 'baloo-latin-ext-8f3f7c5c50a907f58646c6a834e71eba', letters: OTHER_LATIN };
const devanagari = { file: 'baloo-devanagari-454cfcf1d0b0da192586da2ab047ea3a', letters: DEVANAGARI };
const bengali = { file: 'baloo-bengali-158c12afc139a3e37b5e8df10b0de8f3', letters: BENGALI };

// If several fonts contain a letter, the browser uses the last one.
const filesOf = (face: string) =>
  face.startsWith('BalooDa2') ? [otherLatin, latin, bengali] : [devanagari, otherLatin, latin];

const rules = Object.values(fonts).flatMap((face) =>
  filesOf(face).map(
    ({ file, letters }) =>
      `@font-face{font-family:${face};src:url(/fonts/${file}.woff2)format("woff2");font-display:swap;` +
      `font-weight:${/\d{3}/.exec(face)};unicode-range:${letters}}`,
  ),
);

if (typeof document !== 'undefined') {
  const sheet = document.createElement('style');
  sheet.textContent = rules.join('');
  document.head.append(sheet);
}

/** Nothing to wait for: browsers show texts in the system's font until their own has loaded. */
export const fontAssets: Record<string, number> = {};
