import { SvgaCanvas } from './svga-canvas';

export const getNativeSvgaView = () => SvgaCanvas;
