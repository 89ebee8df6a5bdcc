import type { ImageSource } from 'expo-image';

/** The pictures that help sheets can show, by name. */
export const HELP_ILLUSTRATIONS: Record<string, number> = {
  illustration_family_overview: require('@/assets/illustrations/illustration_family_overview.png'),
  illustration_family_leveling: require('@/assets/illustrations/illustration_family_leveling.png'),
  illustration_family_badges: require('@/assets/illustrations/illustration_family_badges.png'),
  illustration_agency_overview: require('@/assets/illustrations/illustration_agency_overview.png'),
  illustration_agency_benefits: require('@/assets/illustrations/illustration_agency_benefits.png'),
  illustration_agency_targets: require('@/assets/illustrations/illustration_agency_targets.png'),
};

/** Accepts a bundled picture, its name or a URL, but no `http:` URL: others could replace the picture on the way. */
export function resolveHelpIllustration(
  image: string | number | ImageSource | null | undefined,
): number | ImageSource | undefined {
  if (!image) return undefined;
  if (typeof image !== 'string') return image;
  if (Object.hasOwn(HELP_ILLUSTRATIONS, image)) return HELP_ILLUSTRATIONS[image];
  return /^(https|file|data):/i.test(image) ? { uri: image } : undefined;
}
