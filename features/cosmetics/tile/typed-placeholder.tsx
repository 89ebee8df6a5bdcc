import { SvgXml } from 'react-native-svg';
import { placeholderFor } from '@/lib/assets/typed-placeholders';

const svgIn = (dataUrl: string) => dataUrl.slice(dataUrl.indexOf(',') + 1).replaceAll('%23', '#');

/** Draws the placeholder itself, because not every image view can read an SVG from a data URL. */
export const TypedPlaceholder = ({ category, size }: { category: string; size: number }) => (
  <SvgXml xml={svgIn(placeholderFor(category))} width={size} height={size} />
);
