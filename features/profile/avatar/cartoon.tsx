/*
 * Draws an avatar config as SVG text, scaled to a square of the given size.
 */
import { memo, useId } from 'react';
import { SvgXml } from 'react-native-svg';
import type { AvatarConfig } from '@/shared/cartoon-avatar';
import { cartoonFace } from '@/ui/icons/cartoon-face';

/** The cartoon avatar, as a bust without a background. */
export const Cartoon = memo(function Cartoon({ config, size }: { config: AvatarConfig; size: number }) {
  // Differs for each mounted cartoon. Characters such as colons, which React puts into its ids,
  // are removed before it goes into the SVG.
  const id = useId().replace(/\W/g, '');
  return (
    <SvgXml
      xml={cartoonFace({ ...config, isHairTuckedIn: true }, undefined, id)}
      width={size}
      height={size}
    />
  );
});
