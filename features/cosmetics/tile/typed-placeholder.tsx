import { SvgXml } from 'react-native-svg';
import { placeholderFor } from '@/lib/assets/typed-placeholders';

const drawingIn = (address: string) => address.slice(address.indexOf(',') + 1).replaceAll('%23', '#');

/** Drawn here, since not every image view can read a drawing from an address. */
export const TypedPlaceholder = ({ category, size }: { category: string; size: number }) => (
  <SvgXml xml={drawingIn(placeholderFor(category))} width={size} height={size} />
);
