import { VapCanvas } from './vap-canvas';

export const getNativeVapView = () => VapCanvas;
