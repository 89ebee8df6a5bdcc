/** Shares styles among components of the same scale. Creating them takes as long as a dozen views. */
export function keptByScale<Styles>(create: (scale: number) => Styles): (scale?: number) => Styles {
  let kept: { scale: number; styles: Styles } | undefined;
  return (scale = 1) => {
    if (kept?.scale !== scale) kept = { scale, styles: create(scale) };
    return kept.styles;
  };
}
