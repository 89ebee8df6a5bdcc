/** The colour between two others: `from` if `share` is 0, `to` if it is 1. */
export function mix(from: string, to: string, share: number): string {
  // Doubles the digits of a short colour, so #fa0 reads as ffaa00. Digits that do not parse count
  // as 0.
  const parse = (color: string) => {
    const hex = color.slice(1);
    const full = hex.length === 3 ? hex.replace(/./g, '$&$&') : hex;
    return [0, 2, 4].map((i) => Number.parseInt(full.slice(i, i + 2), 16) || 0);
  };
  const [a, b] = [parse(from), parse(to)];
  // Keep `share` within 0 to 1, since nothing clamps it. Padding keeps six digits: 5 becomes "05".
  return `#${a
    .map((part, i) =>
      Math.round(part + (b[i]! - part) * share)
        .toString(16)
        .padStart(2, '0'),
    )
    .join('')}`;
}

export type Tone = { base: string; dark: string; light: string };

/**
 * `light` moves a little less than `dark`: 0.22 × 0.9 = 0.198, so a channel of 100 rises to 131.
 */
export const tone = (base: string, shade = '#2a0a3c', depth = 0.22): Tone => ({
  base,
  dark: mix(base, shade, depth),
  light: mix(base, '#ffffff', depth * 0.9),
});
