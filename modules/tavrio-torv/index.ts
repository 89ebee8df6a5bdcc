export { getNativeModule } from './native-module';
export { isTorvNativeAvailable, TorvImageView } from './torv-image-view';
export { TavrioTorv, type TorvModule } from './torv-module';
