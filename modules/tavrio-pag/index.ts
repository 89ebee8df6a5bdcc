// Vector animations of the PAG format. Browsers have no player for it: they show the still picture.
import { findNativeView } from '../native-views/find-native-view';
import type { NativePlayerProps } from '../native-views/types';

export interface PagNativeProps extends NativePlayerProps {
  autoPlay?: boolean;
}

export const getNativePagView = () => findNativeView<PagNativeProps>('TavrioPag');
